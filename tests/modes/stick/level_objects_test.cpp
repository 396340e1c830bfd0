// What the stick fighter collects, strikes and steps on, by the templates of the game.
#include "objects/level_objects.h"
#include "core/main_model.h"
#include "modes/stick/objects/st_clouds_and_springs.h"
#include "modes/stick/objects/st_cracking_box.h"
#include "modes/stick/objects/st_object_ball_zaz_eror.h"
#include "modes/stick/objects/st_object_switch.h"
#include "modes/stick/objects/st_triggers.h"
#include "modes/stick/objects/stick_pickups.h"
#include "objects/pickups/object_single_pickups.h"

struct StickLevelObjectsTest : LevelObjectTest {
  StickLevelObjectsTest() {
    MainModel::InitGameInfo(0, 0, PlayMode::StickFight);
    STGameController::Init();
    Ground({0, 0}, {80, 2}, level);
    // The three steps let the fighter settle before a test begins.
    fighter = Put("stick-fighter", {0, 0.05f})->Get<STPlayerController>();
    Steps(3);
  }

  // The template with other values for its component.
  template <class T>
  T* PutWith(const char* address, Vec2 position, std::string_view fields) {
    // The fields go into the JSON as they are, so they must be valid members without outer braces
    // and must not be empty, or a comma is left dangling. Doubled braces are fmt's way to write
    // one: the key test gives {"template": "stick-key", "components": [{"class": ..., "m_key":
    // "gate"}]}.
    Object* made = Make(fmt::format(R"({{"template": "{}", "components": [{{"class": "{}", {}}}]}})", address,
                                    ClassOf<T>().name, fields),
                        level);
    made->SetPosition(position);
    return made->Get<T>();
  }
  // A monster that dies of one strong blow.
  STObjectMonster* PutMonster(Vec2 position) {
    Object* made = Make(R"({
      "layer": "monster",
      "components": [{"class": "Body", "mass": 50}, {"class": "BoxCollider"}, {"class": "STObjectMonster", "healthProgress": "bar/front"}],
      "children": [{"template": "monster-health-bar"}]
    })",
                        level);
    made->SetPosition(position);
    return made->Get<STObjectMonster>();
  }
  // Clears the old velocity, so that a fall or a spring's throw doesn't carry over to the new
  // place. The three steps let whatever he touches there react before the caller checks it.
  void Place(Vec2 at) {
    fighter->object->SetPosition(at);
    fighter->m_physicBody->SetVelocity({});
    Steps(3);
  }
  // The blow goes straight to the target's object and names the fighter as its source, so he
  // needn't stand near: levers at 10 and 20 are struck from 0.
  void Hit(const Component* target, int damage = 10) { Strike(target->object, MakeBlow(damage, fighter->object)); }
  // Looks at the level's direct children only; what hangs deeper in the tree isn't counted.
  int Count(std::string_view name) const {
    return static_cast<int>(std::ranges::count(level->Children(), name, &Object::name));
  }

  STPlayerController* fighter;
  RaiseLog log;
};

// --- Pickups ---

TEST_F(StickLevelObjectsTest, ABladeBreaksACrateAndItsPotionsHeal) {
  auto* crate = Put("stick-crate", {6, 0.65f})->Get<STCrackingBox>();
  using Type = CrackingChestRewardType;
  // The second number is how many are dropped: 3 coins, 1 heart and 2 potions are found below, and
  // the entry with 0 adds no fourth coin.
  crate->m_rewards = {
      {Type::Coin, 3, 100}, {Type::Heart, 1, 100}, {Type::HealPotionMini, 2, 100}, {Type::Coin, 0, 100}};
  Steps(1);
  Hit(crate);
  RunSeconds(0.3f);
  EXPECT_FALSE(crate->IsDead());
  Hit(crate);
  Hit(crate);
  // The fighter stands at 0 and the crate at 6, so away from him is to the right, which is
  // rotation 0.
  EXPECT_EQ(level->Find("crate-debris")->Rotation(), 0) << "away from the fighter";
  RunSeconds(0.1f);
  EXPECT_EQ(FindAll<ObjectSingleCoinPhysics>().size(), 3u);
  EXPECT_EQ(FindAll<ObjectSingleHeartPhysics>().size(), 1u);
  ASSERT_EQ(FindAll<STObjectHealPotion>().size(), 2u);
  RunSeconds(1.5f);
  EXPECT_EQ(Count("stick-crate"), 0);

  // Keeps the real health aside while he stands on a potion with none.
  int full = std::exchange(STGameModel::m_hp, 0);
  Place(FindFirst<STObjectHealPotion>()->object->Position());
  EXPECT_EQ(STGameModel::m_hp, 0) << "the dead don't drink";
  STGameModel::m_hp = full;
  // He leaves in the same breath as his health returns; no step runs between, so no potion is
  // drunk before the damage below.
  Place({0, 0.05f});

  STGameController::UpdatePlayerHp(-30);
  auto potions = FindAll<STObjectHealPotion>();
  // The found pointers would dangle once a potion is drunk, whereas a Ref tests false when its
  // object is gone.
  for (auto& potion : std::vector<Ref<STObjectHealPotion>>(potions.begin(), potions.end()))  // one may go with another
    if (potion) Place(potion->object->Position());
  EXPECT_EQ(STGameModel::m_hp, 200) << "and no more";
  EXPECT_TRUE(FindAll<STObjectHealPotion>().empty());
}

