// The platforms of the stick fight, and who rides on them.
#include "modes/stick/objects/shared_objects.h"
#include "modes/stick/objects/st_moving_platform.h"
#include "modes/stick/objects/st_platform_catcher.h"
#include "objects/level_objects.h"

// A fixture that places one moving platform and writes its travel down as text, so that a whole
// route can be compared in a single line.
class StickPlatformsTest : public LevelObjectTest {
 protected:
  // From (10, 0) on, one unit a second.
  STMovingPlatform* PutPlatform(const std::string& fields) {
    // The doubled braces are literal braces to fmt. The caller's fields are pasted in beside
    // "speed", so they must be bare key and value pairs without braces around them.
    return Make(fmt::format(R"({{"position": [10, 0], "components": [{{"class": "Body", "type": "Kinematic"}},
      {{"class": "STMovingPlatform", "speed": 10, {}}}]}})",
                            fields),
                level)
        ->Get<STMovingPlatform>();
  }
  // Where it is after each half second, from its first place.
  std::string Way(STMovingPlatform* platform, int halves) {
    std::string way;
    for (int i = 0; i < halves; ++i) {
      RunSeconds(0.5f);
      // The first place is taken as a fixed {10, 0}, not read from the platform, since that may
      // already have moved. The added 0.001 keeps a tiny negative rest from being printed as
      // "-0.0".
      Vec2 place = Vec2(platform->object->Position()) - Vec2{10, 0};
      way += fmt::format("{:.1f},{:.1f} ", place.x + 0.001f, place.y + 0.001f);
    }
    return way;
  }
};

TEST_F(StickPlatformsTest, BackAndForthBeginsAtTheFarEnd) {
  auto* platform = PutPlatform(R"("autoPlay": true, "localNodes": [[0, 0, 0], [5, 0, 0]], "waitTimes": [0, 1])");
  Steps(1);
  EXPECT_NEAR(platform->object->Position().x, 15, 0.001f);
  EXPECT_EQ(Way(platform, 5), "5.0,0.0 4.5,0.0 4.0,0.0 3.5,0.0 3.0,0.0 ");
  platform->StopMove();
  EXPECT_EQ(Way(platform, 1), "3.0,0.0 ");
  platform->ResumeMove();
  EXPECT_EQ(Way(platform, 1), "2.5,0.0 ");
}

// The square is four units round, so eight half seconds close it and the ninth is already on the
// next round. Each pass therefore ends at 0.5,0.0, and only a restart that really goes back to the
// first node gives the same text again.
TEST_F(StickPlatformsTest, RoundAndRoundStaysTheSameHoweverOftenItBeginsAnew) {
  auto* platform = PutPlatform(R"("platformType": "Loop", "localNodes": [[0, 0, 0], [1, 0, 0], [1, 1, 0], [0, 1, 0]])");
  EXPECT_EQ(Way(platform, 1), "0.0,0.0 ") << "waits to be told";
  for (int i = 0; i < 3; ++i) {
    platform->RestartMove();
    platform->MoveForward();
    EXPECT_EQ(Way(platform, 9), "0.5,0.0 1.0,0.0 1.0,0.5 1.0,1.0 0.5,1.0 0.0,1.0 0.0,0.5 0.0,0.0 0.5,0.0 ");
  }
}

TEST_F(StickPlatformsTest, ALiftFollowsItsKeyAndComesBackAtARevival) {
  Object* lift = Put("stick-keyed-lift", {0, 0});
  auto* keyed = lift->Get<STObjectElevatorPath>();
  keyed->m_key = "lift";
  RunSeconds(1);
  EXPECT_EQ(lift->Position().x, 0);
  // Each row goes on from where the last one ended, at 2.5 units a second: 2.5 after one second,
  // then held at 6 by the end of the path, back to 3.5, and on by 0.4 * 2.5 = 1 to 4.5.
  const struct {
    bool state;
    float seconds, x;
  } steps[] = {{true, 1, 2.5f}, {true, 3, 6}, {false, 1, 3.5f}, {true, 0.4f, 4.5f}};
  for (auto [state, seconds, x] : steps) {
    GameController::DoTrigger("lift", state, nullptr);
    RunSeconds(seconds);
    EXPECT_NEAR(lift->Position().x, x, 0.1f);
  }
  // The pass without a reset must come first, because the other one leaves the lift at 0, where
  // the two could no longer be told apart.
  for (bool canReset : {false, true}) {
    keyed->canReset = canReset;
    GameController::buffHeartEvent({});
    EXPECT_EQ(lift->Position().x == 0, canReset);
  }
  // The last state told was true, yet the lift has to rest at 0 until the key is told again:
  // coming back also forgets the key.
  RunSeconds(1);
  EXPECT_EQ(lift->Position().x, 0);
  GameController::DoTrigger("lift", true, nullptr);
  RunSeconds(1);
  EXPECT_NEAR(lift->Position().x, 2.5f, 0.1f) << "the key counts anew";
}

TEST_F(StickPlatformsTest, FighterAndMonsterRideInEveryDirection) {
  for (Vec2 way : {Vec2{5, 0}, {0, 5}, {0, -5}, {4, 3}}) {
    SCOPED_TRACE(way.x);
    SCOPED_TRACE(way.y);
    Object* lift = Put("stick-keyed-lift", {0, 0});
    Object* fighter = Put("stick-fighter", {-0.7f, 0.7f});
    Object* monster = Make(R"({"layer": "monster", "position": [0.8, 1.2], "components": [
      {"class": "Body", "constraints": "Rotation"}, {"class": "BoxCollider"}]})",
                           level);
    lift->Get<STObjectElevatorPath>()->m_key = "go";
    RunSeconds(0.5f);
    ASSERT_EQ(fighter->Parent(), lift);
    ASSERT_EQ(monster->Parent(), lift);
    // Riding means being a child of the lift. The local places are taken after both have settled,
    // so what differs at the end is how far they slid on it.
    Vec2 fighterAt = fighter->LocalPosition(), monsterAt = monster->LocalPosition();
    Tween move = MoveTo(lift, way, 2).Ease(Ease::Linear);
    for (int i = 0; i < 100; ++i) {
      Steps(1);
      ASSERT_EQ(fighter->Parent(), lift) << i;
      ASSERT_EQ(monster->Parent(), lift) << i;
    }
    EXPECT_LT(Distance(Vec2(fighter->LocalPosition()), fighterAt), 0.05f);
    EXPECT_LT(Distance(Vec2(monster->LocalPosition()), monsterAt), 0.05f);

    // The fighter leaves by its jump, while the monster is still a child when the lift goes. It
    // must be handed back to the level then, or it would go with its parent.
    InputController::jumpAction();
    Steps(3);
    EXPECT_EQ(fighter->Parent(), level);
    Destroy(lift);
    Steps(1);
    EXPECT_EQ(monster->Parent(), level);
    Destroy(fighter);
    Destroy(monster);
    Steps(1);
  }
}
