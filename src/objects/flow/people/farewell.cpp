/*
 * Four jumps of half a second each, about two seconds in all, come before the parting.
 */
#include "objects/flow/people/farewell.h"

namespace {
constexpr int kJumps = 4;
constexpr float kCheerHeight = 1, kCheerTime = 0.5f;
}  // namespace

void SayFarewell(Object* jumping, Object* leaving, const TemplateAsset& burst, std::function<void()> parting) {
  JumpTo(jumping, jumping->Position(), kCheerHeight, 1, kCheerTime)
      .Loops(kJumps)
      .OnComplete([jumping, leaving, burst, parting = std::move(parting)] {
        // The callback and the burst still use the objects, so the removal comes last.
        if (parting) parting();
        if (burst) Instantiate(burst.Shared(), jumping->Position(), leaving->Parent());
        Destroy(leaving);
      });
}
