// Barrels, bubbles and pipes: what takes the ball gives it back sound.
#include "core/main_model.h"
#include "objects/hazards/shooters/object_canon_ball.h"
#include "objects/level_objects.h"
#include "objects/movers/object_bubble_celeste.h"
#include "objects/movers/object_luma_bubble.h"
#include "objects/movers/object_teleport_pipe.h"
#include "play/hero/hero_view.h"

// While it is held, the ball is a kinematic child of its holder. The helpers build holders that
// are ready to take it and check that nothing of that state stays behind once it is out.
class BallHolderTest : public LevelObjectTest {
 protected:
  void Wall(Vec2 position, Vec2 size = {1, 8}) {
    Object* wall = Make(R"({"layer": "ground", "components": [{"class": "BoxCollider"}]})", level);
    wall->SetPosition(position);
    wall->Get<BoxCollider>()->SetSize(size);
  }
  // The number is added to the health, so -1 takes a heart and -3 kills. Invulnerability is
  // cleared first, or a loss soon after another one would be ignored.
  void Hurt(int health) {
    MainModel::gameInfo->startImmortalTime = -100;
    GameController::UpdateHealth(health);
  }
  // Goes through what a holder may have changed: body type, parent, trigger flag, the mark of
  // being in a bubble, visibility and scale. One leftover is enough to spoil the ball for the rest
  // of the level.
  void ExpectFree(const char* when) {
    SCOPED_TRACE(when);
    EXPECT_EQ(ball->playerRigidbody->Type(), BodyType::Dynamic);
    EXPECT_EQ(ball->object->Parent(), level);
    EXPECT_FALSE(ball->Get<CircleCollider>()->IsTrigger());
    EXPECT_FALSE(ball->IsInLuma());
    EXPECT_TRUE(ball->Get<FigureView>()->visible);
    EXPECT_NEAR(ball->object->Scale().x, 1, 0.01f);
  }
  // The aim is an offset from the barrel, so {4, 0} shoots to the right and {0, 4} up, wherever
  // the barrel stands.
  Object* PutBarrel(const char* address, Vec2 position, Vec2 aim) {
    Object* barrel = Put(address, position);
    barrel->Get<ObjectCanonBall>()->m_target->SetLocalPosition(aim);
    Steps(6);
    return barrel;
  }
  ObjectBubbleCeleste* PutBubble(Vec2 position, float delay = 0.2f) {
    auto* bubble = Put("shooting-bubble", position)->Get<ObjectBubbleCeleste>();
    bubble->Init(8, {1, 0}, delay, nullptr);
    return bubble;
  }
  ObjectLumaBubble* PutRisingBubble(Vec2 position) {
    auto* bubble = Put("rising-bubble", position)->Get<ObjectLumaBubble>();
    bubble->SetReady();
    return bubble;
  }
};

TEST_F(BallHolderTest, ABarrelShootsStraightUntilTheBallMeetsAWall) {
  for (const char* address : {"barrel", "barrel-moving"}) {
    SCOPED_TRACE(address);
    Object* barrel = PutBarrel(address, {0, 0}, {4, 0});
    Wall({12, 0});
    PutBall({0, 0.2f});
    RunSeconds(1);
    EXPECT_NEAR(ball->object->Position().x, 1, 0.05f) << "waits at the mouth";
    // Moving the barrel by hand shows that the waiting ball follows it: its y must go from 0 to 1
    // along with it.
    barrel->SetPosition(Vec2{0, 1});
    Steps(2);
    EXPECT_NEAR(ball->object->Position().y, 1, 0.05f) << "is carried along";
    InputController::jumpAction();
    RunSeconds(0.6f);
    EXPECT_NEAR(ball->object->Position().y, 1, 0.05f);
    EXPECT_GT(ball->object->Position().x, 3);
    RunSeconds(1.5f);
    // The wall at 12 is 1 wide, so its near face is at 11.5. The ball's centre has to stop short
    // of that by about its radius.
    EXPECT_LT(ball->object->Position().x, 11.1f);
    ExpectFree("after the flight");
    Destroy(barrel);
    Destroy(ball->object);
    Steps(2);
  }
}

