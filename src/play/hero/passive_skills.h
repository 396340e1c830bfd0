#pragma once
// What the passive skills of a skin put beside the ball. Each grows with the ball's big form.
#include "play/hero/object_followable.h"

class BallMovement;

// Particles and a line behind the ball while it rolls on the ground.
class PassiveSkillTrail : public Component {
 public:
  float m_offsetY = -0.5f;  // from the ball's centre

  void Init(BallMovement* player);
  void Created() override;
  void Frame() override;

 private:
  void OnActiveZazEror();
  Ref<BallMovement> m_player;
  Ref<Particles> m_particle;
  Ref<TrailView> m_trailRenderer;  // may be missing
};

// The free life of a level: floats behind the ball until a death uses it up.
class PassiveSkillHeart : public ObjectFollowable {
 public:
  float m_smoothTime = 0.3f;
  Ref<Look> m_sprite;

  void Init(BallMovement* player);
  void Broken();  // fades, and then the ball plays on
  void ShowHideIcon(bool toShow);
  void Created() override;
  void Frame() override;

 private:
  void OnActiveZazEror(bool active, std::string firstKey, std::string secondKey);
  void OnCutscene(bool isFull, float duration, bool finish) { ShowHideIcon(finish); }
  void OnFaded();
  Ref<BallMovement> m_player;
  Vec3 velocity;  // kept by the smoothing
};

// A crown above the ball that its template names, or that it is given.
class PassiveSkillCrown : public Component {
 public:
  Ref<BallMovement> m_player;
  float m_offsetY = 1;

  void Init(BallMovement* player) { m_player = player; }
  void Created() override;
  void LateFrame() override;

 private:
  void OnActiveZazEror(bool active, std::string firstKey, std::string secondKey);
};
