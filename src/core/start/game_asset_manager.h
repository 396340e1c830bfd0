#pragma once
// The boot scene's asset loader: the configuration assets in order, the current level once to warm it, the main scene.
#include <string>
#include <vector>

#include "engine/engine.h"

class GameAssetManager : public Component {
 public:
  static inline Ref<GameAssetManager> api;
  static inline Event<> completeEvent;      // all is loaded; the main scene waits for ActiveScene
  static inline bool loadComplete = false;  // the main scene stands or is about to

  std::vector<std::string> m_preloadAssets;  // templates that stay loaded
  std::string m_mainScene = "main";

  void Created() override;
  void ActiveScene() { m_activeScene = true; }

 private:
  Task ILoad();

  std::vector<TemplateAsset> m_preloaded;
  bool m_activeScene = false;
};
