#pragma once
// The boot scene's asset loader: the configuration assets in order, the current level once to warm it, the main scene.
#include <string>
#include <vector>

#include "engine/engine.h"

class GameAssetManager : public Component {
 public:
  static inline Ref<GameAssetManager> api;
  static inline Event<> completeEvent;
  static inline bool loadComplete = false;  // the main scene stands or is about to

  std::vector<std::string> m_preloadAssets;  // templates that stay loaded

  void ActiveScene() { m_activeScene = true; }

 private:
  bool m_activeScene = false;
};
