/*
 * Checks the level objects made for two heroes: laser doors, ghost platforms, buttons, areas,
 * liquids, checkpoints, keys, stars, coins and berries. Tests place a template, with its fields
 * overridden where needed, then bring a hero to it by Move or drive it at a fixed speed by Push.
 * The fixture logs raised triggers as text, which Raised hands out and clears, so a check covers
 * what happened since the last one.
 */
#include "core/main_model.h"
#include "modes/redblue/object_laser_door.h"
#include "modes/redblue/object_pickups_red_blue.h"
#include "modes/redblue/object_platform_red_blue.h"
#include "modes/redblue/object_save_point_red_blue.h"
#include "modes/redblue/object_switches_red_blue.h"
#include "modes/redblue/two_heroes.h"

class RedBlueObjectsTest : public TwoHeroesTest {
 protected:
  RedBlueObjectsTest() {
    MainModel::leaderboardScore->coins = 0;
    // Writes a trigger as its key with + for true or - for false, in order of arrival. Keys a and
    // b switched on give "a+ b+ ".
    GameController::triggerEvent.Listen(red->Get<Body>(), [this](const std::string& key, bool state, Object*) {
      m_raised += key + (state ? "+ " : "- ");
    });
  }

  // Where the hero is after it was pushed with that speed for so long.
  Vec2 Push(Object* hero, Vec2 from, Vec2 speed, float seconds = 1) {
    hero->SetPosition(from);
    for (float time = 0; time < seconds; time += kPhysicsStep) {
      hero->Get<Body>()->SetVelocity(speed);
      Steps(1);
    }
    return hero->Position();
  }
  template <class T>
  T* PutWith(const char* address, Vec2 position, const std::string& fields) {
    Json json = Json::parse(fields);
    json["class"] = std::string(ClassOf<T>().name);
    json = {{"template", address}, {"position", {position.x, position.y}}, {"components", {json}}};
    return Make(json.dump(), level)->template Get<T>();
  }
  std::string Raised() { return std::exchange(m_raised, {}); }

 private:
  std::string m_raised;
};

TEST_F(RedBlueObjectsTest, ALaserDoorLetsItsColourPassAndTheOtherAfterItsKey) {
  // Unhindered, one second at 6 takes a hero from -3 to about 3. Ending beyond 2 means it got
  // through the door at 0.
  auto passes = [this](Object* hero) { return Push(hero, {-3, 2}, {6, 0}).x > 2; };
  PutWith<ObjectLaserDoor>("laser-door-red", {0, 2}, R"({"m_key": "k"})");
  Steps(1);
  EXPECT_TRUE(passes(red));
  EXPECT_FALSE(passes(blue));
  // The second trigger, with false, must not shut the door again.
  for (bool state : {true, false}) {
    GameController::DoTrigger("k", state, nullptr);
    EXPECT_TRUE(passes(blue)) << "once open it stays so";
  }
}

TEST_F(RedBlueObjectsTest, ALaserDoorThatStartsOpenIsClosedByItsKeyAndShownOnce) {
  int shows = 0;
  auto* door = PutWith<ObjectLaserDoor>("laser-door-blue", {0, 2},
                                        R"({"m_key": "k", "m_isOpen": true, "m_activeCamera": true, "m_showTime": 1})");
  Steps(1);
  // Counts how often input is taken away, which happens once when the door is shown.
  GameController::activeInputEvent.Listen(door, [&](bool active) { shows += !active; });
  EXPECT_GT(Push(red, {-3, 2}, {6, 0}).x, 2);
  GameController::DoTrigger("k", false, nullptr);
  EXPECT_TRUE(door->m_virtualCamera->Active());
  GameController::EnablePlayerRedBlue();
  // Lasts 1.1 seconds, just over the show time of 1, so the door's camera must be off afterwards.
  EXPECT_LT(Push(red, {-3, 2}, {6, 0}, 1.1f).x, 0);
  EXPECT_FALSE(door->m_virtualCamera->Active());
  EXPECT_EQ(door->m_laser->Get<Sprite>()->color.a, 1);
  // The door changes again, but it has had its showing and the count stays at 1.
  GameController::DoTrigger("k", true, nullptr);
  EXPECT_EQ(shows, 1);
}

