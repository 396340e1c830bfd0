#pragma once
// Switches between the Home and the Game scene, behind a closed transition. It owns what both share.
#include <map>
#include <string>

#include "core/types.h"
#include "engine/engine.h"

class GameSceneManager : public Component {
 public:
  static inline Ref<GameSceneManager> Instance;

  std::string m_home, m_game;      // the scenes' templates
  Ref<SoundListener> m_mainAudio;  // hears at home; in a level the camera's own does
  Ref<Camera> m_uiCamera;

  void Created() override;
  void Started() override;
  void OnOpenScene(SceneType sceneType);

 private:
  Task ISwitch(SceneType sceneType);
  Task IWaitHome();
  Task IWaitGame();
  Task ILevelStands();
  void OnFailed(SceneType sceneType);

  Ref<Object> m_currentScene;
  std::map<SceneType, TemplateAsset> m_loadedScene;  // fetched once
  CancelSource m_asyncCanceller;                     // of the running switch
  bool m_levelStands = false;
};
