#include "enemies/bosses/crab_boss.h"
#include "objects/flow/switches/object_press_group.h"
#include "objects/hazards/object_flax.h"
#include "objects/hazards/object_saw.h"
#include "support/boss_fight.h"

class CrabFight : public BossFight {
 protected:
  // It leaps over the crab when that comes, and rolls to the button in between.
  Keys Move() const {
    constexpr float kApproachEnds = 0;
    if (ball->Position().x < kApproachEnds || boss->currentHp() == 1) return Flee();
    Vec2 me = ball->Position(), crab = boss->object->Position();
    bool comes = (crab.x < me.x) == boss->Get<CrabBoss>()->m_isRight;
    if (comes && std::abs(crab.x - me.x) < 4 && me.y < 4.5f) return {Toward(crab.x), true};
    constexpr float kPlanks = 23, kOnPlank = 2.5f;
    if (me.y > kOnPlank && std::abs(me.x - kPlanks) < 5) return {me.x < kPlanks ? -1 : 1, false};
    for (auto* button : FindAll<ObjectPressGroup>())
      if (button->object->ActiveInHierarchy()) return {Toward(button->object->Position().x), false};
    return {};
  }
  Keys Flee() const {
    auto ahead = [this](Object* hazard) {
      float way = hazard->Position().x - ball->Position().x;
      return way > 0.5f && way < 3 && hazard->Position().y > -2;
    };
    return {1, std::ranges::any_of(hazards, ahead)};
  }

  void Begin(const std::string& level, std::optional<Vec2> start = {}) {
    Open(level, start);
    for (auto* spikes : FindAll<ObjectFlax>()) hazards.push_back(spikes->object);
    for (auto* saw : FindAll<ObjectSawChild>()) hazards.push_back(saw->object);
    if (Object* fire = FindObject("fire")) hazards.push_back(fire);
  }

  void ExpectGateWithoutRage(const std::string& level) {
    Open(level);
    boss->Get<CrabBoss>()->OnKill();
    Object* gate = FindObject("gate");
    auto open = [gate] { return gate->Position().y > 5.5f; };
    EXPECT_TRUE(Play([] { return Keys{}; }, open, 15));
  }

  std::vector<Object*> hazards;
  Player player = [this] { return Move(); };
};

TEST_F(CrabFight, TheCrab) {
  Begin("w2-4_bossCrab");
  WinLosingInEveryPhase(player);
}

TEST_F(CrabFight, TheCrabWithBombs) {
  Begin("premium-2_bossCrabNew", Vec2{3, 5.2f});
  WinLosingInEveryPhase(player);
}

TEST_F(CrabFight, TheBallIsLostInTheChase) {
  constexpr float kBehindTheGate = 43;
  Begin("w2-4_bossCrab");
  ASSERT_TRUE(Play(
      player, [this] { return ball && ball->Position().x > kBehindTheGate; }, 60));
  LoseBall();
  EXPECT_TRUE(Play(player, Beaten(), 60));
  ExpectCleanWin();
}

TEST_F(CrabFight, TheGateOpensHoweverTheCrabIsBeaten) { ExpectGateWithoutRage("w2-4_bossCrab"); }
TEST_F(CrabFight, TheGateOpensHoweverTheCrabWithBombsIsBeaten) { ExpectGateWithoutRage("premium-2_bossCrabNew"); }
