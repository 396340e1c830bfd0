// The fighter's blows, those that it takes, and the camera that follows it.
#include "core/main_model.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/fighter/continuous_impulse.h"
#include "modes/stick/stick_fighter.h"
#include "play/level/level_edge.h"

class FightTest : public StickFighterTest {
 protected:
  STObjectInteractive* Target(std::string_view className, Vec2 position) {
    Object* made = Make(fmt::format(R"({{"components": [{{"class": "BoxCollider"}}, {{"class": "{}"}}]}})", className));
    made->SetPosition(position);
    return made->Get<STObjectInteractive>();
  }
  // The next blow is as lucky as that.
  static void Roll(bool critical) {
    // Tries seeds until the first number drawn decides as wanted: up to 5 out of 100 is critical.
    unsigned seed = 0;
    do {
      Random::Seed(++seed);
    } while ((Random::Between(0, 100) <= 5) != critical);
    // The trial used up that number, so the seed is set again; any other draw before the blow
    // would spoil the roll.
    Random::Seed(seed);
  }
  // Calls the hit directly instead of swinging, so that no step of the game comes between Roll and
  // the blow.
  void StrikeNow(bool critical) {
    Roll(critical);
    fighter->OnWeaponHit();
    Steps(1);
  }
  // The attacker is an empty object that lends its place: from x = -1 it pushes the fighter to the
  // right.
  void TakeBlow(int damage, Vec2 from) {
    Object* attacker = NewObject("attacker", level);
    attacker->SetPosition(from);
    STGameController::HitPlayer(MakeBlow(damage, attacker));
  }
  // Frames until the clock runs again.
  int Frozen() {
    // Steps count even while the clock's scale is 0; the limit of 100 keeps a clock that never
    // runs again from hanging the test.
    int frames = 0;
    for (; Time::Scale() == 0 && frames < 100; ++frames) Steps(1);
    return frames;
  }
};

TEST_F(FightTest, ASwingCutsAllInItsReachOnce) {
  auto* near = Target("STObjectMonster", {1.7f, 1});
  auto* box = Target("STObjectInteractive", {1.8f, 0.6f});
  auto* behind = Target("STObjectMonster", {-1.5f, 1});
  Roll(false);
  InputController::fightAction();
  Steps(2);
  EXPECT_EQ(State(), "Fight-1");
  Hold(InputController::rightAction, 0.1f);
  EXPECT_NEAR(Speed().x, 2, 0.3f) << "it hardly runs meanwhile";
  InputController::releaseMove();
  RunSeconds(0.4f);
  // Steps of the swing come between Roll and the hit, so either luck is accepted: 10 or 40. Two
  // hits would show as 20, 50 or 80.
  float lost = 100 - near->currentHP();
  EXPECT_TRUE(lost == 10 || lost == 40) << lost;
  EXPECT_EQ(box->currentHP(), near->currentHP());
  EXPECT_EQ(behind->currentHP(), 100);
  EXPECT_FALSE(fighter->m_fighting());
  EXPECT_EQ(State(), "Idle");
}

TEST_F(FightTest, OnlyACriticalBlowToAMonsterHoldsTheTime) {
  struct Row {
    const char* target;
    bool critical;
    float left;
    bool freezes;
  };
  for (auto [className, critical, left, freezes] : {Row{"STObjectMonster", true, 60, true},
                                                    {"STObjectMonster", false, 90, false},
                                                    {"STObjectInteractive", true, 60, false}}) {
    auto* target = Target(className, {1, 1});
    StrikeNow(critical);
    EXPECT_EQ(target->currentHP(), left);
    EXPECT_NEAR(Frozen(), freezes ? 16 : 0, 1) << className << critical;
    fighter->OnWeaponRepeat();
    Steps(2);
    // The next row's target stands at the same place, and a leftover one would be struck with it.
    Destroy(target->object);
  }
}

