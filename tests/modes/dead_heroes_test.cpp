// A dead hero still rolls, slides or falls, maybe into the door. In every mode it comes back, and can win then.
#include "core/main_model.h"
#include "core/st_game_controller.h"
#include "objects/flow/doors/object_home.h"
#include "objects/movers/object_luma_bubble.h"
#include "support/level_play.h"

class DeadHero : public LevelPlay, public testing::WithParamInterface<std::string> {
 protected:
  // Plays without keys and with an end that doesn't come, so the whole time passes.
  void Wait(float seconds) {
    Play([] { return Keys{}; }, [] { return false; }, seconds);
  }
  // A stick fight takes damage through its own controller; the other modes lower the shared
  // health.
  void Kill() {
    auto blow = std::make_shared<DamageDealerInfo>();
    blow->damage = STGameConstant::PLAYER_MAX_HEALTH;
    if (MainModel::gameInfo->playMode == PlayMode::StickFight)
      STGameController::HitPlayer(blow);
    else
      GameController::UpdateHealth(-kFullHealth);
    Wait(0.1f);
  }
  // A door takes just the hero it is for, so with two heroes each goes to its own.
  static void GoToDoors() {
    for (auto* door : FindAll<GoalDoor>())
      for (Object* hero : FindAllTagged("Player"))
        if (door->IsFor(hero->Get<Collider>())) hero->SetPosition(door->finishPoint());
  }
};

TEST_P(DeadHero, ComesBackBeforeItCanWin) {
  Open(GetParam());
  bool finished = false;
  GameController::finishEvent.Listen(m_watch.Get(), [&](Vec2, Vec2) { finished = true; });
  Wait(2);
  GameController::SavePoint(Vec2(ball->Position()) + Vec2{0, 1});
  Kill();
  // Dead heroes lie in their doors for up to eight seconds and must not win. Once they are back,
  // the same move wins within 0.2 seconds.
  GoToDoors();
  Wait(8);
  EXPECT_FALSE(finished);
  GoToDoors();
  Wait(0.2f);
  EXPECT_TRUE(finished);
}

// Over a wall, or through a hole in the level's outline.
TEST_P(DeadHero, ComesBackFromOutsideTheLevel) {
  Open(GetParam());
  Wait(2);
  for (size_t number = 0; number < FindAllTagged("Player").size(); ++number) {
    // Looked up again at each use, because coming back may replace the object.
    auto hero = [number] { return FindAllTagged("Player")[number]; };
    const Vec2 start = hero()->Position();
    GameController::SavePoint(start + Vec2{0, 1});
    // Far to the left, far to the right, and high above.
    for (Vec2 place : {Vec2{-60, 20}, Vec2{400, 0}, Vec2{0, 300}}) {
      hero()->SetPosition(place);
      Wait(8);
      EXPECT_LT(Distance(hero()->Position(), start), 3) << number << " from " << place.x;
    }
  }
}

// Opens its own level and doesn't ask for the parameter, so it runs once.
TEST_F(DeadHero, IsGivenBackByABubbleThatLeftTheLevel) {
  Open("w1-1");
  Wait(2);
  const Vec2 start = ball->Position();
  GameController::SavePoint(start + Vec2{0, 1});
  ball->SetPosition(start + Vec2{0, 4});  // clear of the ground, where bubbles burst
  auto* bubble = Instantiate(Load<Template>("rising-bubble").Shared(), ball->Position())->Get<ObjectLumaBubble>();
  bubble->SetReady();
  Wait(1);
  ASSERT_TRUE(bubble->Holding());
  // Carries the held ball out of the level; it has to come back to its save point without the
  // bubble.
  bubble->object->SetPosition(Vec2{0, 100});
  Wait(8);
  EXPECT_LT(Distance(ball->Position(), start), 3);
}

INSTANTIATE_TEST_SUITE_P(Modes, DeadHero, testing::Values("w1-1", "stick-1", "red-blue-1"));
