#pragma once
#include "engine/engine.h"

constexpr int kPremiumOnPage = 3;  // of the level list

// The island of a premium level. Until it has been played it is born from a portal whenever its page comes into view.
class WorldLevelIslandPremium : public Component {
 public:
  Ref<Object> m_image, m_stars, m_light, m_portal;

  void Init(int world, int level);
  void Created() override;
  void Enabled() override { Appear(); }
  void Tapped() override;

 private:
  void Appear();
  void Play();

  int m_world = 0, m_level = 0;
  Vec2 m_maxSize;
  bool m_risen = false;
  bool m_ready = true;  // no level is starting
  Tween m_appearSequence;
};