// The second barrel stands in the line of fire and aims up, so a ball that it has caught waits at
// its mouth, 1 above it.
TEST_F(BallHolderTest, TheNextHolderEndsTheFlight) {
  PutBarrel("barrel", {0, 0}, {4, 0});
  Object* next = PutBarrel("barrel", {6, 0}, {0, 4});
  PutBall({0, 0.2f});
  RunSeconds(1);
  // A sideways press fires the barrel too, and the ball still flies where the barrel aims, not to
  // the left.
  InputController::leftAction();
  RunSeconds(2);
  EXPECT_TRUE(next->Get<ObjectCanonBall>()->Holding());
  EXPECT_NEAR(ball->object->Position().y, 1, 0.05f);
  // Hiding the holder must free the ball at once, since no step runs before the check.
  next->SetActive(false);
  ExpectFree("its holder is hidden");
}

TEST_F(BallHolderTest, AHurtBallFallsOutOfABarrelAndADeadOneStaysHidden) {
  Object* barrel = PutBarrel("barrel", {0, 0}, {4, 0});
  PutBall({0, 0.2f});
  RunSeconds(0.3f);
  Hurt(-1);
  // The barrel lets go inside the health update itself; no step has passed yet.
  EXPECT_FALSE(barrel->Get<ObjectCanonBall>()->Holding());
  RunSeconds(1);
  ExpectFree("hurt");
  auto* bubble = PutBubble({5, 0});
  MoveBall({5, 0});
  ASSERT_TRUE(bubble->Holding());
  // Two hearts are left after the first hit, so this kills. The bubble gives the ball back to the
  // level but must not make it visible again.
  Hurt(-3);
  EXPECT_FALSE(bubble->Holding());
  EXPECT_FALSE(ball->Get<FigureView>()->visible);
  EXPECT_EQ(ball->object->Parent(), level);
}

TEST_F(BallHolderTest, ADeadBallIsPassedOverAndRollsOnAfterItsRevival) {
  auto* barrel = PutBarrel("barrel", {0, 0}, {4, 0})->Get<ObjectCanonBall>();
  auto* pipe = Put("pipe", {0, 20})->Get<ObjectTeleportPipe>();
  PutBall({-20, 0});
  Steps(2);
  // The holders are 20 apart, so at each place the ball can touch just one of them. The pipe's
  // entrance is 0.6 left of its middle, hence the -0.6.
  const std::pair<BallHolder*, Vec2> holders[] = {
      {barrel, {0, 0.2f}}, {pipe, {-0.6f, 20}}, {PutBubble({0, 40}), {0, 40}}, {PutRisingBubble({0, 60}), {0, 60}}};
  Hurt(-3);
  for (auto [holder, place] : holders) {
    MoveBall(place);
    EXPECT_FALSE(holder->Holding()) << "at " << place.y;
  }
  // Away from all four holders, so that none of them takes the ball the moment it lives again.
  MoveBall({0, 100});
  MainModel::gameInfo->health = 3;
  GameController::DoRevival();
  // An action counts for one step, so holding a key down means sending it anew each time.
  for (int i = 0; i < 20; ++i) {
    InputController::rightAction();
    Steps(1);
  }
  EXPECT_GT(ball->playerRigidbody->Velocity().x, 1);
}

TEST_F(BallHolderTest, ABarrelThatClosedOnAHurtBallOpensWithTheNextRevival) {
  auto* barrel = PutBarrel("barrel", {0, 0}, {4, 0})->Get<ObjectCanonBall>();
  PutBall({0, 0.2f});
  RunSeconds(0.3f);
  Hurt(-1);
  // A barrel notices the ball when it enters, so the ball has to leave before it can come in
  // again.
  auto comesBack = [&] {
    MoveBall({-20, 0});
    MoveBall({0, 0.2f});
    return barrel->Holding();
  };
  // Having dropped a hurt ball, the barrel refuses it until a revival is announced.
  EXPECT_FALSE(comesBack());
  GameController::DoRevival();
  EXPECT_TRUE(comesBack());
}

