/*
 * Drives keys, doors, switch-driven spawners, lifts, signs and hints through the game's own
 * signals, with one ball moved by hand and time stepped in code. Objects come from templates by
 * name, get their fields set, and then react to the ball's position or to a key name sent by
 * GameController::DoTrigger. Results are read back from the objects and from shared state such as
 * MainModel::gameInfo and RemoteConfig::runningEvent. Because start-up reads some fields, those
 * tests set them while the object or its parent is inactive and switch it on last.
 */
#include <set>

#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "objects/flow/doors/object_door.h"
#include "objects/flow/doors/object_door_key.h"
#include "objects/flow/doors/object_key.h"
#include "objects/flow/scenes/object_signs.h"
#include "objects/flow/switches/object_activation.h"
#include "objects/flow/switches/object_spawner.h"
#include "objects/level_objects.h"
#include "objects/movers/platforms/moving_platform.h"
#include "objects/movers/platforms/object_elevator_arrow.h"

class KeyedObjectsTest : public LevelObjectTest {
 protected:
  // The key name is set right after creation, before a step has run, so the pick-up later stores
  // this id in gameInfo->keys.
  Object* PutKey(float x, std::string id) {
    Object* key = Put("level-key", {x, 0});
    key->Get<ObjectKey>()->m_key = std::move(id);
    return key;
  }
  // The door is built under an inactive holder so that m_openFirst and the other fields are in
  // place when the holder goes active and the door starts. A door that starts closed gets the
  // camera that shows its opening; one that starts open goes without.
  ObjectDoor* PutDoor(bool open = false) {
    auto door = Load<Template>("slide-door");
    Object* made = NewObject("holder", level);
    made->SetActive(false);
    auto* part = Instantiate(door.Shared(), made)->Get<ObjectDoor>();
    part->m_key = "door";
    part->m_openFirst = open;
    part->m_activeCamera = !open;
    made->SetActive(true);
    return part;
  }
  static void Fire(std::string key, bool state = true) { GameController::DoTrigger(key, state, nullptr); }
};

TEST_F(KeyedObjectsTest, AKeyTrailsTheBallAndOpensItsLock) {
  // Ref turns false once its object is destroyed, which is how the test later sees that the used
  // key has gone.
  Ref<Object> first = PutKey(0, "a"), second = PutKey(2, "b");
  Object* lock = Put("key-lock", {20, 0});
  lock->Get<ObjectDoorKey>()->m_key = "a";
  // One half of the lock stands for the barrier: its collider stays on until the key has done its
  // work.
  auto* half = lock->Find("window/top")->Get<BoxCollider>();
  PutBall({-10, 0});
  MoveBall({20, 0});
  MoveBall({0, 0});
  MoveBall({20, 0});
  MoveBall({10, 0});
  EXPECT_TRUE(first) << "its pick-up is still being shown, so the lock doesn't know of it";
  MoveBall({2, 0});
  RunSeconds(4);
  // The keys queue behind the ball one unit apart: with the ball at 2, the first rests at 1 and
  // the second at 0.
  EXPECT_NEAR(first->Position().x, 1, 0.1f);
  EXPECT_NEAR(second->Position().x, 0, 0.1f);
  EXPECT_EQ(MainModel::gameInfo->keys.size(), 2u);

  // A kinematic body isn't moved by forces or contacts, so the ball stays at 19.2, just short of
  // the lock at 20.
  ball->Get<Body>()->SetType(BodyType::Kinematic);
  MoveBall({19.2f, 0});
  RunSeconds(0.3f);
  // The id leaves the list as soon as the lock takes the key, while the barrier is still solid.
  // The key object and the collider go about a second later, so the two moments are checked apart.
  EXPECT_EQ(MainModel::gameInfo->keys, std::vector<std::string>{"b"});
  EXPECT_EQ(second->Get<ObjectKey>()->index, 1) << "it moves up";
  EXPECT_TRUE(half->SwitchedOn());
  RunSeconds(1);
  EXPECT_FALSE(first);
  EXPECT_FALSE(half->SwitchedOn());
}

TEST_F(KeyedObjectsTest, ATreasureKeyCountsForTheLevel) {
  // Compared with the earlier count, so the test doesn't depend on the level starting with none.
  int before = MainModel::gameInfo->treasureKeys;
  Put("treasure-key-pickup", {0, 0});
  PutBall({0, 0});
  Steps(3);
  EXPECT_EQ(MainModel::gameInfo->treasureKeys, before + 1);
}

