#include "play/display/game_play_scene.h"

#include "core/config/config_loader.h"
#include "core/config/game_constant.h"
#include "core/game_controller.h"
#include "core/level_types.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "core/save/data_key.h"
#include "core/st_game_controller.h"
#include "meta/rewards/idle_chest_manager.h"
#include "play/challenges/level_challenge_evaluator.h"
#include "play/cutscene/cut_scene_controller.h"
#include "play/display/score_board.h"
#include "play/quests/quest_list.h"
#include "play/quests/quest_list_ui.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(GamePlayScene, Component) {
  FIELDS(m_avatar, m_bossTarget, m_bossPoint, m_progresHp, m_safeAreaRect, m_pointObject, m_textHeart, m_levelCoinText,
         m_adsTokenText, m_eventCurrencyText, m_dailyChallengeLevelLabel);
  FIELDS(m_buttonIdleChest, m_buttonPause, m_boardScore, m_bonusModeSkipButton, m_completeChallengeIcon,
         m_liveNormalPanel, m_liveStickPanel, m_healthBar, m_questListUI, m_hiddenCutSceneUI);
  FIELDS(m_objectTreasureKeys, m_coinCompleteHolder, m_spriteStars, m_spriteRamadanStar, m_spriteKeys,
         m_challengeMetSprite, m_preTreasureKeySprites, m_musicNormal, m_musicBoss, m_musicWinBoss, m_musicZazEror,
         m_audioCollectCoin, m_audioRainCoin);
  METHODS(ShowPanelPauseOnclick, AvatarOnClick, OnClickSkip);
}

namespace {

constexpr int kDailyLevels = GameConstant::S_DAILY_CHALLENGE_LEVEL_AMOUNT;

void Show(const Ref<Object>& widget, bool on) {
  if (widget) widget->SetActive(on);
}

}  // namespace

void GamePlayScene::Created() {
  Instance = this;
  GiveFirstHearts();
  GameController::activateUIGameSceneEvent.Listen(this, &GamePlayScene::ActivateUI);
  GameController::initUIEvent.Listen(this, &GamePlayScene::InitUI);
  GameController::updateHealthEvent.Listen(this, &GamePlayScene::OnUpdateHealth);
  GameController::levelLoadedEvent.Listen(this, &GamePlayScene::OnReady);
  GameController::quitEvent.Listen(this, &GamePlayScene::OnShowHome);
  GameController::updateHeartEvent.Listen(this, &GamePlayScene::OnUpdateHeart);
  GameController::finishEvent.Listen(this, &GamePlayScene::OnFinish);
  GameController::updateLevelCoinEvent.Listen(this, &GamePlayScene::OnUpdateLevelCoin);
  MainController::changeSkinEvent.Listen(this, &GamePlayScene::OnChangeSkin);
  MainController::readySceneEvent.Listen(this, &GamePlayScene::OnSceneReady);
  GameController::completeChallengeEvent.Listen(this, [this] {
    if (m_completeChallengeIcon) m_completeChallengeIcon->Get<ImageView>()->image = m_challengeMetSprite;
  });
  CutSceneController::transitionEvent.Listen(this, &GamePlayScene::OnCutScene);
  STGameController::updatePlayerHpEvent.Listen(this, &GamePlayScene::OnUpdateStickHP);
  m_music.Listen();
  m_bossBar.Listen();
  m_bossBar.beatenEvent.Listen(this, [this] { m_music.PlayVictory(); });
  m_flights.Listen();
  m_treasureKeys.Listen();
  TrackingManager::Log("SCENE_AWAKE", {{"feature_name", "game"}});
}

void GamePlayScene::GiveFirstHearts() {
  if (Store::GetInt(DataKey::REMOTE_DEFAULT_HEART) != 0 || ConfigLoader::instance->fakeMapLevel() != 0) return;
  MainModel::totalHeart = RemoteConfig::defaultHeart;
  Store::SetInt(DataKey::REMOTE_DEFAULT_HEART, 1);
  MainModel::SaveAllInfo();
}

