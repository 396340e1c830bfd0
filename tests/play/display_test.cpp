// The Game scene's display in a running level, with the game's own templates.
#include "core/main_model.h"
#include "core/st_game_controller.h"
#include "enemies/object_boss.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "modes/stick/enemies/st_object_boss.h"
#include "objects/level_objects.h"
#include "play/challenges/challenge_display.h"
#include "play/display/game_play_scene.h"
#include "services/ads/ads_manager.h"

namespace {
class TestBoss : public ObjectBoss {};
COMPONENT(TestBoss, ObjectBoss) {}
}  // namespace

// The constructor sets up the two managers but leaves the scene closed, so a test can change the
// configuration, the mode or the bosses before it calls Open.
struct DisplayTest : LevelObjectTest {
  DisplayTest() {
    LeaderBoardManager::api = NewObject("leaderboard")->Add<LeaderBoardManager>();
    AdsManager::api = NewObject("ads")->Add<AdsManager>();
  }

  // The instance is read after the scene has had its first steps and its star count. Taking the
  // log at the end drops what the opening wrote, so a later TakeLog shows what the test itself
  // caused. To open a second time, destroy the game and let steps pass first, as the boss test
  // does.
  void Open(int stars = 3) {
    game = Instantiate(Load<Template>("game").Shared());
    Steps(2);
    GameController::initUIEvent(stars);
    Steps(2);
    display = GamePlayScene::Instance;
    TakeLog();
  }
  // Gives one character for each slot, '*' where it wears the first star sprite: "*--" is one star
  // taken out of three.
  std::string Stars() const {
    std::string slots;
    for (Object* slot : display->m_pointObject->Find("points")->Children())
      slots += slot->Get<ImageView>()->image == display->m_spriteStars.at(0) ? '*' : '-';
    return slots;
  }
  // The view goes on to the right while something flies.
  void RunMoving(float seconds) {
    Object* follow = FindObject("follow-point");
    // The point is shifted before each single step, so whatever flies sees a new view position in
    // every frame.
    for (; seconds > 0; seconds -= kPhysicsStep) {
      follow->SetPosition(follow->Position() + Vec3(0.16f, 0, 0));
      Steps(1);
    }
  }
  // Being active is not enough, since the bar can be parked above the canvas. It counts as seen
  // when the lower edge of the bar, or of the target beside it, lies under the canvas's top edge.
  bool BossBarInView() const {
    auto* bar = display->m_bossPoint->Get<Rect>();
    float top = Canvas::Root()->Get<Rect>()->WorldBounds().Max().y;
    auto below = [top](const Rect* rect) { return rect->WorldBounds().Min().y < top; };
    return bar->object->ActiveInHierarchy() && (below(bar) || below(display->m_bossTarget->Get<Rect>()));
  }

  Object* game = nullptr;
  GamePlayScene* display = nullptr;
};

TEST_F(DisplayTest, TheCrownBesideTheStarsIsFilledWhenTheChallengeIsMet) {
  Open();
  auto* crown = display->m_completeChallengeIcon->Get<ImageView>();
  Image open = crown->image;
  GameController::CompleteChallenge();
  // Without this line a crown that lost its picture would pass too, because an empty image also
  // differs from the open one.
  EXPECT_TRUE(crown->image);
  EXPECT_NE(crown->image, open);
}

TEST_F(DisplayTest, StarsAndCoinsComeWhenTheCurtainHasOpened) {
  Open();
  EXPECT_FALSE(display->m_pointObject->ActiveInHierarchy());
  MainController::SceneReady(SceneType::Game);
  EXPECT_TRUE(display->m_pointObject->ActiveInHierarchy());
}

TEST_F(DisplayTest, StarsTakenCloseTogetherAllFindTheirSlot) {
  Open();
  // The first argument counts the stars still left, so 2, 1, 0 fills three slots. The pickups are
  // a quarter of a second apart, and the last one gets a further second to land.
  for (int remain : {2, 1, 0}) {
    GameController::updatePointEvent(remain, Vec3(1, 1, 0), 1);
    RunSeconds(0.25f);
  }
  RunSeconds(1);
  EXPECT_EQ(Stars(), "***");
}

