/*
 * Fulfils the render module's calls with empty functions: nothing is opened, drawn or saved.
 */
#include "engine/app/modules.h"

namespace RenderModule {
void Start(const AppOptions&) {}
void Stop() {}
void Draw() {}
void SaveScreenshot(const std::string&) {}
}  // namespace RenderModule
