// A dead hero still rolls, slides or falls, maybe into the door. In every mode it comes back, and can win then.
#include "core/main_model.h"
#include "core/st_game_controller.h"
#include "objects/flow/doors/object_home.h"
#include "support/level_play.h"

class DeadHero : public LevelPlay, public testing::WithParamInterface<std::string> {
 protected:
  void Wait(float seconds) {
    Play([] { return Keys{}; }, [] { return false; }, seconds);
  }
  void Kill() {
    auto blow = std::make_shared<DamageDealerInfo>();
    blow->damage = STGameConstant::PLAYER_MAX_HEALTH;
    if (MainModel::gameInfo->playMode == PlayMode::StickFight)
      STGameController::HitPlayer(blow);
    else
      GameController::UpdateHealth(-kFullHealth);
    Wait(0.1f);
  }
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
  GoToDoors();
  Wait(8);
  EXPECT_FALSE(finished);
  GoToDoors();
  Wait(0.2f);
  EXPECT_TRUE(finished);
}

INSTANTIATE_TEST_SUITE_P(Modes, DeadHero, testing::Values("w1-1", "stick-1", "red-blue-1"));