TEST_F(BallHolderTest, AShootingBubbleFliesToTheWallAndTheNextOneComes) {
  Wall({8, 0});
  Object* launcher = Put("bubble-launcher", {0, 0});
  Steps(3);
  PutBall({0.3f, 0});
  RunSeconds(1.2f);
  EXPECT_TRUE(ball->IsInLuma());
  // The ball came in at 0.3 and has been drawn to the middle of the bubble, which hasn't set off
  // yet.
  EXPECT_NEAR(ball->object->Position().x, 0, 0.05f) << "before the flight";
  RunSeconds(2);
  ExpectFree("burst");
  EXPECT_GT(ball->object->Position().x, 5);
  // The wall's near face is at 7.5, so the ball is set free in front of it and not inside it.
  EXPECT_LT(ball->object->Position().x, 7.5f);
  RunSeconds(launcher->Get<ObjectBubbleCelesteSpawner>()->m_duration);
  // The first bubble has burst, so the one found here is its successor; two would mean that the
  // launcher doesn't wait its turn.
  EXPECT_EQ(FindAll<ObjectBubbleCeleste>().size(), 1u);
}

TEST_F(BallHolderTest, ARisingBubbleIsSteeredAndBurstsOnWhatItTouches) {
  Wall({0, 12}, {20, 1});
  auto* bubble = PutRisingBubble({0, 0});
  PutBall({0, 0.3f});
  // Sends the action before every step for the given time, as a held key would.
  auto hold = [this](const Event<>& action, float seconds) {
    for (int i = 0; i < seconds / kPhysicsStep; ++i) {
      action();
      Steps(1);
    }
  };
  hold(InputController::rightAction, 1);
  EXPECT_GT(bubble->object->Position().x, 1);
  // The ball is a child of the bubble, so its local position is the lean, apart from the bubble's
  // own movement.
  EXPECT_GT(ball->object->LocalPosition().x, 0.05f) << "leans to that side";
  // Steering ends here, so that the height gained next comes from the jump key alone.
  InputController::releaseMove();
  float height = bubble->object->Position().y;
  hold(InputController::jumpAction, 1);
  EXPECT_NEAR(bubble->object->Position().y - height, 4, 0.4f) << "rises twice as fast";
  // Time enough to reach the wall overhead, whose underside is at 11.5.
  RunSeconds(4);
  ExpectFree("burst");
}

TEST_F(BallHolderTest, BubblesShareOutTheirCoinsAndGetPlacesBack) {
  auto* vent = Put("bubble-vent", {0, 0})->Get<ObjectLumaSpawner>();
  vent->m_coinItem = {LumaItemType::Coin, 1, 2};
  // Keeps the vent from adding bubbles of its own during the test, so the last one found is the
  // one just asked for.
  vent->m_spawnDuration = 100;
  auto spawn = [&] {
    vent->SpawnLuma();
    auto* bubble = FindAll<ObjectLumaBubble>().back();
    RunSeconds(1.2f);
    return bubble;
  };
  auto* full = spawn();
  EXPECT_EQ(full->MyItemType(), LumaItemType::Coin);
  EXPECT_EQ(spawn()->MyItemType(), LumaItemType::None) << "one at a time";
  // Bursting with its coin not taken, the bubble frees its place for another coin.
  full->Explode();
  RunSeconds(1.2f);
  auto* next = spawn();
  EXPECT_EQ(next->MyItemType(), LumaItemType::Coin) << "its place is free again";
  for (int taken = 0; taken < 2; ++taken) {
    ++vent->TakenCoin();
    // In the first round taken is 0 and the && stops before spawn, so a bubble is asked for only
    // after the second coin has been counted.
    EXPECT_FALSE(taken && spawn()->MyItemType() == LumaItemType::Coin);
  }
}