TEST_F(RedBlueObjectsTest, GhostPlatformsOfAColourCarryBothHeroesWhileOneOfThemCarriesItsOwn) {
  Object *first = Put("ghost-platform-red", {0, 0}), *second = Put("ghost-platform-red", {10, 0});
  Object* other = Put("ghost-platform-blue", {20, 0});
  Steps(1);
  auto solid = [](Object* platform) { return platform->Get<BoxCollider>()->SwitchedOn(); };
  // Rises 3.6 from -2 to about 1.6, right through the platform's height.
  Push(red, {0, -2}, {0, 6}, 0.6f);
  EXPECT_FALSE(solid(first)) << "it comes from below";
  Move(red, {-50, 20});
  Push(blue, {0, 2}, {0, -6}, 0.6f);
  EXPECT_FALSE(solid(first)) << "it isn't its own";

  // From here on the heroes must land by themselves, and Push no longer sets their speed.
  for (Object* hero : {red, blue}) hero->Get<Body>()->SetGravityScale(3);
  // Blue falls too from now on, so it starts high enough to meet nothing while Red lands.
  Move(blue, {50, 500});
  Move(red, {0, 2});
  RunSeconds(1);
  EXPECT_NEAR(red->Position().y, 0.8f, 0.1f);
  // Red stands on the first platform, yet the second of its colour, 10 away, turns solid as well.
  // That is what lets Blue land there next.
  EXPECT_TRUE(solid(first) && solid(second));
  EXPECT_FALSE(solid(other));
  Move(blue, {10, 2});
  RunSeconds(1);
  EXPECT_NEAR(blue->Position().y, 0.8f, 0.1f);

  // Red's jump takes the ground from under Blue, since both platforms depend on Red standing on
  // one of them.
  red->Get<Body>()->SetVelocity({0, 13});
  Steps(5);
  EXPECT_FALSE(solid(first) || solid(second));
  Move(red, {10, 2});
  RunSeconds(1);
  EXPECT_TRUE(solid(first) && solid(second)) << "now the second one looks for it";
  EXPECT_NEAR(red->Position().y, 0.8f, 0.1f);
}

TEST_F(RedBlueObjectsTest, AGhostLiftTakesItsHeroAlongOnceItsKeyCame) {
  Object* lift = Put("ghost-lift-blue", {0, 0});
  blue->Get<Body>()->SetGravityScale(3);
  Move(blue, {0, 2});
  RunSeconds(1);
  EXPECT_NEAR(lift->Position().x, 0, 0.01f);
  GameController::DoTrigger("platform-red-blue", true, nullptr);
  RunSeconds(2);
  EXPECT_GT(lift->Position().x, 1.5f);
  // Checked after the lift has moved more than 1.5, so a hero left behind would be out of this
  // range.
  EXPECT_NEAR(blue->Position().x, lift->Position().x, 0.5f);
}

TEST_F(RedBlueObjectsTest, AButtonAnswersItsHeroOnceUntilItIsReset) {
  auto* button = PutWith<ObjectSwitchRedBlue>("hero-button-red", {0, 0}, R"({"m_keys": ["a", "b"]})");
  // Steps on and off again, and returns what both moves raised together.
  auto press = [this](Object* hero) {
    Move(hero, {0, 0.5f});
    Move(hero, {0, 9});
    return Raised();
  };
  EXPECT_EQ(press(blue), "");
  EXPECT_EQ(press(red), "a+ b+ ");
  EXPECT_EQ(press(red), "");
  Send(button->object, "ResetState");
  EXPECT_EQ(press(red), "a+ b+ ");
}

