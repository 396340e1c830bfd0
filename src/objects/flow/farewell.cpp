/*
 * Lets an object jump four times, two seconds in all, before it goes.
 */
#include "objects/flow/farewell.h"

namespace {
constexpr int kJumps = 4;
constexpr float kJumpHeight = 1, kJumpTime = 0.5f;
}  // namespace

void SayFarewell(Object* leaving, const TemplateAsset& burst, std::function<void()> parting) {
  JumpTo(leaving, leaving->Position(), kJumpHeight, 1, kJumpTime)
      .Loops(kJumps)
      .OnComplete([leaving, burst, parting = std::move(parting)] {
        if (parting) parting();
        // The burst needs the leaving object's place and parent, so it comes before Destroy.
        if (burst) Instantiate(burst.Shared(), leaving->Position(), leaving->Parent());
        Destroy(leaving);
      });
}