TEST_F(BallHolderTest, TheMagnetTakesCoinsOutOfBubbles) {
  auto* bubble = PutRisingBubble({0, 0});
  bubble->AddItem(LumaItemType::Coin);
  Object* coin = FindTagged("coin");
  PutBall({2.5f, 0});
  Steps(1);
  ball->Get<HeroView>()->m_magnet->SetActive(true);
  Steps(2);
  // The magnet has to move the coin from the bubble to the level; as a child it would go on rising
  // with the bubble.
  EXPECT_EQ(coin->Parent(), level);
  RunSeconds(0.5f);
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 1);
}

TEST_F(BallHolderTest, APipeCarriesTheBallBothWaysUnhurt) {
  Put("pipe", {0, 0});
  PutBall({-1.2f, 0});
  for (float exit : {8.6f, -0.6f}) {
    Hurt(-1);  // it still blinks
    int health = MainModel::gameInfo->health;
    // Starts at the mouth opposite the exit: 8 - 8.6 is -0.6, and 8 - -0.6 is 8.6.
    ball->object->SetPosition(Vec2{8 - exit, 0});
    RunSeconds(0.7f);
    EXPECT_FALSE(ball->Get<FigureView>()->visible);
    // Called directly because Hurt would clear the invulnerability first. A ball inside the pipe
    // must lose nothing.
    GameController::UpdateHealth(-1);
    EXPECT_EQ(MainModel::gameInfo->health, health);
    RunSeconds(1.4f);
    ExpectFree("at the far gate");
    EXPECT_NEAR(ball->object->Position().x, exit, 0.05f);
    // Takes the ball off the far gate, which could otherwise send it straight back.
    MoveBall({4, 5});
  }
}

TEST_F(BallHolderTest, AFlightGoesOnWhateverPushesOrStopsTheBall) {
  PutBarrel("barrel", {0, 0}, {0, 4});
  Put("spring", {0, 4});
  Wall({0, 10}, {8, 1});
  PutBall({0, 0.2f});
  RunSeconds(1);
  InputController::jumpAction();
  RunSeconds(4);
  // The spring at y 4 lies across the path, so a height above 8 means the flight went on past it
  // to the wall at 10.
  EXPECT_GT(ball->object->Position().y, 8);
  ExpectFree("past the spring");
  Destroy(FindAll<ObjectCanonBall>().front()->object);

  PutBarrel("barrel", {20, 0}, {4, 0});
  Wall({30, 0});
  MoveBall({20, 0.2f});
  RunSeconds(1);
  InputController::jumpAction();
  RunSeconds(1);
  // Switching the input off and on stops a rolling ball, but one shot from a barrel must still
  // reach the wall at 30.
  GameController::ActiveInput(false);  // an ad has ended
  GameController::ActiveInput(true);
  RunSeconds(2);
  EXPECT_GT(ball->object->Position().x, 28);
  ExpectFree("after the ad");
}

TEST_F(BallHolderTest, TheEndOfTheBigFormDoesNotTakeTheBallOutOfItsHolder) {
  auto* barrel = PutBarrel("barrel", {0, 0}, {4, 0})->Get<ObjectCanonBall>();
  PutBall({-20, 0});
  Steps(2);
  // The big form is taken outside the barrel and runs out during the 3 seconds inside it. Its end
  // must leave the body kinematic, or the barrel would lose the ball it still holds.
  GameController::EatZazErorObject(1, "", "", false);
  MoveBall({0, 0.2f});
  ASSERT_TRUE(barrel->Holding());
  RunSeconds(3);
  EXPECT_FALSE(ball->Get<HeroView>()->ZazEror());
  EXPECT_EQ(ball->playerRigidbody->Type(), BodyType::Kinematic);
}