TEST_F(StickLevelObjectsTest, AStarIsTakenOnceAndFliesFromTheSideTheFighterFaces) {
  int taken = 0, side = 0;
  GameController::updatePointEvent.Listen(fighter, [&](int, std::optional<Vec3>, int direction) {
    ++taken;
    side = direction;
  });
  // The mirrored scale turns him to the left, which the event must report as -1.
  fighter->object->SetLocalScale({-1, 1});
  Put("stick-star", {0, 0.8f});
  // A whole second leaves time for a wrong second taking, which the counter would show.
  RunSeconds(1);
  EXPECT_EQ(taken, 1);
  EXPECT_EQ(side, -1);
}

TEST_F(StickLevelObjectsTest, KeysFollowAndAllOfANameFlyToTheirLock) {
  log.Watch(GameController::triggerEvent, "key");
  auto* key = PutWith<STObjectKey>("stick-key", {0, 0.8f}, R"("m_key": "gate")");
  RunSeconds(2);
  EXPECT_EQ(key->index, 1);
  // The first key hangs one to the left of the fighter and two above him once it has caught up.
  EXPECT_LT(Distance(key->object->Position(), fighter->object->Position() + Vec3(-1, 2, 0)), 0.1f);
  EXPECT_EQ(MainModel::gameInfo->keys.size(), 1u);

  // This key lies at 20, out of the fighter's reach, so only its name can bring it to the lock.
  PutWith<STObjectKey>("stick-key", {20, 1}, R"("m_key": "gate")");
  Steps(1);
  GameController::keyActiveEvent("gate", {5, 1});
  RunSeconds(0.3f);
  // Nothing is raised while the keys are still on their way. Each then raises the trigger on its
  // own arrival, hence two equal lines by 0.6 seconds.
  EXPECT_EQ(log.Take(), "");
  RunSeconds(0.3f);
  EXPECT_EQ(log.Take(), "key gate 1 …\nkey gate 1 …\n");
  EXPECT_EQ(Count("stick-key"), 0);
  EXPECT_TRUE(MainModel::gameInfo->keys.empty());
}

TEST_F(StickLevelObjectsTest, ASpawnerSpraysAsOftenAsItMayAndEveryCoinCanBeTaken) {
  PutWith<STObjectCoinPhysicsSpawner>("stick-coin-spawner", {20, 1},
                                      R"("m_key": "rain", "m_maxDrop": 2, "m_autoCollect": false, "m_numberCoin": 3)");
  Steps(1);
  // A trigger with false sprays nothing, and the three full counts below show that it doesn't use
  // up one of the two drops.
  GameController::DoTrigger("rain", false, nullptr);
  EXPECT_EQ(Count("coin"), 0);
  // Three coins a spray and two sprays at most: 3, then 6, and the third trigger adds none.
  for (int coins : {3, 6, 6}) {
    GameController::DoTrigger("rain", true, nullptr);
    EXPECT_EQ(Count("coin"), coins);
  }
  RunSeconds(1);
  // Six rounds are enough for six coins. One stop may take several, so a later round may find none
  // left.
  for (int i = 0; i < 6; ++i)
    if (Object* coin = level->Find("coin")) Place(coin->Position());
  EXPECT_EQ(Count("coin"), 0);
  // Each coin taken adds 20 to the score, 120 in all.
  EXPECT_EQ(MainModel::leaderboardScore->coins, 6 * 20);
}

