#pragma once
// The start-up screen: a bar with a rolling ball, while the services start one frame after the other.
#include <functional>
#include <string>

#include "engine/engine.h"

class LoadingScene : public Component {
 public:
  Ref<ImageView> m_process, m_background;
  std::string m_storeConfig;
  Image m_backgroundEventSprite;  // while a seasonal event runs
  Ref<Object> m_ball;
  float m_shortestTime = 5;

  void Created() override;
  void OnLoadResourceComplete();

 private:
  void DoProgress(float target, float time, std::function<void()> onComplete);
  void Finish();
  Task IComplete();

  bool m_resourceComplete = false;
  Tween m_tweener;
  float m_startTime = 0;
};
