#pragma once
#include "core/types.h"
#include "engine/engine.h"

// The home screen: what the player owns, and the way into the next level.
class MainScene : public Component {
 public:
  static inline Ref<Object> m_avatarObject, m_coinObject;  // where granted rewards fly to

  Ref<TextView> m_star, m_heart, m_level;
  Ref<FigureView> m_ball;
  Ref<Object> m_coinCompleteFinishPos;
  Sound m_music;

  void Created() override;
  void OnSceneReady(SceneType sceneType);
  void PlayOnclick();
};
