#pragma once
#include <box2d/box2d.h>

// Box2D ends the joints of a body that goes.
struct JointLoss : b2DestructionListener {
  void SayGoodbye(b2Joint* joint) override;
  void SayGoodbye(b2Fixture*) override {}
};
