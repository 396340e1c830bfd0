// Who comes back at a checkpoint may look around first: nothing comes by, and the ball doesn't roll into a danger.
#include "enemies/object_base.h"
#include "objects/flow/doors/object_save_point.h"
#include "support/level_play.h"

// Runs once for each level of the ball game, with the level's short name as its parameter.
class CheckpointPlaces : public LevelPlay, public testing::WithParamInterface<std::string> {
 protected:
  static std::vector<Vec2> Places() {
    std::vector<Vec2> places;
    // The flag's own place is at its foot, so the ball's centre is one radius above it.
    for (auto* flag : FindAll<Checkpoint>()) places.push_back(Vec2(flag->object->Position()) + Vec2{0, kRadius});
    return places;
  }
  static bool Visited(Vec2 place) {
    return std::ranges::any_of(FindAll<ObjectBase>(), [place](auto* enemy) {
      // Two radii are 1.1 units, about where two balls of this size would touch. Dead enemies
      // don't count.
      return !enemy->IsDead() && Distance(enemy->object->Position(), place) < 2 * kRadius;
    });
  }
  // Speed and spin are cleared, so that the ball doesn't roll on from the last place and every
  // flag starts with the same health.
  void ComeBackAt(Vec2 place) {
    ball->SetPosition(place);
    ball->Get<Body>()->SetVelocity({});
    ball->Get<Body>()->SetAngularVelocity(0);
    MainModel::gameInfo->health = 3;
  }

  static constexpr float kRadius = 0.55f;
};

TEST_P(CheckpointPlaces, AreSafe) {
  constexpr float kLook = 15;
  Open(GetParam());
  bool hurt = false;
  GameController::ballHurtEvent.Listen(m_watch.Get(), [&hurt](bool) { hurt = true; });
  const auto places = Places();
  for (Vec2 place : places) {
    ComeBackAt(place);
    // All places are watched for enemies the whole time, not only the one where the ball is. Play
    // gives true once this comes true, so false means 15 quiet seconds.
    auto danger = [&] { return hurt || std::ranges::any_of(places, Visited); };
    ASSERT_FALSE(Play([] { return Keys{}; }, danger, kLook)) << "at " << place.x << ", " << place.y;
  }
}

// The stick-fight levels have no ball. The others lose the "level-" in front, as Open takes names
// like "w3-4_bossTurtle".
static std::vector<std::string> LevelsOfTheBall() {
  auto levels = LevelsPlannedIn(ASSETS "/levels");
  std::erase_if(levels, [](auto& level) { return level.starts_with("level-stick"); });
  for (auto& level : levels) level.erase(0, std::string_view("level-").size());
  return levels;
}
INSTANTIATE_TEST_SUITE_P(AllLevels, CheckpointPlaces, testing::ValuesIn(LevelsOfTheBall()));

class CheckpointJump : public LevelPlay {};

TEST_F(CheckpointJump, NobodyJumpsOverAFlag) {
  constexpr float kFlag = 9.5f, kTakeOff = 3.9f;  // it is at its highest there
  Open("w3-4_bossTurtle");
  ball->SetPosition({kFlag - 8, 0});
  // The ball starts at 1.5, holds right, and jumps from 5.6 on to pass the flag at 9.5 in the air.
  // The flag has to be taken all the same.
  auto player = [this] { return Keys{1, ball->Position().x > kFlag - kTakeOff}; };
  ASSERT_TRUE(Play(
      player, [this] { return ball->Position().x > kFlag + 1.5f; }, 5));
  ASSERT_TRUE(MainModel::gameInfo->savePoint);
  EXPECT_EQ(MainModel::gameInfo->savePoint->x, kFlag);
}

TEST_F(CheckpointJump, NobodyJumpsOverAFlagFromItsPlank) {
  Open("ramadan-4");
  const Vec2 flag = FindObject("perched-checkpoint")->Find("checkpoint")->Position();
  ball->SetPosition(flag + Vec2{-1.3f, 0.6f});
  // An end that never comes makes Play last its full time, here to let the ball settle on the
  // plank.
  Play([] { return Keys{}; }, [] { return false; }, 0.5f);
  Play([] { return Keys{0, true}; }, [] { return false; }, 0.1f);  // so it is at its highest above the flag
  ASSERT_TRUE(Play([] { return Keys{1, true}; }, [&] { return ball->Position().x > flag.x + 1; }, 2));
  EXPECT_TRUE(MainModel::gameInfo->savePoint);
}

TEST_F(CheckpointJump, WhoComesBackBeforeThePitOfBumpersOnlyHasToRollOn) {
  constexpr float kBeyond = 133;
  Open("ramadan-4");
  ball->SetPosition(FindObject("perched-checkpoint")->Find("checkpoint")->Position() + Vec3{0, 1, 0});
  Play([] { return Keys{}; }, [] { return false; }, 1);
  // Only the key to the right is held, with no jump. The ball can be gone if it dies on the way,
  // so it is checked before its place is read.
  EXPECT_TRUE(Play([] { return Keys{1}; }, [&] { return ball && ball->Position().x > kBeyond; }, 10));
}