void GamePlayScene::Started() {
  GameController::Init();
  auto& info = *MainModel::gameInfo;
  m_hasLevelProgress = info.playMode == PlayMode::Normal && ConfigLoader::instance->fakeMapLevel() != 0;
  m_stickMode = info.playMode == PlayMode::StickFight;
  if (m_buttonIdleChest) m_buttonIdleChest->object->SetActive(ShowsIdleChest());
  Show(m_buttonPause, ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::levelShowButtonPause);
  m_currentCoinDisplay = info.levelCoin * kCoinsPerUnit;
  m_levelCoinText->text = std::to_string(m_currentCoinDisplay);
  ShowAdsTokens();
  m_eventCurrencyText->text = std::to_string(MainModel::eventCurrency);

  bool ramadan = info.playMode == PlayMode::Ramadan;
  for (Object* slot : m_pointObject->Find("points")->Children())
    slot->Get<ImageView>()->image = (ramadan ? m_spriteRamadanStar : m_spriteStars).at(1);
  Show(m_liveNormalPanel, !m_stickMode);
  Show(m_liveStickPanel, m_stickMode);
  ActivateStarAndCoinDisplay(false);  // the curtain opens first
}

bool GamePlayScene::ShowsIdleChest() const {
  return !IdleChest::ChainRests() && RemoteConfig::showIdleChestIngame &&
         ConfigLoader::instance->fakeMapLevel() >= RemoteConfig::levelShowButtonPause;
}

void GamePlayScene::InitUI(int maxPoint) {
  auto& info = *MainModel::gameInfo;
  PlayMode listed = info.playMode == PlayMode::Bonus ? PlayMode::Normal : info.playMode;
  auto* level = ConfigLoader::instance->GetLevel(info.world, info.level, listed);
  auto config = level ? *level : LevelConfig();
  if (info.playMode == PlayMode::DailyChallenge) {
    m_dailyChallengeLevelLabel->object->Parent()->SetActive(true);
    m_dailyChallengeLevelLabel->rich =
        fmt::format("<size=150%>Challenge</size>\n{}/{}", std::clamp(info.level + 1, 1, kDailyLevels), kDailyLevels);
  }
  if (info.playMode == PlayMode::Bonus) {
    Show(m_bonusModeSkipButton, true);
    Show(m_buttonPause, false);
  }
  m_canShowScoreUI = info.playMode == PlayMode::Normal && info.HasLeaderBoard();
  Show(m_boardScore, m_canShowScoreUI);
  if (m_boardScore) m_boardScore->Get<ScoreUI>()->Initialized(m_canShowScoreUI);

  m_isBossLevel = ConfigLoader::IsBossLevel(config.levelPath);
  m_music.Begin();
  m_bossBar.Begin(config.levelPath);
  m_flights.maxPoint = maxPoint;
  m_avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(MainModel::currentSkin(), info.playMode, true);
  InitChallenge(config.levelChallenge);
  GameController::ReadyPlay();
}

void GamePlayScene::InitChallenge(const LevelChallenge& challenge) {
  if (challenge.challengeType == LevelChallengeType::None) return;
  auto evaluator = Load<Template>(ConfigLoader::instance->GetLevelChallenge(challenge.challengeType));
  if (!evaluator) return;
  m_challengeEvaluator = Instantiate(evaluator.Shared(), object);
  m_challengeEvaluator->Get<LevelChallengeEvaluator>()->UpdateCondition(challenge.condition);
  Show(m_completeChallengeIcon, m_pointObject->Active());
}

void GamePlayScene::OnReady() {
  AdsManager::api->LoadInterstitial();
  m_treasureKeys.Hide();
  auto* quests = FindFirst<QuestList>();
  if (quests && m_questListUI) m_questListUI->Init(quests);
}

void GamePlayScene::OnSceneReady(SceneType sceneType) {
  if (sceneType != SceneType::Game) return;
  TheServices().crashes->SetKey("level_state", fmt::format("{}_start", MainModel::gameInfo->FakeLevel()));
  GameController::Ready();
  bool now = !m_hasLevelProgress && !m_stickMode;  // else the progress strip shows them when it ends
  ActivateStarAndCoinDisplay(now);
  if (now) DoEffectStarAndCoinAppear();
}

void GamePlayScene::ActivateStarAndCoinDisplay(bool toActive) {
  if (m_pointObject->Active() == toActive) return;
  m_pointObject->SetActive(toActive);
  LevelCoin()->SetActive(toActive);
  if (m_challengeEvaluator) Show(m_completeChallengeIcon, toActive);
}

void GamePlayScene::DoEffectStarAndCoinAppear() {
  auto grow = [](Object* widget, float scale) {
    widget->SetLocalScale(0);
    ScaleTo(widget, scale, 0.5f);
  };
  grow(m_pointObject, 0.8f);
  grow(LevelCoin(), 1);
  if (m_challengeEvaluator && m_completeChallengeIcon) grow(m_completeChallengeIcon, 1);
}
