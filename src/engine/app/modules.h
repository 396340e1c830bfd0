#pragma once
// What the frame loop calls in each part of the engine, in the order of the frame. Game code doesn't need this.
#include <string>

#include "engine/app/app.h"
#include "engine/app/task.h"

namespace ClockModule {
void Reset();
void BeginFrame(float realSeconds);  // sets both frame times; game time is 0 while held
void BeginStep(float seconds);       // Time::Delta reads as that until EndStep
void EndStep();
int StepCount();
double GameSeconds();                    // Time::Now in full precision
void EndHolds(const Component* holder);  // when it was disabled or destroyed
}  // namespace ClockModule

namespace SceneModule {
void Reset();           // destroys everything, kept objects too
void DeliverObjects();  // those of InstantiateLater
void RunStarted();      // pending Started hooks
void RunPhysicsStep();  // PhysicsStep hooks
// How far through the latest solve bodies are drawn; 1 is their true pose.
void DrawBetweenSteps(float share);
void RunFrame();
void RunLateFrame();
void RunDestroys();  // delayed ones that fell due are doomed, doomed ones are freed
}  // namespace SceneModule

namespace PhysicsModule {
void Reset();
void WritePoses();          // transform writes into the bodies
void Solve(float seconds);  // effectors, solve, poses back to the objects, overlap pass
void DeliverContacts();     // exits, enters, stays
void DeliverForcedExits();  // only the exits of what was switched off or destroyed
bool SolvedPerFrame();
}  // namespace PhysicsModule

namespace TaskModule {
void Reset();
void EndTasks(const Component* owner, Until until);  // its object was deactivated, or it was destroyed
void RunAfterStep();
void RunFrame();  // frames, seconds, conditions, answers
void RunEndOfFrame();
}  // namespace TaskModule

namespace TweenModule {
void Reset();
void Advance();
}  // namespace TweenModule

namespace AnimationModule {
void Reset();
void Advance();  // figures, clips, timelines, state machines, with their callbacks
}  // namespace AnimationModule

namespace InputModule {
void Reset();
void BeginFrame();       // takes up window events and fed input
void TakeUpEvents();     // those of the window alone, between frames
bool Away();             // the window lost the focus that it had
void DeliverPointers();  // to the interface, then to colliders in the level
}  // namespace InputModule

namespace CameraModule {
void Reset();
void MoveRig();
}  // namespace CameraModule

namespace InterfaceModule {
void Reset();
void PlaceCanvas();  // before the camera, then layouts
}  // namespace InterfaceModule

namespace RenderModule {
void Start(const AppOptions& options);  // throws NoDisplay
void Stop();
void TellSeen();  // every frame, drawn or not: what came into view or left it
void Draw();
void SaveScreenshot(const std::string& file);  // draws anew, without showing it
}  // namespace RenderModule

namespace SoundModule {
void Start(bool audible);
void Stop();
void Advance();
void Silence();  // until the next Advance
}  // namespace SoundModule

namespace DataModule {
void Start(const std::string& assets, const std::string& saveFile);
void Stop();
void DeliverAnswers();  // loads and web replies that have come in
}  // namespace DataModule

namespace ServicesModule {
void Start(const std::string& folder);  // where the save lies; fills TheServices() with the local stand-ins
void Stop();
}  // namespace ServicesModule
