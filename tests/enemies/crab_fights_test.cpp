/*
 * Plays both crab fights from start to end. Fight opens a level, gathers its hazards, loses the
 * ball once at each listed clip, and then plays on until the boss is beaten. Move decides the keys
 * anew from the current places, and hands over to Flee when the crab has one health left.
 */
#include "enemies/crab_boss.h"
#include "objects/flow/object_press_group.h"
#include "objects/movers/object_flax.h"
#include "objects/movers/object_saw.h"
#include "support/boss_fight.h"

class CrabFight : public BossFight {
 protected:
  // It leaps over the crab when that comes, and rolls to the button in between.
  Keys Move() const {
    if (boss->currentHp() == 1) return Flee();
    Vec2 me = ball->Position(), crab = boss->object->Position();
    // True when the crab faces the ball: at x 5 with the ball at 8 it must look right, at x 11 it
    // must look left.
    bool comes = (crab.x < me.x) == boss->Get<CrabBoss>()->m_isRight;
    if (comes && std::abs(crab.x - me.x) < 4 && me.y < 4.5f) return {Toward(crab.x), true};
    for (auto* button : FindAll<ObjectPressGroup>())
      if (button->object->ActiveInHierarchy()) return {Toward(button->object->Position().x), false};
    return {};
  }
  Keys Flee() const {
    auto ahead = [this](Object* hazard) {
      float way = hazard->Position().x - ball->Position().x;
      // Jumps for what lies 0.5 to 3 units to the right, and ignores hazards at or below y -2.
      return way > 0.5f && way < 3 && hazard->Position().y > -2;
    };
    return {1, std::ranges::any_of(hazards, ahead)};
  }

  // Loses the ball whenever the boss shows one of these clips for the first time.
  void Fight(const std::string& level, std::vector<std::string> losses) {
    Open(level);
    for (auto* spikes : FindAll<ObjectFlax>()) hazards.push_back(spikes->object);
    for (auto* saw : FindAll<ObjectSawChild>()) hazards.push_back(saw->object);
    if (Object* fire = FindObject("fire")) hazards.push_back(fire);
    auto player = [this] { return Move(); };
    for (const std::string& clip : losses) {
      // The boss may be gone while the ball plays on, so it is tested before its clip.
      auto shown = [&] { return boss && boss->spine->ClipOn(0) == clip; };
      ASSERT_TRUE(Play(player, shown, 60)) << clip;
      LoseBall();
    }
    EXPECT_TRUE(Play(player, Beaten(), 120));
    ExpectCleanWin();
  }

  std::vector<Object*> hazards;
};

TEST_F(CrabFight, TheCrab) { Fight("w1-bossCrab", {"fall_3", "fall_7", "rage", "walk"}); }
TEST_F(CrabFight, TheCrabWithBombs) { Fight("w1-bossCrabNew", {"cutscreen_boom_R"}); }
