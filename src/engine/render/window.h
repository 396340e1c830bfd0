#pragma once
// The window, or without one a picture in memory, and the renderer that draws into it.
#include <SDL2/SDL_render.h>

#include <string>

#include "engine/app/app.h"

namespace Window {
void Open(const AppOptions& options);  // throws NoDisplay
void Close();
SDL_Renderer* Renderer();
SDL_Surface* Memory();                     // what the renderer draws into without a graphics card; else none
int Generation();                          // counts Open calls: what was uploaded to an earlier renderer is gone
void BeginFrame(const Color& background);  // follows a changed window size
void Show();                               // what was drawn
void SavePicture(const std::string& file);
Vec2 InPicture(Vec2 inWindow);  // both 0..1 from the top left; they differ where the window is letterboxed
}  // namespace Window
