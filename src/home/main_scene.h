#pragma once
// The home screen as a whole: what the player owns, the sky of his world, and which of two states is shown. The rest
// of the screen are components with templates of their own; docs/interface.md lists them.
#include <string>
#include <vector>

#include "core/types.h"
#include "engine/engine.h"

enum class HomeSceneState { Home, DailyChallenge };

// Shows one of the states. Its component sits on the state's object or below.
class IHomeScene {
 public:
  virtual ~IHomeScene() = default;
  virtual void Enable() = 0;
  virtual void Disable() = 0;
  virtual void Init() = 0;
};

struct HomeSceneSetting {
  HomeSceneState sceneType = HomeSceneState::Home;
  Ref<Object> sceneObject;
  RECORD(sceneType, sceneObject)
};

class MainScene : public Component {
 public:
  static inline Ref<Object> m_avatarObject, m_coinObject;  // where granted rewards fly to

  Ref<TextView> m_textHeart, m_textStar;
  Ref<ImageView> m_avatar, m_background;
  Ref<Object> m_mainPanel;
  Ref<Object> m_objectKeys;  // an image for each treasure key
  Ref<Object> m_coinCompleteFinishPos;
  std::vector<Image> m_spriteKeys;  // a held key, an empty place
  std::vector<HomeSceneSetting> m_homeSceneSettings;

  void Created() override;
  void Started() override;

  bool Ready() const { return m_ready; }  // a tap may start a level
  void SetSceneState(HomeSceneState newState);
  void BackToHome();

 private:
  void OnChangeSkin(const std::string& oldSkin, const std::string& newSkin);
  void OnUpdateKey();
  void OnWorldChange(bool init);
  void OnReady(SceneType sceneType);

  bool m_ready = false;
};

// The place in the catalogue of that world. From `loopBegin` on, if it is 1 or more, the worlds begin again.
int CatalogueWorld(int world, int worlds, int loopBegin);
