/*
 * Plays the saucer's level with a player that paces below it, seeks the nearest low bomb and lets
 * the blast carry it up to the boss.
 */
#include "enemies/bosses/object_boss_ufo.h"
#include "objects/hazards/shooters/object_ufo_bomb.h"
#include "support/boss_fight.h"

class UfoFight : public BossFight {
 protected:
  // It runs from the shots, and lets a bomb throw it into the side of the boss.
  Keys Move() {
    Vec2 me = ball->Position(), ufo = boss->object->Position();
    if (me.y > 3.8f && boss->spine->ClipOn(0) == "attack2_loop") return {Toward(ufo.x), false};
    if (auto* bomb = NearestBomb()) {
      float x = bomb->object->Position().x, way = std::abs(x - me.x);
      // Jumps only between 1.2 and 2.4 away, so as to come down on the bomb.
      return {Toward(x), way > 1.2f && way < 2.4f};
    }
    // The direction is kept between thoughts and changes only beyond 17 or 31.
    if (me.x > 31) m_way = -1;
    if (me.x < 17) m_way = 1;
    return {m_way, false};
  }
  ObjectUFOBomb* NearestBomb() const {
    std::vector<ObjectUFOBomb*> bombs = FindAll<ObjectUFOBomb>();
    // Leaves out bombs already hit or still too high.
    std::erase_if(bombs, [](auto* bomb) { return bomb->Hitted() || bomb->object->Position().y > 1.7f; });
    auto way = [this](auto* bomb) { return std::abs(bomb->object->Position().x - ball->Position().x); };
    return bombs.empty() ? nullptr : *std::ranges::min_element(bombs, {}, way);
  }

  int m_way = 1;
};

TEST_F(UfoFight, TheSaucer) {
  Open("w4-12_bossUfo", Vec2{2, 5.6f});
  auto player = [this] { return Move(); };
  WinLosingInEveryPhase(player);
}
