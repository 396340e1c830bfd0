// GamePlayScene during play: health, coins, hearts, the boss's bar and the music.
#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/level_coins.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "enemies/object_base.h"
#include "modes/stick/st_game_controller.h"
#include "play/display/game_play_scene.h"
#include "services/tracking_manager.h"

namespace {
constexpr float kBossBarHidden = 200;  // anchored y
}

void GamePlayScene::OnUpdateHealth(int point) {
  auto pips = m_progresHp->Children();
  for (int i = 0; i < std::ssize(pips); ++i) pips[i]->Get<ImageView>()->grey = i >= point;
}

void GamePlayScene::OnUpdateStickHP(int, int current) {
  m_stickHPTweener.Kill();
  m_stickHPTweener = FillTo(m_healthBar, static_cast<float>(current) / STGameModel::kFullHp, 0.5f);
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

void GamePlayScene::OnUpdateHeart(int value, std::optional<Vec3> position) {
  if (!position) ShowHearts(value);  // else at the end of its flight
}

void GamePlayScene::FillStar(int index) {
  auto slots = m_pointObject->Find("points")->Children();
  if (index < 0 || index >= std::ssize(slots)) return;
  bool ramadan = MainModel::gameInfo->playMode == PlayMode::Ramadan;
  slots[index]->Get<ImageView>()->image = (ramadan ? m_spriteRamadanStar : m_spriteStars).at(0);
}

// --- Music and the boss ---

void GamePlayScene::PlayMusic(const Sound& music, bool loop) {
  m_winMusic.Stop();
  SoundManager::PlaySound(object->id, music, loop, true);
}

void GamePlayScene::OnBossAppear() {
  PlayMusic(ConfigLoader::instance->GetBossMusicByMode(MainModel::gameInfo->playMode, m_musicBoss));
  auto* bar = m_bossPoint->Get<Rect>();
  bar->object->Parent()->SetActive(true);
  bar->SetAnchored({0, kBossBarHidden});
  AnchoredYTo(bar->object, 0, 0.5f);
  m_dailyChallengeLevelLabel->object->Parent()->SetActive(false);
}

void GamePlayScene::OnUpdateBossHealth(int, int) {
  int current = 0, max = 0;
  for (auto& boss : m_bosses) {
    if (!boss) continue;
    current += boss->m_currentHp;
    max += boss->health;
  }
  if (max <= 0) return;  // no boss to tell of
  float share = static_cast<float>(current) / max;
  auto set = [this](float value) { m_bossPoint->Set(value); };
  TweenValue(this, m_bossPoint->Value(), share, 0.5f, set).OnComplete([this, current] {
    if (current > 0) return;
    AnchoredYTo(m_bossPoint->object, kBossBarHidden, 0.5f).Delay(0.5f).OnComplete([this] {
      bool daily = MainModel::gameInfo->playMode == PlayMode::DailyChallenge;
      m_dailyChallengeLevelLabel->object->Parent()->SetActive(daily);
    });
  });
  if (current <= 0 && m_bossTarget->image) {
    PlayMusic(m_musicWinBoss, false);
    m_winMusic = Run(IWinMusic());
  }
}

Task GamePlayScene::IWinMusic() {
  co_await Seconds(4.5f);
  m_winMusic.Forget();
  PlayMusic(m_musicNormal);
}

void GamePlayScene::OnPlayerActiveZazEror(bool isActive, std::string, std::string) {
  PlayMusic(isActive ? m_musicZazEror : m_musicNormal);
}

void GamePlayScene::OnChangeSkin(std::string, std::string skin) {
  m_avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(skin, MainModel::gameInfo->playMode, false);
}

// --- Cutscenes hide the display ---

void GamePlayScene::ActivateUI(bool toActive) {
  Object* bossPanel = m_bossPoint->object->Parent();
  for (auto& widget : m_hiddenCutSceneUI) {
    if (!widget || widget == (m_stickMode ? m_liveNormalPanel : m_liveStickPanel)) continue;
    bool show = toActive;
    if (widget == m_buttonIdleChest) show = toActive && ShowsIdleChest();
    if (widget == m_boardScore && !m_canShowScoreUI) continue;
    if (widget == m_buttonPause)
      show = toActive && ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::levelShowButtonPause;
    if (widget.Get() == bossPanel && toActive && m_bossPoint->Value() < 0.1f) {  // nobody alive on it
      AnchoredYTo(m_bossPoint->object, kBossBarHidden, 0.5f).Delay(0.5f);
      continue;
    }
    widget->SetActive(show);
  }
}

void GamePlayScene::OnCutScene(bool, float, bool finish) {
  if (finish) return;
  for (auto& widget : m_hiddenCutSceneUI)
    if (widget) widget->SetActive(false);
}

// --- Buttons ---

void GamePlayScene::ShowPanelPauseOnclick() {
  if (MainModel::blockPause) return;
  PlayClick(*this);
  MainController::OpenPopup(PopupType::Pause, true);
}

void GamePlayScene::AvatarOnClick() { TrackingManager::Impression("IMPRESSION_AVATAR_INGAME"); }

void GamePlayScene::OnClickSkip() {
  auto& info = *MainModel::gameInfo;
  TrackingManager::CompleteLevel(info.level, info.world, "skip-at-level-bonus");
  GameController::SkipLevel();
}