TEST_F(RedBlueObjectsTest, AnAreaWaitsForAllItsHeroesTogether) {
  PutWith<ObjectTriggerRedBlue>("red-blue-trigger-area", {0, 0}, R"({"m_key": "both"})");
  PutWith<ObjectTriggerRedBlue>("red-blue-trigger-area", {20, 0}, R"({"m_key": "red", "m_acceptables": ["Red"]})");
  // Red has been in and gone before Blue comes. Visits one after the other must not add up.
  Move(red, {0, 1});
  Move(red, {0, 9});
  Move(blue, {1, 1});
  EXPECT_EQ(Raised(), "");
  Move(red, {-1, 1});
  EXPECT_EQ(Raised(), "both+ ");
  // Blue leaves the first area and enters the second. Neither raises anything, because leaving is
  // silent and the second accepts Red alone.
  Move(blue, {21, 1});
  EXPECT_EQ(Raised(), "");
  Move(red, {19, 1});
  EXPECT_EQ(Raised(), "red+ ");
}

TEST_F(RedBlueObjectsTest, ALiquidDrownsTheOtherHeroAndGivesBackWhatItTookFromOneThatGotOut) {
  bool input = true;
  GameController::activeInputEvent.Listen(red->Get<Body>(), [&](bool active) { input = active; });
  Object* pool = Put("liquid-blue", {0, 0});
  Steps(1);
  float mass = red->Get<Body>()->Mass();
  // Held in the pool of its own colour for 2 seconds, Blue loses neither input nor health.
  Push(blue, {0, 0}, {}, 2);
  EXPECT_TRUE(input);
  EXPECT_EQ(MainModel::gameInfo->health, 3);
  Move(blue, {50, 20});

  // This hit makes Red immune for a while, so it can sink and still get out alive. Health goes
  // from 3 to 2 and stays there until the next dip.
  GameController::UpdateHealth(-1);
  Push(red, {0, 0}, {}, 0.7f);
  EXPECT_FALSE(input);
  EXPECT_GT(red->Get<Body>()->Mass(), mass);
  Move(red, {-50, 20});
  EXPECT_TRUE(input);
  EXPECT_EQ(red->Get<Body>()->Mass(), mass);
  EXPECT_EQ(MainModel::gameInfo->health, 2) << "it was immune";

  // Once the immunity is over, a fifth of a second in the pool is enough to kill.
  RunSeconds(1);
  Push(red, {0, 0}, {}, 0.2f);
  EXPECT_LT(MainModel::gameInfo->health, 1);
  EXPECT_TRUE(pool->Active());
}

TEST_F(RedBlueObjectsTest, ACheckpointIsTakenByEachHeroForItself) {
  Object* box = Make(R"({"name": "box"})", NewObject("group", level));
  // The parent is moved away from the origin, so a reset that mixed up local and world places
  // would miss (5, 5).
  box->Parent()->SetPosition(Vec2{5, 5});
  auto* checkpoint = Put("red-blue-checkpoint", {0, 0})->Get<ObjectSavePointRedBlue>();
  // Given before time runs, and the box is moved away later, so a revival has a place to restore.
  checkpoint->m_resetObjects = {box};
  RunSeconds(0.1f);
  int saves = 0;
  GameController::checkedPointEvent.Listen(checkpoint, [&] { ++saves; });
  auto touch = [this](Object* hero) {
    Move(hero, {0, 0.5f});
    Move(hero, {0, 20});
  };
  // With Red alone, every touch saves again. Blue's first touch makes it 3, and from then on
  // neither hero saves here any more.
  for (int touches : {1, 2}) {
    touch(red);
    EXPECT_EQ(saves, touches);
  }
  // The point is (0, 1) although the hero touched at (0, 0.5), so it is not simply the hero's own
  // place.
  EXPECT_EQ(MainModel::redSavePoint, Vec2(0, 1));
  EXPECT_FALSE(MainModel::blueSavePoint);
  RunSeconds(1.1f);
  EXPECT_EQ(checkpoint->m_red->color.a, 1);
  EXPECT_EQ(checkpoint->m_blue->color.a, 0);
  for (int i = 0; i < 2; ++i) touch(blue);
  touch(red);
  EXPECT_EQ(saves, 3) << "both have it now";
  EXPECT_EQ(MainModel::blueSavePoint, Vec2(0, 1));

  box->SetPosition(Vec2{9, 9});
  GameController::DoRevival();
  EXPECT_EQ(Vec2(box->Position()), Vec2(5, 5));
}