TEST_F(StickLevelObjectsTest, CoinsOfEachSprayRestBeforeTheyFly) {
  // The number of coins is left to the template; two sprays make the ten counted below, so it is
  // five each.
  PutWith<STObjectCoinPhysicsSpawner>("stick-coin-spawner", {20, 1}, R"("m_key": "rain", "m_maxDrop": 2)");
  Steps(1);
  GameController::DoTrigger("rain", true, nullptr);
  RunSeconds(1.5f);
  GameController::DoTrigger("rain", true, nullptr);
  RunSeconds(1.2f);
  // The sprays come at 0 and 1.5 seconds. At 2.7 all ten must still be there, and by 4.2 all must
  // be gone.
  EXPECT_EQ(Count("coin"), 10);
  RunSeconds(1.5f);
  EXPECT_EQ(Count("coin"), 0);
}

TEST_F(StickLevelObjectsTest, ABallRollsThroughTheFighterAndOverMonsters) {
  auto* monster = PutMonster({6, 0.6f});
  auto* ball = Put("rolling-ball", {-3, 0.8f})->Get<STObjectBallZazEror>();
  log.Watch(GameController::monsterDeadEvent, "dead");
  // Watched only to show that it stays silent: a shake would add a line to the log compared at the
  // end.
  log.Watch(GameController::shakeCameraEvent, "shake");
  RunSeconds(4);
  EXPECT_GT(ball->object->Position().x, 4);
  // The ball has come from -3 to beyond 4, past the fighter at 0, without pushing him.
  EXPECT_NEAR(fighter->object->Position().x, 0, 0.01f);
  EXPECT_TRUE(monster->IsDead());
  EXPECT_EQ(log.Take(), "dead …\n");
}

// --- Switches and triggers ---

TEST_F(StickLevelObjectsTest, LeversOfASyncKeyTurnTogetherAndTheOneStruckRaisesItsKeys) {
  // The first two keep the template's sync key and so belong together; the third gets its own and
  // must not turn with them.
  auto* first = PutWith<STObjectSwitch>("blade-lever", {10, 0}, R"("m_keys": ["a"])");
  auto* second = PutWith<STObjectSwitch>("blade-lever", {20, 0}, R"("m_keys": ["b"])");
  auto* other =
      PutWith<STObjectSwitch>("blade-lever", {30, 0}, R"("m_keys": ["c"], "m_syncKey": "2", "m_alwaysTrue": true)");
  // Brings the angle to between -180 and 180, so that 315 reads as -45.
  auto angle = [](const STObjectSwitch* lever) { return std::remainder(lever->m_switch->LocalRotation(), 360.0f); };
  log.Watch(GameController::triggerEvent, "key");
  Steps(1);

  Hit(first, 1000);
  RunSeconds(0.4f);
  // The second lever turns along, yet its key "b" is missing here: only the struck one raises.
  EXPECT_EQ(log.Take(), "key a 1 …\n");
  for (auto* lever : {first, second}) EXPECT_NEAR(angle(lever), -45, 0.1f);
  EXPECT_NEAR(angle(other), 45, 0.1f);

  // This blow starts both levers back towards 45 and raises 0. The blow on the first, 0.1 seconds
  // later, turns both round again and raises 1, so they end at -45.
  Hit(second);
  RunSeconds(0.1f);
  Hit(first);  // in the middle of their turn
  Hit(other);
  RunSeconds(0.1f);
  EXPECT_NEAR(angle(first), angle(second), 0.1f);
  RunSeconds(0.3f);
  EXPECT_EQ(log.Take(), "key b 0 …\nkey a 1 …\nkey c 1 …\n");
  for (auto* lever : {first, second, other}) EXPECT_NEAR(angle(lever), -45, 0.1f);

  // A plain lever would raise 0 on its second blow, as "b" did; m_alwaysTrue makes it 1 again. The
  // reset in the middle of the turn raises nothing.
  Hit(other);
  RunSeconds(0.1f);
  Send(other->object, "ResetState");
  RunSeconds(0.4f);
  EXPECT_NEAR(angle(other), 45, 0.1f);
  EXPECT_EQ(log.Take(), "key c 1 …\n");
}

