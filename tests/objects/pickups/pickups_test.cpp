/*
 * Checks what the player can pick up or break open: coins, chests, crates, tokens, an egg, a
 * berry, a gold potion and a free skin. A test puts the object down, brings the ball or a weapon
 * to it and compares the totals in MainModel, the logged events and the number of objects left.
 * Many of the totals are shared state that lives on between tests, so the tests reset them or
 * compare with the value from before. Several touch an object twice to prove that it pays once.
 */
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "objects/level_objects.h"
#include "objects/offers/object_free_skin_ingame.h"
#include "objects/pickups/boxes/object_cracking_box.h"
#include "objects/pickups/object_coin_physic.h"
#include "objects/pickups/object_gold_potion.h"
#include "objects/pickups/object_single_pickups.h"
#include "objects/pickups/object_zaz_eror.h"
#include "play/quests/quest_list.h"
#include "support/ads.h"

struct PickupsTest : LevelObjectTest {
  PickupsTest() { MainModel::leaderboardScore->coins = 0; }

  // Looks only at the direct children of the level and skips inactive ones, so a pickup counts as
  // gone whether it was destroyed or just switched off.
  int Count(const char* name) const {
    int found = 0;
    for (const Object* child : level->Children()) found += child->name == name && child->Active();
    return found;
  }

  RaiseLog log;
};

TEST_F(PickupsTest, ABossPaysInCoinsThatFlyToTheBallAndCountForTheLeaderboardOnly) {
  Ground({0, 0}, {40, 2}, level);
  PutBall({-9, 1});
  Object* burst = Put("coin-burst", {0, 1});
  // The amount has to be set before the burst is activated, because activation throws the coins.
  // 550 makes 5 coins, and each is worth 20 on the leaderboard, 100 in all.
  burst->Get<ObjectCoinPhysic>()->UpdateCoin(550);
  burst->SetActive(true);
  EXPECT_EQ(Count("coin"), 5);
  RunSeconds(1.5f);
  EXPECT_EQ(Count("coin"), 5) << "they rest first";
  RunSeconds(1.5f);
  EXPECT_EQ(Count("coin"), 0);
  EXPECT_EQ(MainModel::leaderboardScore->coins, 5 * 20);
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 0);
}

TEST_F(PickupsTest, AKeyReleasesItsCoinsOnceInBatches) {
  Object* keyed = Make(R"({"template": "coin-spawner", "components": [
      {"class": "ObjectCoinPhysicsSpawner", "m_key": "rain", "m_numberCoin": 23, "m_autoCollect": false}]})",
                       level);
  // Neither a foreign key nor the right key with a false flag may release anything.
  GameController::DoTrigger("other", true, nullptr);
  GameController::DoTrigger("rain", false, nullptr);
  EXPECT_EQ(Count("coin"), 0);
  // The 23 coins leave as 11, 11 and 1. The last round raises the key again and the number stays
  // at 23, so a spent spawner doesn't start over.
  for (int expected : {11, 22, 23, 23}) {
    GameController::DoTrigger("rain", true, nullptr);
    EXPECT_EQ(Count("coin"), expected);
    RunSeconds(0.14f);
  }
  EXPECT_FALSE(keyed->Get<BoxCollider>()->SwitchedOn());
}

TEST_F(PickupsTest, AChestOpensOnlyByAWeaponAndPaysOnce) {
  Object* chest = Put("reward-chest", {0, 0});
  PutBall({0, 0.6f});
  Steps(3);
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 0);
  // Two weapons hit the chest at the same time, the likeliest way to be paid twice; the total must
  // still be 100.
  for (float x : {0.f, 0.3f}) Put("iron-ball", {x, 0.7f});
  Steps(2);
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 100);
  EXPECT_EQ(MainModel::leaderboardScore->coins, 100);
  EXPECT_EQ(chest->Find("body")->Get<FigureView>()->ClipOn(0), "open");
  RunSeconds(0.9f);
  EXPECT_EQ(Count("label"), 5);
  RunSeconds(2);
  EXPECT_EQ(Count("label") + Count("reward-chest"), 0);
}

