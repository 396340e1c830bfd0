#include "home/main_scene.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"

COMPONENT(MainScene, Component) {
  FIELDS(m_star, m_heart, m_level, m_ball, m_coinCompleteFinishPos, m_music);
  METHODS(PlayOnclick);
}

void MainScene::Created() {
  m_avatarObject = m_ball->object;
  m_coinObject = m_coinCompleteFinishPos;
  MainController::readySceneEvent.Listen(this, &MainScene::OnSceneReady);
  MainController::updateHeartEvent.Listen(this, [this](int heart) { m_heart->text = std::to_string(heart); });
  MainController::changeSkinEvent.Listen(this, [this](std::string, std::string skin) { m_ball->SetSkin(skin); });
}

void MainScene::OnSceneReady(SceneType sceneType) {
  if (sceneType != SceneType::Home) return;
  MainController::UpdateUI();
  m_star->text = std::to_string(MainModel::totalStar);
  m_level->text = fmt::format("Level {}", ConfigLoader::instance->fakeMapLevel() + 1);
  SoundManager::PlaySound(object->id, m_music, true, true);
}

void MainScene::PlayOnclick() {
  PlayClick(*this);
  auto& progress = *ConfigLoader::instance;
  MainController::PlayGame(progress.worldLevel, progress.mapLevel, PlayMode::Normal, false, false);
}
