// The fighter's hit points, and the order in which a blow is told.
#include "core/st_game_controller.h"

#include "support/game.h"

struct StickHubTest : GameTest {
  StickHubTest() {
    STGameController::Init();
    raised.Watch(STGameController::updatePlayerImmunityEvent, "immune");
    raised.Watch(STGameController::updatePlayerHpEvent, "hp");
    raised.Watch(STGameController::hitPlayerEvent, "hit");
  }
  // Makes a new blow each time, so the second is not refused for being the same object.
  void Hit(int damage) {
    auto blow = std::make_shared<DamageDealerInfo>();
    blow->damage = damage;
    STGameController::HitPlayer(blow);
  }
  RaiseLog raised;
};

TEST_F(StickHubTest, OnlyTheFirstOfTwoBlowsCounts) {
  Hit(30);
  Hit(30);
  EXPECT_EQ(STGameModel::m_hp, 170);
  // The first blow brings immunity, which swallows the second: 200 - 30 = 170, and the log holds
  // one round only.
  EXPECT_EQ(raised.Take(), "immune 1\nhp 200 170\nhit …\n");
}

TEST_F(StickHubTest, TheDeadCanOnlyBeHealed) {
  Hit(500);
  // Without this, immunity from the first blow would stop the next one, and the test would say
  // nothing about the dead.
  STGameController::UpdatePlayerImmunity(false);
  Hit(10);
  STGameController::UpdatePlayerHp(-5);
  // 500 against 200 ends at -1, not -300, and neither the blow nor the loss of 5 moves it.
  EXPECT_EQ(STGameModel::m_hp, -1);
  STGameController::UpdatePlayerHp(500);
  // Healing stops at the full 200, though -1 + 500 would be 499.
  EXPECT_EQ(STGameModel::m_hp, 200);
}
