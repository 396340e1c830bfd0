#include "support/boss_fight.h"

// It leaps onto the rock from some way off while that stands, and keeps off the place where a hop ends.
TEST_F(BossFight, TheRock) {
  Open("w2-7_bossRock", Vec2{2, 0.6f});
  auto player = [this] {
    constexpr float kFloor = -4, kLeft = 13.5f;
    Vec2 me = ball->Position(), rock = boss->object->Position(), speed = boss->m_rigidbody->Velocity();
    if (me.x < kLeft) return Keys{1};
    float height = rock.y - 1.1f - kFloor;
    if (me.y > rock.y + 1) return Keys{Toward(rock.x)};
    float way = std::abs(rock.x - me.x);
    if (height < 0.3f && std::abs(speed.y) < 0.5f)
      return Keys{way > 4 ? Toward(rock.x) : -Toward(rock.x), way > 4 && way < 6.5f};
    float landing = rock.x + speed.x * 0.4f;
    bool cornered = landing > me.x ? me.x < kLeft + 3 : me.x > 31;
    return Keys{cornered == (landing > me.x) ? 1 : -1};
  };
  WinLosingInEveryPhase(player);
}
