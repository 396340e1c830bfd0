#pragma once
#include "core/types.h"
#include "engine/engine.h"

// The home screen: what the player owns, and the way into the next level.
class MainScene : public Component {
 public:
  Ref<TextView> m_coin, m_star, m_heart, m_level;
  Ref<FigureView> m_ball;
  Sound m_music;

  void Created() override;
  void OnSceneReady(SceneType sceneType);
  void PlayOnclick();
};
