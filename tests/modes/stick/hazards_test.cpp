// The hazards of the stick fight, and the fighter and its monsters in them.
#include "modes/stick/objects/stick_hazards.h"

#include "core/st_game_controller.h"
#include "modes/stick/enemies/st_object_boss.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "objects/level_objects.h"

class StickHazardsTest : public LevelObjectTest {
 protected:
  StickHazardsTest() { STGameController::Init(); }

  // Neither gravity nor knockback moves it, so it stays where Move puts it.
  template <class T = STObjectMonster>
  T* PutStruck(const char* className, Vec2 position) {
    Object* made = Make(fmt::format(R"({{"layer": "monster", "components": [{{"class": "Body", "gravityScale": 0}},
      {{"class": "CircleCollider", "radius": 0.3}}, {{"class": "{}", "knockbackStrength": 0}}]}})",
                                    className),
                        level);
    made->SetPosition(position);
    return made->Get<T>();
  }
  // Floats where it is put.
  Object* PutFighter(Vec2 position) {
    Object* fighter = Put("stick-fighter", position);
    fighter->Get<Body>()->SetGravityScale(0);
    return fighter;
  }
  // Two steps, so that a hazard notices each entry and each departure.
  void Move(Object* object, Vec2 position) {
    object->SetPosition(position);
    object->Get<Body>()->SetVelocity({});
    Steps(2);
  }
};

TEST_F(StickHazardsTest, EachEntryIsABlowForMonstersAndOneWhileTheFighterBlinks) {
  constexpr Vec2 kAway{0, 30};
  for (const char* address : {"stick-spikes", "stick-saw", "stick-mace"}) {
    SCOPED_TRACE(address);
    Object* hazard = Put(address, {0, 0});
    auto* monster = PutStruck("STObjectMonster", kAway);
    auto* boss = PutStruck<STObjectBoss>("STObjectBoss", {20, 30});
    // Three entries at 10 each leave 70; the boss, which also enters, loses nothing.
    for (int i = 0; i < 3; ++i) {
      Move(monster->object, {0.5f, 0});
      Move(monster->object, kAway);
    }
    Move(boss->object, {0.5f, 0});
    EXPECT_EQ(monster->currentHP(), 70);
    EXPECT_EQ(boss->currentHP(), 100);
    Destroy(boss->object);

    STGameController::Init();
    Object* fighter = PutFighter(kAway);
    Steps(1);
    // The second entry falls into the blinking after the first, so one blow of 20 is taken: 180.
    for (int i = 0; i < 2; ++i) {
      Move(fighter, {0.5f, -0.5f});
      Move(fighter, kAway);
    }
    EXPECT_EQ(STGameModel::m_hp, 180);
    Destroy(fighter);
    Destroy(hazard);
    Steps(1);
  }
}

TEST_F(StickHazardsTest, SpikesPushTheFighterOutOnceItDoesntBlinkAnyMore) {
  Put("stick-spikes", {0, 0});
  auto* body = PutFighter({0.5f, 20})->Get<Body>();
  body->Get<STPlayerController>()->m_baseKnockbackStrength = 0;  // the spikes alone push it
  Steps(1);
  Move(body->object, {0.5f, -0.3f});
  RunSeconds(1);
  EXPECT_LT(body->Velocity().y, 0.1f);
  EXPECT_LT(body->Position().y, 0.3f);
  // The first entry has cost 20 and made it immune. Put in again, it is left alone until the
  // immunity is ended by hand, and then it is pushed without a second blow.
  Move(body->object, {0.5f, -0.3f});
  STGameController::UpdatePlayerImmunity(false);
  Steps(3);
  EXPECT_GT(body->Velocity().y, 2);
  EXPECT_EQ(STGameModel::m_hp, 180) << "hurt anew only when it comes in again";
}

TEST_F(StickHazardsTest, ASpikePassesACoinAndBreaksOnTheGroundOrTheFighter) {
  Ground({0, -4})->tag = "ground";
  // Round one lets the fighter step aside so that the tip reaches the ground; round two keeps it
  // below so that the tip breaks on it higher up.
  for (bool hit : {false, true}) {
    STGameController::Init();
    Object* spike = Put("stick-falling-spike", {0, 4});
    Object* fighter = PutFighter({-10, -3});
    Put("coin", {0, 0});
    RunSeconds(0.5f);
    Move(fighter, {0, -3});
    if (!hit) Move(fighter, {10, -3});
    // Immune, so the health stays at 200 in this round too; the tip must break on it all the same.
    if (hit) STGameController::UpdatePlayerImmunity(true);
    // The tip is destroyed when it breaks, so the Ref ends the loop and lowest keeps its last
    // height.
    Ref<Object> tip = spike->Find("spike");
    float lowest = 4;
    for (int i = 0; i < 100 && tip; ++i) {
      lowest = std::min(lowest, tip->Position().y);
      Steps(1);
    }
    EXPECT_FALSE(tip);
    EXPECT_NEAR(lowest, hit ? -1 : -3.3f, 0.5f);
    EXPECT_EQ(STGameModel::m_hp, 200);
    Destroy(fighter);
    Steps(1);
  }
}

TEST_F(StickHazardsTest, AMaceDropsOnTheFighterAgainAndAgainWhileItStays) {
  Ground({0, -5});
  RaiseLog log;
  log.Watch(GameController::shakeCameraEvent, "slam");
  auto* mace = Put("stick-mace", {0, 0})->Get<STObjectMace>();
  PutFighter({2.5f, -4});
  RunSeconds(1.3f);
  // Down near the floor after its first drop; 2.6 s more are enough for it to rise and slam once
  // again.
  EXPECT_NEAR(mace->m_body->Position().y, -4.2f, 0.05f);
  RunSeconds(2.6f);
  EXPECT_EQ(log.Take(), "slam\nslam\n");
}