TEST_F(FightTest, TheHeldTimeIsNobodyElses) {
  Target("STObjectMonster", {1, 1});
  StrikeNow(true);
  TimeHold pause = TimeHold::Now();
  // Longer than the hit's own third of a second, so what still stops the clock is the pause.
  RunSeconds(0.5f);
  EXPECT_EQ(Time::Scale(), 0) << "the game is paused";
  pause.Release();
  EXPECT_EQ(Time::Scale(), 1);

  fighter->OnWeaponRepeat();
  Steps(2);
  StrikeNow(true);
  EXPECT_EQ(Time::Scale(), 0);
  // The hold must end with the fighter that took it, or the clock would stand still for whatever
  // comes next.
  Destroy(fighter->object);
  Steps(1);
  EXPECT_EQ(Time::Scale(), 1) << "the level has been left";
}

TEST_F(FightTest, WhatComesInItsFirstMomentLeavesItFree) {
  for (bool struck : {false, true}) {
    // Takes a new fighter, so that the blow or the swing reaches it before its first step.
    Destroy(fighter->object);
    fighter =
        Instantiate(Load<Template>("stick-fighter").Shared(), Vec3(0, 0.05f, 0), level)->Get<STPlayerController>();
    if (struck)
      TakeBlow(30, {-1, 0});
    else
      InputController::fightAction();
    RunSeconds(1);
    InputController::fightAction();
    Steps(2);
    EXPECT_EQ(State(), "Fight-1") << struck;
  }
}

TEST_F(FightTest, TheBladeBouncesOffAWall) {
  Ground({1.5f, 5}, {1, 5}, level)->tag = "wall";
  InputController::fightAction();
  // The recoil is short: faster than 5 to the left now, spent half a second later.
  RunSeconds(0.12f);
  EXPECT_LT(Speed().x, -5);
  RunSeconds(0.5f);
  EXPECT_NEAR(Speed().x, 0, 0.1f);
}

TEST_F(FightTest, ABlowPushesAwayAndBlinksForAWhile) {
  InputController::fightAction();
  TakeBlow(30, {-1, 0});
  Steps(1);
  EXPECT_EQ(State(), "Hurt-1");
  EXPECT_NEAR(Speed().x, 17.9f, 0.5f);
  TakeBlow(30, {-1, 0});
  // 200 - 30: the second blow falls into the immunity that the first one gave.
  EXPECT_EQ(STGameModel::m_hp, 170);

  float start = Time::Now();
  RunSeconds(1.4f);
  // Now is game time: of the 1.4 s run, fewer than 1.15 passed, so the clock stood for at least a
  // quarter.
  EXPECT_LT(Time::Now() - start, 1.15f) << "time stood still for a moment";
  EXPECT_TRUE(fighter->m_animator->GetBool("IsBlink"));
  EXPECT_EQ(State(), "Idle");
  InputController::fightAction();
  EXPECT_TRUE(fighter->m_fighting()) << "it can strike again";
  RunSeconds(0.6f);
  EXPECT_FALSE(STGameModel::immunity);
  EXPECT_FALSE(fighter->m_animator->GetBool("IsBlink"));
  TakeBlow(30, {1, 0});
  EXPECT_EQ(STGameModel::m_hp, 140);
}

TEST_F(FightTest, AFighterThatArrivesInAHazardCanRun) {
  Destroy(fighter->object);
  Steps(1);
  auto made = Instantiate(Load<Template>("stick-fighter").Shared(), Vec3(0, 0.05f, 0), level);
  fighter = made->Get<STPlayerController>();
  STGameController::HitPlayer(MakeBlow(10, level));
  RunSeconds(1);
  Hold(InputController::rightAction, 0.5f);
  EXPECT_GT(Position().x, 3);
}

