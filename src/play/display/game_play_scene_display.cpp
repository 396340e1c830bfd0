// GamePlayScene during play: health, coins and hearts, and what cutscenes hide.
#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/popups/popup_type.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "core/st_game_controller.h"
#include "meta/rewards/idle_chest_manager.h"
#include "play/display/game_play_scene.h"
#include "services/analytics/tracking_manager.h"

void GamePlayScene::OnUpdateHealth(int point) {
  auto pips = m_progresHp->Children();
  while (std::ssize(pips) < point) pips.push_back(Copy(pips.front(), m_progresHp));  // a boss fight's boost
  for (int i = 0; i < std::ssize(pips); ++i) {
    pips[i]->Get<ImageView>()->grey = i >= point;
    pips[i]->SetActive(i < std::max(point, kFullHealth));
  }
}

void GamePlayScene::OnUpdateStickHP(int, int current) {
  m_stickHPTweener.Kill();
  m_stickHPTweener = FillTo(m_healthBar, static_cast<float>(current) / STGameConstant::PLAYER_MAX_HEALTH, 0.5f);
}

void GamePlayScene::OnUpdateLevelCoin() {
  m_coinTextTween.Kill();
  int target = LevelCoinWorth(MainModel::gameInfo->levelCoin);
  m_coinTextTween = TweenValue(this, m_currentCoinDisplay, target, 0.5f, [this](int value) {
    m_currentCoinDisplay = value;
    m_levelCoinText->text = std::to_string(value);
  });
}

void GamePlayScene::ShowHearts(int hearts) { m_textHeart->text = std::to_string(hearts); }

void GamePlayScene::ShowAdsTokens() { m_adsTokenText->text = std::to_string(MainModel::totalAdsToken); }

void GamePlayScene::OnUpdateHeart(int value, std::optional<Vec3> position) {
  if (!position) ShowHearts(value);  // else at the end of its flight
}

void GamePlayScene::FillStar(int index) {
  auto slots = m_pointObject->Find("points")->Children();
  if (index < 0 || index >= std::ssize(slots)) return;
  bool ramadan = MainModel::gameInfo->playMode == PlayMode::Ramadan;
  slots[index]->Get<ImageView>()->image = (ramadan ? m_spriteRamadanStar : m_spriteStars).at(0);
}

void GamePlayScene::OnChangeSkin(std::string, std::string skin) {
  m_avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(skin, MainModel::gameInfo->playMode, false);
}

// --- Cutscenes hide the display ---

void GamePlayScene::ActivateUI(bool toActive) {
  Object* bossPanel = m_bossPoint->object->Parent();
  for (auto& widget : m_hiddenCutSceneUI) {
    if (!widget || IsOpeningChest(widget)) continue;
    bool show = toActive;
    if (m_buttonIdleChest && widget == m_buttonIdleChest->object) show = toActive && ShowsIdleChest();
    if (widget == m_boardScore && !m_canShowScoreUI) continue;
    if (widget == m_buttonPause)
      show = toActive && ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::levelShowButtonPause;
    widget.Get() == bossPanel ? m_bossBar.Show(toActive) : widget->SetActive(show);
  }
}

void GamePlayScene::OnCutScene(bool, float, bool finish) {
  if (finish) return;
  for (auto& widget : m_hiddenCutSceneUI)
    if (widget && !IsOpeningChest(widget)) widget->SetActive(false);
}

bool GamePlayScene::IsOpeningChest(const Object* widget) const {
  return m_buttonIdleChest && widget == m_buttonIdleChest->object && m_buttonIdleChest->Claiming();
}

// --- Buttons ---

void GamePlayScene::ShowPanelPauseOnclick() {
  if (MainModel::blockPause || m_won) return;  // leaving now would throw the won level away
  PlayClick(*this);
  MainController::OpenPopup(PopupType::Pause, true);
}

void GamePlayScene::AvatarOnClick() { TrackingManager::Impression("IMPRESSION_AVATAR_INGAME"); }

void GamePlayScene::OnClickSkip() {
  auto& info = *MainModel::gameInfo;
  TrackingManager::CompleteLevel(info.level, info.world, "skip-at-level-bonus");
  GameController::SkipLevel();
}