TEST_F(DisplayTest, StarsStillToBeCountedStayInTheirRun) {
  Open();
  MainModel::levelResult->maxPoint = 3;
  // The level is left after 0.2 seconds, within the 0.5 given here. The star must still reach its
  // slot in the run that earned it.
  GameController::UpdatePoint(3, Vec3(1, 1, 0), 1, 0.5f);
  RunSeconds(0.2f);
  GameController::QuitLevel();
  RunSeconds(2);
  EXPECT_EQ(Stars(), "*--");
}

TEST_F(DisplayTest, ASecondPickupOfItsKindIsSeenToItsEnd) {
  Open();
  struct Row {
    const char* item;
    std::function<void()> pickUp;
    float firstNearlyThere, secondOnItsWay;
  };
  Vec3 place(1, 1, 0);
  // The second pickup comes shortly before the first flight ends, and the look comes after that
  // end. For the heart that is 1.1 + 0.5 = 1.6 seconds after the first pickup. If the first
  // flight's ending still took effect, it would hide the item in the middle of its second flight.
  for (const auto& [item, pickUp, wait, then] :
       {Row{"item-heart", [&] { GameController::updateHeartEvent(5, place); }, 1.1f, 0.5f},
        {"item-lucky-spin-token", [&] { GameController::updateLuckySpinToken(place); }, 2, 0.8f},
        {"item-ads-token", [&] { GameController::UpdateAdsToken(1, place); }, 1.1f, 0.5f},
        {"item-pre-treasure-key", [&] { GameController::collectPreTreasureKeyEvent(3, place); }, 2, 0.8f},
        {"item-pre-treasure-chest", [&] { GameController::collectPreTreasureChestEvent(2, place); }, 2, 0.8f}}) {
    // Both pickups are checked on this one object, found by name beside the avatar.
    Object* flying = display->m_avatar->object->Parent()->Find(item);
    pickUp();
    RunSeconds(wait);
    pickUp();
    RunSeconds(then);
    EXPECT_TRUE(flying->Active()) << item;
    RunSeconds(3);
    EXPECT_FALSE(flying->Active()) << item;
  }
  EXPECT_EQ(display->m_textHeart->text, "5");
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(DisplayTest, ABoughtBoostShowsAsMoreHearts) {
  Open();
  // Writes down the hearts that are shown, '-' for a grey one; inactive ones leave no mark.
  auto hearts = [&] {
    std::string seen;
    for (Object* pip : display->m_progresHp->Children())
      if (pip->Active()) seen += pip->Get<ImageView>()->grey ? '-' : '*';
    return seen;
  };
  std::string seen;
  // The step from 6 to 4 shows that a bonus heart disappears when lost. The step to 2 shows that
  // the row does not shrink below three: the third heart turns grey instead, giving "**-".
  for (int health : {3, 6, 4, 2}) {
    GameController::updateHealthEvent(health);
    seen += hearts() + " ";
  }
  EXPECT_EQ(seen, "*** ****** **** **- ");
}

TEST_F(DisplayTest, CountersOfRarePickupsShowThemselvesForAMoment) {
  Open();
  // The currency event carries a place but no amount, so the expected "7" has to come from the
  // model.
  MainModel::eventCurrency = 7;
  auto* lanterns = display->m_eventCurrencyText->object->Parent()->Get<CanvasGroup>();
  auto* keys = display->m_objectTreasureKeys.Get();
  Object* slots = keys->object->Find("keys");
  auto filled = [&](int slot) { return slots->Children()[slot]->Get<ImageView>()->image == display->m_spriteKeys[0]; };
  // The two alphas are added to check both counters at once: 0 means both are hidden, 2 that both
  // are fully shown.
  EXPECT_EQ(lanterns->alpha + keys->alpha, 0);

  GameController::updateEventCurrencyEvent(Vec3(1, 1, 0));
  // The 2 is the number of keys including the new one. After 0.8 seconds slot 0 is filled for the
  // key already held, while slot 1 waits until the new key lands.
  GameController::updateTreasureKeyEvent(2, Vec3(1, 1, 0), 1);
  RunSeconds(0.8f);
  EXPECT_TRUE(filled(0));
  EXPECT_FALSE(filled(1)) << "its key is still flying";
  RunSeconds(1.1f);
  EXPECT_EQ(lanterns->alpha + keys->alpha, 2);
  EXPECT_TRUE(filled(1));
  EXPECT_FALSE(filled(2));
  EXPECT_EQ(display->m_eventCurrencyText->text, "7");
  RunSeconds(6);
  EXPECT_EQ(lanterns->alpha + keys->alpha, 0);
}

TEST_F(DisplayTest, WhatFliesMeetsItsTargetWhileTheViewMoves) {
  Open();
  Object* avatar = display->m_avatar->object;
  // The coin starts at the point that RunMoving then pushes along. A flight aimed at where the
  // avatar stood at the start would end beside it.
  GameController::getCoinAdsEvent(1, FindObject("follow-point")->Position());
  RunMoving(1.2f);
  // Kept in a local so that the iterator found and the end() it is compared with belong to the
  // same container.
  auto items = avatar->Parent()->Children();
  auto coin = std::ranges::find_if(items, [](Object* item) { return item->name == "item-coin" && item->Active(); });
  ASSERT_NE(coin, items.end());
  EXPECT_LT(Distance(Vec2((*coin)->Position()), Vec2(avatar->Position())), 0.1f);

  auto* banner = display->object->GetInChildren<ChallengeDisplay>();
  GameController::completeChallengeEvent();
  RunMoving(1.5f);
  EXPECT_LT(Distance(Vec2(banner->m_effectCompleteObject->Position()), Vec2(banner->m_completeFinishPos->Position())),
            1);
}

TEST_F(DisplayTest, TheBossBarIsOnlySeenWithALivingBoss) {
  Open();
  // Switching the whole interface back on must not bring up a bar that has nothing to show.
  GameController::ActivateUI(true);  // after a cutscene
  RunSeconds(1);
  EXPECT_FALSE(BossBarInView()) << "there is no boss";
  // The old scene must be gone before Open builds the next one, or two would run side by side.
  Destroy(game);
  Steps(2);

  progress->config.worlds[1].levels[0].levelPath = "w2-boss-ram";
  progress->config.bossAvatars = {"avatar-1"};
  // Both bosses stand in the level before the scene opens. Their hit points add up to the 20 that
  // the bar is measured against.
  Object* bosses[] = {NewObject("boss", level), NewObject("boss", level)};
  for (Object* object : bosses) {
    auto* boss = object->Add<TestBoss>();
    boss->health = 10;
    boss->Created();  // takes its hit points up
  }
  Open();
  EXPECT_FALSE(BossBarInView());
  GameController::BossAppear();
  RunSeconds(1);
  EXPECT_TRUE(BossBarInView());

  Destroy(bosses[0]);
  Steps(1);
  // One boss is gone and the other unhurt, so 10 of 20 points are left and the bar must read 0.5.
  // The event's own 10 of 10 would have given a full bar.
  GameController::updateBossHpEvent(10, 10);
  RunSeconds(1);
  EXPECT_NEAR(display->m_bossPoint->Value(), 0.5f, 0.01f);
  // The last boss loses its points before the event is raised, so nothing living is left to show a
  // bar for.
  bosses[1]->Get<TestBoss>()->Hurt(10);
  GameController::updateBossHpEvent(10, 0);
  RunSeconds(2);
  EXPECT_FALSE(BossBarInView());
}

TEST_F(DisplayTest, AStickFightShowsHitPointsAndItsOwnBoss) {
  Open();
  EXPECT_TRUE(display->m_progresHp->ActiveInHierarchy());
  EXPECT_FALSE(display->m_healthBar->object->ActiveInHierarchy());
  Destroy(game);
  Steps(2);

  progress->config.stickLevels = {{{"", "stick-boss-test", {}}}};
  // The mode has to be set before Open, since the scene is then expected to show the health bar in
  // place of the hearts.
  MainModel::InitGameInfo(0, 0, PlayMode::StickFight);
  auto* boss = NewObject("boss", level)->Add<STObjectBoss>();
  Open();
  EXPECT_FALSE(display->m_progresHp->ActiveInHierarchy());
  display->ActivateStarAndCoinDisplay(true);
  EXPECT_TRUE(display->m_levelCoinText->object->ActiveInHierarchy());
  EXPECT_TRUE(display->m_healthBar->object->ActiveInHierarchy());
  // Losing 50 points takes a quarter off the bar, so a full one stands for 200.
  STGameController::UpdatePlayerHp(-50);
  // The blow takes 60 of the boss's points and the event then reports 40 left of 100, hence 0.4 on
  // the bar.
  Strike(boss->object, MakeBlow(60, boss->object));
  GameController::updateBossHpEvent(100, 40);
  RunSeconds(0.6f);
  EXPECT_NEAR(display->m_healthBar->fill, 0.75f, 0.01f);
  EXPECT_NEAR(display->m_bossPoint->Value(), 0.4f, 0.01f);
}

TEST_F(DisplayTest, TheChallengesMarkStandsBesideTheStarsInEveryMode) {
  progress->levelChallengeConfig.challengeConfigs = {{LevelChallengeType::NoHurt, "challenge-no-hurt"}};
  // Must be the level that is played below: InitGameInfo takes the level first and the world
  // second, so (3, 0) means worlds[0].levels[3].
  progress->config.worlds[0].levels[3].levelChallenge = {LevelChallengeType::NoHurt, 0};
  Reach(0, 3);
  for (auto mode : {PlayMode::Normal, PlayMode::DailyChallenge}) {
    MainModel::InitGameInfo(3, 0, mode);
    Open();
    MainController::readySceneEvent(SceneType::Game);
    Steps(2);
    InputController::rightAction();  // the way to the next boss makes room
    RunSeconds(5);
    EXPECT_TRUE(display->m_completeChallengeIcon->ActiveInHierarchy()) << EnumName(mode);
    // The game is closed inside the loop so that the second mode gets a scene of its own.
    Destroy(game);
    Steps(2);
  }
}

TEST_F(DisplayTest, APauseLetsTheCurtainClose) {
  Open();
  Instantiate(Load<Template>("popup-pause").Shared(), Canvas::Root()->object);
  Steps(2);
  EXPECT_EQ(Time::Scale(), 0);
  // Leaving has to set the time scale back from 0 to 1, or a curtain that runs on scaled time
  // would stand still.
  GameController::QuitLevel();
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(DisplayTest, AWonLevelCantBePausedAndThrownAway) {
  Open();
  int opened = 0;
  // Counts popups from here on. The first click opens one; the click after Finish must add none,
  // so the count stays at 1.
  MainController::openPopupEvent.Listen(display, [&](PopupType, bool) { ++opened; });
  display->ShowPanelPauseOnclick();
  GameController::Finish({}, {});
  display->ShowPanelPauseOnclick();
  EXPECT_EQ(opened, 1);
}

TEST_F(DisplayTest, AWonLevelCountsAlsoForWhoClosesTheWindowAtItsDoor) {
  MainModel::InitGameInfo(0, 0, PlayMode::Normal);
  Open();
  GameController::Finish({}, {});
  // Finish alone does not move the map on; the quit that follows has to record the win.
  EXPECT_EQ(progress->mapLevel, 0);
  display->AppQuit();
  EXPECT_EQ(progress->mapLevel, 1);
  // A second quit must not count the same win again, which would take the map to 2.
  display->AppQuit();  // the curtain closes: the next level's records stand ready
  EXPECT_EQ(progress->mapLevel, 1);
}