TEST_F(StickLevelObjectsTest, AWaveStandsHiddenUntilItsKeyAndCallsTheNextOne) {
  auto *a = PutMonster({-6, 3}), *b = PutMonster({6, 3});
  Object* bush = NewObject("bush", level);
  auto* wave = Put("stick-wave", {});
  Destroy(wave);
  // Made inactive, so that its monsters can be filled in before it wakes. Activating it is what
  // hides them.
  Object* group = Make(R"({"active": false, "template": "stick-wave",
    "components": [{"class": "STObjectTriggerMonster", "m_key": "go", "m_nextWaveKey": "next"}]})",
                       level);
  group->Get<STObjectTriggerMonster>()->m_monsters = {a->object, b->object, bush};
  group->SetActive(true);
  log.Watch(GameController::triggerEvent, "key");
  EXPECT_FALSE(a->object->Active() || bush->Active());

  GameController::DoTrigger("go", true, nullptr);
  EXPECT_TRUE(bush->Active());
  // Only the two monsters come through portals; the bush is simply switched on.
  EXPECT_EQ(Count("monster-portal"), 2);
  RunSeconds(1.9f);
  EXPECT_NEAR(a->object->Position().y, 3, 0.01f) << "held while it grows";
  RunSeconds(1);
  EXPECT_LT(a->object->Position().y, 1);
  EXPECT_EQ(Count("monster-portal"), 0);
  // Drops what was logged so far, so that the next checks see only what the deaths raise.
  log.Take();
  Hit(a, 1000);
  EXPECT_EQ(log.Take(), "");
  // The next wave is called at the last monster's death, though the bush still stands: it doesn't
  // count as one to be beaten.
  Hit(b, 1000);
  EXPECT_EQ(log.Take(), "key next 1 …\n");
}

TEST_F(StickLevelObjectsTest, AShowcaseTakesTheInputOnceAndGivesItBackEvenWhenItEndsEarly) {
  log.Watch(GameController::activeInputEvent, "input");
  auto* shown =
      PutWith<STObjectTriggerVirtualCamera>("stick-showcase", {10, 0}, R"("m_blendTime": 1, "m_showTime": 1)");
  // Stands right where the fighter is, so only its key keeps it from starting.
  auto* keyed = PutWith<STObjectTriggerVirtualCamera>("stick-showcase", {0, 0}, R"("m_key": "look")");
  RunSeconds(0.1f);
  EXPECT_EQ(log.Take(), "") << "with a key it doesn't mind the fighter";
  Place({10, 0.05f});
  EXPECT_EQ(log.Take(), "input 0\n");
  EXPECT_TRUE(shown->m_virtualCamera->Active());
  // One second of blending and one of showing make two; the rest is margin.
  RunSeconds(2.1f);
  EXPECT_EQ(log.Take(), "input 1\n");
  EXPECT_FALSE(shown->m_virtualCamera->Active());
  // Leaves and comes back, to show that the showcase doesn't play a second time.
  Place({0, 0.05f});
  Place({10, 0.05f});
  EXPECT_EQ(log.Take(), "");

  GameController::DoTrigger("look", true, nullptr);
  // Destroyed while it holds the input. No step follows, so the input must be given back by the
  // destruction itself.
  Destroy(keyed->object);
  EXPECT_EQ(log.Take(), "input 0\ninput 1\n");
}

// --- Clouds, springs ---

TEST_F(StickLevelObjectsTest, ACloudGivesWayUnderWhatLiesOnItAndComesBack) {
  Object* cloud = Put("stick-cloud", {10, 4});
  auto* box = cloud->Get<BoxCollider>();
  RunSeconds(2.5f);
  EXPECT_TRUE(box->SwitchedOn()) << "nothing lies on it";
  Place({10, 4.5f});
  // The cloud must still carry him after 1.8 seconds and have dropped him by 3.3; two seconds
  // later it is solid again.
  RunSeconds(1.8f);
  EXPECT_GT(fighter->object->Position().y, 4);
  RunSeconds(1.5f);
  EXPECT_LT(fighter->object->Position().y, 1);
  EXPECT_FALSE(box->SwitchedOn());
  RunSeconds(2);
  EXPECT_TRUE(box->SwitchedOn());
  EXPECT_EQ(cloud->Get<FigureView>()->ClipOn(0), "idle");
}

TEST_F(StickLevelObjectsTest, ASpringThrowsAtItsSpeedAndAllRestUntilItIsLeft) {
  Put("stick-spring", {10, 0});
  Put("stick-spring", {20, 0});
  std::vector<bool> busy;
  STObjectSprings::m_triggerEvent.Listen(fighter, [&](bool now) { busy.push_back(now); });
  Place({10, 0.6f});
  // The speed is read after the three steps in Place, so the tolerance leaves room for what
  // gravity has taken.
  EXPECT_NEAR(fighter->m_physicBody->Velocity().y, 17.5f, 1);
  RunSeconds(0.3f);
  EXPECT_FALSE(busy.back());

  auto* monster = PutMonster({20, 1.2f});  // it doesn't know how to be thrown
  Steps(2);
  EXPECT_TRUE(busy.back());
  // The monster occupies the spring at 20, so the one at 10 must not throw either: his speed stays
  // below 1 instead of near 17.5.
  Place({10, 0.6f});
  EXPECT_LT(fighter->m_physicBody->Velocity().y, 1);
  Destroy(monster->object);
  Steps(2);
  EXPECT_FALSE(busy.back()) << "what is gone has left";
}
