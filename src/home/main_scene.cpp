/*
 * Connects the home scene's hearts, keys, avatar, background and main panel to the events of
 * MainController, and switches between the scene's states. Created subscribes before Started asks
 * for the UI update, so the listeners are there to receive the values. The ready flag follows its
 * own event, which the scene raises itself once home is ready.
 */
#include "home/main_scene.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(MainScene, Component) {
  FIELDS(m_textHeart, m_textStar, m_avatar, m_background, m_mainPanel, m_objectKeys, m_coinCompleteFinishPos,
         m_spriteKeys, m_homeSceneSettings);
  METHODS(BackToHome);
}

// Wraps the world number into the catalogue, then folds entries from loopBegin on back onto those
// before it. With 10 worlds and loopBegin 4, world 16 gives 6 and then 6 % 4 = 2, while world 13
// gives 3 and stays there. A loopBegin below 1 turns the fold off. The count of worlds must not be
// 0.
int CatalogueWorld(int world, int worlds, int loopBegin) {
  const int index = world % worlds;
  return loopBegin >= 1 && index >= loopBegin ? index % loopBegin : index;
}

void MainScene::Created() {
  m_avatarObject = m_avatar->object;
  m_coinObject = m_coinCompleteFinishPos;
  MainController::changeSkinEvent.Listen(this, &MainScene::OnChangeSkin);
  MainController::updateHeartEvent.Listen(this, [this](int heart) { m_textHeart->text = std::to_string(heart); });
  MainController::updateKeyTreasureEvent.Listen(this, &MainScene::OnUpdateKey);
  MainController::worldChangeEvent.Listen(this, &MainScene::OnWorldChange);
  MainController::readySceneEvent.Listen(this, &MainScene::OnReady);
  MainController::activeReadyEvent.Listen(this, [this](bool ready) { m_ready = ready; });
  MainController::mainPanelToggleEvent.Listen(this, [this](bool active) { m_mainPanel->SetActive(active); });
  TrackingManager::Log("SCENE_AWAKE", {{"feature_name", "home"}});
}

void MainScene::Started() {
  m_textStar->text = std::to_string(MainModel::totalStar);
  MainController::UpdateUI();
}

void MainScene::OnChangeSkin(const std::string&, const std::string& newSkin) {
  m_avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(newSkin, PlayMode::Normal, false);
}

void MainScene::OnUpdateKey() {
  int held = MainModel::keyQuantity;
  // The count drops by one at each place, so with 2 keys the first two places get sprite 0 and the
  // rest sprite 1.
  for (Object* place : m_objectKeys->Children()) place->Get<ImageView>()->image = m_spriteKeys.at(held-- > 0 ? 0 : 1);
}

void MainScene::OnWorldChange(bool init) {
  auto& progress = *ConfigLoader::instance;
  // An empty catalogue has to stop here, as CatalogueWorld would divide by its size.
  if (!init || progress.worlds().empty()) return;
  const int count = static_cast<int>(progress.worlds().size());
  const auto& sky =
      progress.worlds()[CatalogueWorld(progress.worldLevel, count, RemoteConfig::worldLoopBegin)].background;
  // A world without a background of its own leaves the present image in place.
  if (!sky.empty()) m_background->image = Load<Texture>(sky);
}

void MainScene::OnReady(SceneType sceneType) {
  if (sceneType != SceneType::Home) return;
  MainController::ActiveReady(true);
  if (Store::Failing()) MainController::ShowNotice("Your progress can't be saved!\nIs the disk full?");
}

void MainScene::BackToHome() {
  SetSceneState(HomeSceneState::Home);
  MainController::ToggleMainPanel(true);
}

void MainScene::SetSceneState(HomeSceneState newState) {
  for (const HomeSceneSetting& state : m_homeSceneSettings) {
    const bool shown = state.sceneType == newState;
    state.sceneObject->SetActive(shown);
    auto* view = state.sceneObject->GetInChildren<IHomeScene>(true);
    // An object without a view is just shown or hidden. Where there is one, its object has already
    // been switched when Enable or Disable is called.
    if (view) shown ? view->Enable() : view->Disable();
  }
}