TEST_F(KeyedObjectsTest, ADoorTurnsWithEverySignalAndIsShownOnce) {
  RaiseLog log;
  log.Watch(GameController::activeInputEvent, "input");
  auto* door = PutDoor();
  auto height = [&] { return door->m_door->LocalPosition().y; };
  Steps(1);
  // The signal's state doesn't pick open or closed: this false opens the closed door, and the true
  // sent below closes it again.
  Fire("door", false);
  RunSeconds(0.5f);
  EXPECT_GT(height(), 1);
  Fire("door");
  RunSeconds(1.2f);
  EXPECT_EQ(height(), 0) << "it turned round on its way";
  EXPECT_TRUE(door->m_collider->SwitchedOn());
  // One pair for two signals: input was taken and given back once, although the door turned round
  // halfway.
  EXPECT_EQ(log.Take(), "input 0\ninput 1\n");
  EXPECT_FALSE(door->m_virtualCamera->Active());

  // Two signals in the same frame cancel out, so the door ends at 0. The single one after them
  // lifts it to 4, this time without touching the input.
  for (int i = 0; i < 2; ++i) Fire("door");  // in one frame
  RunSeconds(1.2f);
  EXPECT_EQ(height(), 0);
  Fire("door");
  RunSeconds(1.2f);
  EXPECT_EQ(height(), 4);
  EXPECT_FALSE(door->m_collider->SwitchedOn());
  EXPECT_EQ(log.Take(), "");

  auto* open = PutDoor(true);
  EXPECT_EQ(open->m_door->LocalPosition().y, 4);
}

TEST_F(KeyedObjectsTest, ADoorThatGoesWhileItIsShownGivesTheInputBack) {
  RaiseLog log;
  log.Watch(GameController::activeInputEvent, "input");
  auto* door = PutDoor();
  Steps(1);
  // The door is destroyed two steps after the signal, while it still holds the input. The log must
  // end with "input 1", or the player would stay without control.
  Fire("door");
  Steps(2);
  Destroy(door->object);
  Steps(2);
  EXPECT_EQ(log.Take(), "input 0\ninput 1\n");
}

TEST_F(KeyedObjectsTest, HiddenObjectsComeInOneAfterAnother) {
  Object* group = NewObject("group", level);
  group->SetActive(false);
  Object *a = Put("coin", {0, 0}), *b = Put("plank", {1, 0}), *key = PutKey(2, "");
  auto* activation = group->Add<ObjectActivation>();
  activation->m_key = "show";
  activation->m_activationType = ActivationType::Continuous;
  activation->m_delaySpawnTime = 0.5f;
  // The list order is the order of appearance. With a delay of 0.5 s, a comes at once, b at about
  // 0.5 s and the key at about 1 s, so the checks at 0.4, 0.8 and 1.4 s fall between those
  // moments.
  activation->m_objects = {a, b, key};
  group->SetActive(true);
  // A false signal must not start the sequence.
  Fire("show", false);
  Steps(2);
  EXPECT_FALSE(a->Active());
  Fire("show");
  RunSeconds(0.4f);
  EXPECT_TRUE(a->Active());
  EXPECT_EQ(a->LocalScale(), Vec2(1, 1));
  EXPECT_FALSE(b->Active());
  RunSeconds(0.4f);
  EXPECT_TRUE(b->Active());
  EXPECT_NEAR(b->Get<EdgeCollider>()->WorldBounds().half.x, 1.6f, 0.01f) << "it has its full form";
  RunSeconds(0.6f);
  EXPECT_GE(key->LocalScale().x, 1) << "it pulses at its own size";
}

TEST_F(KeyedObjectsTest, ASpawnerKeepsToItsNumberOfPlaces) {
  auto* keyed = Put("box-chute", {0, 0})->Get<ObjectSpawner>();
  keyed->m_key = "box";
  Steps(1);
  for (int i = 0; i < 5; ++i) Fire("box");
  // A reference to the spawner's own list, so the later size checks see boxes leave it. The assert
  // on three guards the access to boxes[0].
  auto& boxes = keyed->SpawnedObjectList();
  ASSERT_EQ(boxes.size(), 3u);
  GameController::MonsterDead(boxes[0]);
  // The dead box has freed a place, but a false signal doesn't fill it, so two remain.
  Fire("box", false);
  EXPECT_EQ(boxes.size(), 2u);
  RunSeconds(3);
  EXPECT_EQ(boxes.size(), 0u) << "they fell to the end";

  auto* timed = Put("box-chute", {90, 0})->Get<ObjectSpawner>();
  timed->m_spawnDuration = 0.5f;
  Fire("");
  // 0.8 s holds one period of 0.5 s but not two, hence one box.
  RunSeconds(0.8f);
  EXPECT_EQ(timed->SpawnedObjectList().size(), 1u);
}

