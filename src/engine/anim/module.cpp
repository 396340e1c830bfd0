/*
 * Moves the animation components on, kind by kind. Figures go first and timelines later, so a clip
 * that a timeline starts on a figure is first advanced by the next call.
 */
#include "engine/anim/clip_player.h"
#include "engine/anim/figure.h"
#include "engine/anim/state_machine.h"
#include "engine/anim/timeline.h"
#include "engine/app/modules.h"
#include "engine/scene/internal.h"
#include "engine/scene/scene.h"

namespace {
template <class T>
void AdvanceAll() {
  for (T* component : FindAll<T>())
    if (component->ActiveAndOn() && !component->Doomed())  // an earlier one's callback may have ended it
      RunGuarded(*component, "Advance", [component](Component&) { component->Advance(); });
}
}  // namespace

namespace AnimationModule {
void Reset() {}
void Advance() {
  AdvanceAll<FigureView>();
  AdvanceAll<ClipPlayer>();
  AdvanceAll<Timeline>();
  AdvanceAll<StateMachine>();
}
}  // namespace AnimationModule
