#pragma once
#include "engine/engine.h"

// Another ball that waits for help. Its skin is the player's reward.
class CaptiveBall : public Component {
 public:
  int m_skin = 1;
  TemplateAsset m_fxExplosion;
  Sound m_audioHelp;

 protected:
  void Dress(FigureView* ball) const;
  void SayThanks(FigureView* ball, std::function<void()> parting = {});  // and leaves for good
  bool m_dead = false;                                                   // freed
};

// One in a cage.
class CagedBall : public CaptiveBall {
 public:
  Ref<FigureView> m_spine;  // the cage, with the clips "help" and "hit"
  Ref<FigureView> m_ball;
  Sound m_audioSave;

  void Started() override;

 protected:
  void OpenCage(std::function<void()> parting = {});
};

// Whatever touches this cage opens it. The level pays the skin at its end.
class ObjectSaveBall : public CagedBall {
 public:
  bool m_fakeRescue = false;  // no skin

  void Started() override;
  void AreaEntered(Collider* other) override;
};

// Held by a monster, which calls Rescue when it is beaten.
class ObjectSaveBall2 : public CaptiveBall {
 public:
  Ref<FigureView> m_spine;  // the ball

  void Rescue();

  void Started() override;
};

// The ball cuts this cage loose, and it breaks on the ground. The skin is the player's at once.
class ObjectRescueImmediate : public CagedBall {
 public:
  enum class State { First, Second, Done };  // hanging, falling, landed

  Ref<DistanceJoint> m_baseJoint2D;

  void AreaEntered(Collider* other) override;
  void CollisionBegan(const Collision& collision) override;

 private:
  State m_state = State::First;
};