TEST_F(KeyedObjectsTest, ALiftClimbsWhileItsButtonIsPressedAndSinksSlowly) {
  Object* lift = Put("button-lift", {0, 0});
  // The button sends the same key that the lift listens to, which ties the two together.
  lift->Get<ObjectElevatorArrow>()->m_press->SetKey("lift");
  lift->Get<ObjectElevatorArrow>()->m_key = "lift";
  const Object* arrow = lift->Find("arrow");
  Steps(2);
  EXPECT_NEAR(arrow->Rotation(), 90, 0.1f);
  PutBall({0, 0.9f});
  // The ball needs weight to press the button down and ride up on it.
  ball->Get<Body>()->SetGravityScale(3);
  RunSeconds(1);
  float top = lift->Position().y;
  EXPECT_GT(top, 1.5f);
  MoveBall({30, 30});
  EXPECT_NEAR(arrow->Rotation(), 270, 0.1f);
  RunSeconds(1);
  // Sinking covers about 0.5 in a second, while the climb made more than 1.5 in the same time.
  EXPECT_NEAR(top - lift->Position().y, 0.5f, 0.2f);
  RunSeconds(8);
  EXPECT_NEAR(lift->Position().y, 0, 0.15f);
  EXPECT_NEAR(arrow->Rotation(), 90, 0.1f) << "it points the way it will go";
}

TEST_F(KeyedObjectsTest, ASignShowsTheLevelsName) {
  progress->config.worlds[0].levels[3].levelPath = "w1-BONUS";
  const struct {
    PlayMode mode;
    int level;
    std::string shown;
  } cases[] = {{PlayMode::Normal, 0, "Tutorial"}, {PlayMode::Normal, 2, "Level 2"},  {PlayMode::Normal, 3, "Bonus"},
               {PlayMode::RedBlue, 4, "Level 5"}, {PlayMode::Ramadan, 0, "Level 1"}, {PlayMode::Bonus, 1, "Bonus"}};
  for (const auto& [mode, index, shown] : cases) {
    MainModel::InitGameInfo(index, 0, mode);
    Object* sign = Put("level-sign", {0, 0});
    Steps(1);
    EXPECT_EQ(sign->Find("text")->Get<WorldText>()->text, shown);
  }
  // In a daily challenge the sign removes itself, so the Ref must turn false.
  MainModel::InitGameInfo(0, 0, PlayMode::DailyChallenge);
  Ref<Object> sign = Put("level-sign", {0, 0});
  Steps(2);
  EXPECT_FALSE(sign);
}

TEST_F(KeyedObjectsTest, AHintShowsAMonsterDressedAsInTheLevel) {
  std::set<std::string> skins;
  for (const char* event : {"", "lanterns"}) {
    RemoteConfig::runningEvent = event;
    const Object* hint = Put("monster-hint", {0, 0});
    const Object* monster = Put("monster-square", {30, 0});
    Steps(1);
    const std::string skin = monster->Get<FigureView>()->skin;
    EXPECT_EQ(hint->Find("bubble/icon")->Get<FigureView>()->skin, skin);
    skins.insert(skin);
  }
  // Two different skins prove that the event really changes the look; otherwise the equality above
  // would hold even if both ignored it.
  EXPECT_EQ(skins.size(), 2u);
  // The value is static and would carry over into later tests.
  RemoteConfig::runningEvent.clear();
}

TEST_F(KeyedObjectsTest, AHintWaitsForItsTimeAndRemainsAreLeftOnlyInPlay) {
  Object* hint = Put("hint", {0, 0});
  // The checks at 0.8 s and 1.2 s lie on either side of this 1 s wait.
  hint->Get<ObjectHint>()->m_time = 1;
  const Object* bubble = hint->Find("bubble");
  PutBall({0, 0});
  RunSeconds(0.8f);
  EXPECT_FALSE(bubble->Active());
  RunSeconds(0.4f);
  EXPECT_TRUE(bubble->Active());
  MoveBall({20, 0});
  EXPECT_FALSE(bubble->Active());

  Object* room = NewObject("room", level);
  auto stamp = [&] { return Instantiate(Load<Template>("stamp").Shared(), room); };
  Object* broken = stamp();
  stamp();
  Steps(1);
  Destroy(broken);
  Steps(1);
  EXPECT_TRUE(room->Find("spike-shards"));
  // The second stamp is still in the room, so this runs the case of a stamp that goes together
  // with its parent.
  Destroy(room);
  Steps(2);
}