TEST_F(PickupsTest, ACrateBreaksAtABumpAndThrowsWhatItsRowsSay) {
  using Type = CrackingChestRewardType;
  Object* crate = Put("crate", {0, 0});
  crate->Get<ObjectCrackingBox>()->m_rewards = {
      {Type::Coin, 3, 100}, {Type::Heart, 1, 100}, {Type::HealPotionLarge, 2, 99}, {Type::Coin, 0, 100}};
  // The iron ball that opens a reward chest has no effect on a crate, which gives way only to the
  // player's ball.
  Put("iron-ball", {0, 1.5f});
  RunSeconds(0.5f);
  EXPECT_EQ(Count("physics-coin"), 0) << "only the ball breaks it";
  PutBall({-1.3f, 0});
  ball->Get<Body>()->SetVelocity({5, 0});
  RunSeconds(0.3f);
  // The pieces are counted by component over the whole scene, not by name among the children of
  // the level.
  EXPECT_EQ(FindAll<ObjectSingleCoinPhysics>().size(), 5u);
  EXPECT_EQ(FindAll<ObjectSingleHeartPhysics>().size(), 1u);
  RunSeconds(1);
  EXPECT_EQ(Count("crate"), 0);
}

TEST_F(PickupsTest, CollectiblesAreTakenOnce) {
  // A fresh result, so that no free spin from an earlier test is already noted in it.
  MainModel::levelResult = std::make_shared<LevelResult>();
  log.Watch(GameController::updateEventCurrencyEvent, "currency");
  log.Watch(GameController::updateLuckySpinToken, "spin");
  log.Watch(GameController::updateAdsTokenEvent, "token");
  log.Watch(GameController::collectPuzzleObjectEvent, "crown");
  PutBall({-9, 0});
  // Puts a pickup at the origin, lets the ball pass over it, checks that it is gone and returns
  // the events raised by it. Reading the log empties it, so each call sees only its own pickup.
  auto take = [&](const char* pickup) {
    Put(pickup, {0, 0});
    Steps(1);
    MoveBall({0, 0});
    MoveBall({-9, 0});
    EXPECT_EQ(Count(pickup), 0) << pickup;
    return log.Take();
  };
  RemoteConfig::runningEvent = "";
  EXPECT_EQ(take("event-lantern"), "");
  RemoteConfig::runningEvent = "lanterns";
  int currency = MainModel::eventCurrency;
  EXPECT_EQ(take("event-lantern"), "currency …\n");
  EXPECT_EQ(MainModel::eventCurrency, currency + 1);
  RemoteConfig::runningEvent = "";
  // Both tokens are taken and raise the event, but only one spin is added for the level.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(take("spin-token"), "spin …\n");
  EXPECT_EQ(MainModel::spinQuatity, 1);
  EXPECT_TRUE(MainModel::levelResult->hasFreeSpin);
  const int tokens = MainModel::totalAdsToken;
  EXPECT_EQ(take("ads-token-pickup"), "token …\n");
  EXPECT_EQ(MainModel::totalAdsToken, tokens + 1);
  EXPECT_EQ(take("puzzle-crown"), "crown\n");
}

TEST_F(PickupsTest, AnEggCompletesItsObjectiveForWhoeverTouchesIt) {
  // Two objectives, so completing "red" doesn't depend on the quest being finished.
  Quest quest{"Egg", {{"red"}, {"blue"}}, {}};
  auto* quests = NewObject("quests", level)->Add<QuestList>();
  quests->AddQuest(&quest);
  Object* egg = Put("dragon-egg", {0, 0});
  egg->Get<QuestCompletion>()->quest = &quest;
  egg->Get<QuestCompletion>()->objective = "red";
  // Something other than the ball does the touching here, as anyone may complete the objective.
  Put("iron-ball", {0, 0});
  Steps(2);
  EXPECT_TRUE(quests->GetQuestStatus(&quest)->IsObjectiveComplete("red"));
  EXPECT_EQ(Count("dragon-egg"), 0);
}

TEST_F(PickupsTest, TheGrowthBerryLandsRestsAndFliesToTheBall) {
  log.Watch(GameController::eatZazErorObjectEvent, "big");
  Ground({0, 0}, {40, 2}, level);
  PutBall({-9, 6});
  Object* berry = Put("growth-berry", {0, 4});
  // The keys and the ad flag travel with the berry and come out again in the event when the ball
  // gets it, so they are set before it arrives.
  berry->Get<Dropable>()->SetKey("first", "second");
  berry->Get<Dropable>()->hasAds = false;
  Steps(5);
  EXPECT_LT(berry->Position().y, 4) << "it doesn't land on itself";
  RunSeconds(2);
  // After two seconds the berry must be lying where it fell, not yet on its way to the ball at x =
  // -9.
  EXPECT_NEAR(berry->Position().x, 0, 0.1f);
  EXPECT_LT(berry->Position().y, 0.6f);
  RunSeconds(2);
  EXPECT_EQ(log.Take(), "big … first second 0\n");
}