TEST_F(FightTest, ADeadFighterComesBackWithFullHealthAndControl) {
  RaiseLog log;
  log.Watch(GameController::stopPlayerEvent, "stop");
  log.Watch(GameController::resumePlayerEvent, "resume");
  MainModel::gameInfo->savePoint = Vec2(5, 0);
  MainModel::totalHeart = 3;
  Hold(InputController::rightAction, 0.2f);
  TakeBlow(500, {-1, 0});
  // Keys no longer move it, and it takes more than a second until the stop is told.
  Hold(InputController::rightAction, 1);
  EXPECT_EQ(State(), "Dead");
  EXPECT_NEAR(Speed().x, 0, 0.1f);
  EXPECT_EQ(log.Take(), "") << "its fall is still seen";
  RunSeconds(0.5f);
  EXPECT_EQ(log.Take(), "stop 0\n");

  // Revived 3 above the save point, to see that control returns on landing and not at the revival
  // itself.
  Place({5, 3});
  GameController::DoRevival();
  EXPECT_EQ(STGameModel::m_hp, 199);
  EXPECT_TRUE(STGameModel::immunity);
  RunSeconds(0.2f);
  EXPECT_EQ(log.Take(), "") << "it is still in the air";
  RunSeconds(1);
  EXPECT_EQ(log.Take(), "resume\n");
  EXPECT_EQ(State(), "Idle");
  Hold(InputController::rightAction, 0.2f);
  EXPECT_GT(Speed().x, 9);
}

TEST_F(FightTest, OverTheWallAtTheLevelsEndItComesBack) {
  MeasureLevel(*level);
  MainModel::gameInfo->savePoint = Vec2(5, 1);
  MainModel::totalHeart = 3;
  // Revives as soon as the camera is told to go back, since nothing else in this test would.
  GameController::updateRevivalCameraEvent.Listen(fighter, [](Vec3) {
    GameController::BuffHeart();
    GameController::DoRevival();
  });
  // Immune to blows, it still has to be brought back from beyond the end.
  STGameController::UpdatePlayerImmunity(true);
  Place({30, 5});
  RunSeconds(5);
  EXPECT_LT(Distance(Position(), {5, 0}), 0.1f);
  EXPECT_EQ(State(), "Idle");
  EXPECT_EQ(STGameModel::m_hp, 200);
}

TEST_F(FightTest, AVictorInTheAirLandsFirst) {
  Place({0, 4});
  Hold(InputController::rightAction, 0.1f);
  GameController::finishEvent(Vec2(), Vec2());
  Hold(InputController::rightAction, 0.2f);
  EXPECT_NEAR(Speed().x, 0, 0.1f);
  EXPECT_NE(State(), "Finish");
  Hold(InputController::rightAction, 1);
  EXPECT_EQ(State(), "Finish");
}

TEST_F(FightTest, TheCameraShakesAgainAndAgainInGameTime) {
  Object* camera = Instantiate(Load<Template>("stick-camera").Shared(), level);
  Steps(3);
  EXPECT_LT(Distance(Vec2(camera->Find("follow-point")->Position()), Position()), 0.5f);
  auto* loop = camera->GetInChildren<ContinuousImpulse>();
  auto shakes = [&](float seconds) {
    int count = 0;
    for (float last = loop->LastEventTime; seconds > 0; seconds -= kPhysicsStep) {
      Steps(1);
      count += std::exchange(last, loop->LastEventTime) != last;
    }
    return count;
  };
  GameController::ShakeCameraLoop(3);
  // Five shakes in 1.5 s is one about every 0.3 s.
  EXPECT_EQ(shakes(1.5f), 5);
  {
    // Ends with the block, so the clock runs again before the next call.
    TimeHold hit = TimeHold::Now();
    EXPECT_EQ(shakes(1), 0);
  }
  // The first call has 1.5 s left, good for about 5 shakes; no more than 4 show that 0.9 s
  // replaced it.
  GameController::ShakeCameraLoop(0.9f);
  EXPECT_NEAR(shakes(3), 3, 1) << "the second call counts";
}