TEST_F(RedBlueObjectsTest, AKeyTrailsTheHeroInControlAndTakesThoseOfItsNameAlong) {
  auto put = [this](Vec2 at) { return PutWith<ObjectKeyRedBlue>("red-blue-key", at, R"({"m_key": "k"})")->object; };
  // These references turn empty when their objects are destroyed, which the last check relies on.
  Ref<Object> key = put({0, 0}), lying = put({0, 30});
  Steps(1);
  Move(blue, {0, 0});
  Move(blue, {10, 0});
  RunSeconds(2);
  // The key hangs one to the left and one above its hero: 9 for Blue at 10, and -11 for Red at
  // -10.
  EXPECT_LT(Distance(Vec2(key->Position()), Vec2(9, 1)), 0.5f);
  GameController::ChangePlayer(PlayerType::Red, red);
  Move(red, {-10, 0});
  RunSeconds(2);
  EXPECT_LT(Distance(Vec2(key->Position()), Vec2(-11, 1)), 0.5f);
  EXPECT_TRUE(blue->Get<BallMovement>()->GetAllFollowingObject().empty());

  // One call uses both keys named k, including the one at 30 that nobody picked up, hence two
  // triggers.
  GameController::ActiveKey("k", {0, 5});
  GameController::ChangePlayer(PlayerType::Blue, blue);
  RunSeconds(0.6f);
  EXPECT_EQ(Raised(), "k+ k+ ");
  EXPECT_FALSE(key || lying);
}

TEST_F(RedBlueObjectsTest, EitherHeroTakesAStar) {
  int stars = 0;
  GameController::updatePointEvent.Listen(red->Get<Body>(), [&](int, std::optional<Vec3>, int) { ++stars; });
  for (Object* hero : {red, blue}) {
    Put("red-blue-star", {0, 0});
    Steps(1);
    Move(hero, {0, 0});
    // Clears the spot, so that Red cannot also take the star put there for Blue.
    Move(hero, {0, 20});
  }
  RunSeconds(0.5f);
  EXPECT_EQ(stars, 2);
}

TEST_F(RedBlueObjectsTest, CoinsFlyToRedAndPayOnce) {
  GameController::ChangePlayer(PlayerType::Blue, blue);
  Ground({0, 0}, {40, 2}, level);
  Object* burst = Put("red-blue-coin-burst", {0, 1});
  // An amount of 250 makes 2 coins here, and the spawner adds 15. The amount is set before the
  // burst is activated.
  burst->Get<CoinBurst>()->UpdateCoin(250);
  burst->SetActive(true);
  PutWith<ObjectCoinPhysicsSpawnerRedBlue>("red-blue-coin-spawner", {5, 1}, R"({"m_key": "rain", "m_numberCoin": 15})");
  GameController::DoTrigger("rain", true, nullptr);
  int coins = 0;
  for (Object* child : level->Children()) coins += child->name == "coin";
  EXPECT_EQ(coins, 2 + 15);
  Move(red, {-10, 3});
  Move(blue, {-10, 3});  // touches them at the same time
  RunSeconds(4);
  // 17 coins at 20 make 340. Paying for both heroes' touches would give 680.
  EXPECT_EQ(MainModel::leaderboardScore->coins, (2 + 15) * 20);
}

TEST_F(RedBlueObjectsTest, TheGrowthBerryFliesToBlueUnlessRedTouchedItsAdvertisement) {
  Ground({0, 0}, {40, 2}, level);
  // Both heroes are 10 away from the berry, so distance cannot decide who gets it.
  Move(red, {-10, 3});
  Move(blue, {10, 3});
  Object* eater = nullptr;
  GameController::eatZazErorObjectRedBlueEvent.Listen(
      level->Add<SortingGroup>(), [&](float, std::string, std::string, bool, Object* user) { eater = user; });
  for (Object* hero : {blue, red}) {
    // Sent between the two rounds, so the first berry goes to Blue without it and the second to
    // Red because of it.
    if (hero == red) Send(red, "HitZazErorAds");
    Put("red-blue-growth-berry", {0, 1});
    RunSeconds(4);
    EXPECT_EQ(eater, hero);
  }
}