struct GoldPotionTest : PickupsTest {
  // The fake service is made together with the fixture, so it is there before a potion can ask for
  // a video.
  AskedAds* ads = AskedAds::Make();
};

TEST_F(GoldPotionTest, ItsCircleTurnsMonstersToGoldFromTheInsideOut) {
  PutBall({-20, 0});
  Put("monster-square", {2, 0});
  Put("monster-square", {5, 0});
  for (Object* monster : FindAllTagged("monster"))
    if (auto* body = monster->Get<Body>()) body->Freeze(Constraints::All);
  // The monsters are frozen at distances 2 and 5, so that only the growth of the circle decides
  // when each is reached.
  Object* potion = Put("gold-potion", {0, 0});
  potion->Get<ObjectGoldPotion>()->m_showTime = 2;
  Steps(1);
  MoveBall({0, 0});
  EXPECT_EQ(ads->Take(), "WATCH_AD_INGAME_GOLD_POTION");
  // The ball leaves before the payment: the circle must open around the potion, wherever the ball
  // is by then.
  MoveBall({-20, 0});
  EXPECT_FALSE(potion->Find("circle")->Active());
  ads->Pay();
  RunSeconds(0.6f);  // its wings close
  EXPECT_TRUE(potion->Find("circle")->Active());
  RunSeconds(0.9f);
  // About 1.5 seconds after the payment the circle has reached one monster and not yet the other.
  // Another 1.5 seconds later both have turned and the potion has removed itself.
  EXPECT_EQ(Count("monster-square"), 1);
  RunSeconds(1.5f);
  EXPECT_EQ(Count("monster-square"), 0);
  EXPECT_EQ(Count("monster-square-gold"), 2);
  EXPECT_EQ(Count("gold-potion"), 0);
}

TEST_F(GoldPotionTest, TheBoosterBreaksOneAtTheBallOnce) {
  log.Watch(GameController::eatItemEvent, "eat");
  PutBall({0, 0});
  Steps(1);
  // No potion was put down in this test; the booster creates one at the ball and breaks it. The
  // ball is touching it all the while, and still it may be eaten only once.
  GameController::useBoosterEvent(BoosterType::GoldPotion);
  RunSeconds(1);
  EXPECT_EQ(log.Take(), "eat\n");
  EXPECT_EQ(FindAll<ObjectGoldPotion>().size(), 1u);
  RunSeconds(2.1f);
  EXPECT_EQ(FindAll<ObjectGoldPotion>().size(), 0u);
}

TEST_F(PickupsTest, TheFreeSkinIsOfferedOnce) {
  log.Watch(MainController::openPopupEvent, "popup");
  PutBall({-9, 0});
  Object* bubble = Put("free-skin-bubble", {0, 0});
  bubble->Get<ObjectFreeSkinIngame>()->m_skin = 12;
  Steps(1);
  EXPECT_EQ(bubble->Find("ball")->Get<FigureView>()->skin, "12");
  // The second touch comes while the bubble is still disappearing and must not open the popup
  // again.
  for (int i = 0; i < 2; ++i) {
    MoveBall({0, 0});
    MoveBall({-9, 0});
  }
  EXPECT_EQ(log.Take(), "popup FreeSkinIngame 1\n");
  EXPECT_EQ(MainModel::freeSkinIngame, "12");
  RunSeconds(1);
  EXPECT_EQ(Count("free-skin-bubble"), 0);
  MainModel::unlockSkins.emplace_back("26");
  // This bubble keeps the skin of its template, and with 26 in the list of owned skins it goes
  // within one step.
  Put("free-skin-bubble", {0, 0});
  Steps(1);
  EXPECT_EQ(Count("free-skin-bubble"), 0) << "it is the player's already";
  // Takes the added skin out of the shared list again. The check above doesn't abort the test when
  // it fails, so this line runs in any case.
  MainModel::unlockSkins.pop_back();
}
