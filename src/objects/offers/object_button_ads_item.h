#pragma once
#include "engine/engine.h"

// A button that pops up near the ball: its video raises the keys.
class ObjectButtonAdsItem : public Component {
 public:
  std::vector<std::string> m_keys;
  Ref<Object> m_buttonAds;  // the picture, hidden while the ball is away
  TemplateAsset m_explodeEff;
  Sound m_audio;
  Ref<BoxCollider> m_boxCollider2D;  // solid while the ball is away

  void Started() override;
  void PlayerInRange();
  void PlayerOutRange();
  void Tapped() override;

 private:
  void ClaimReward();
  void Disappear();

  bool m_ready = false;
};
