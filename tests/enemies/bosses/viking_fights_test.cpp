#include "enemies/bosses/object_boss_viking_child.h"
#include "support/boss_fight.h"

class VikingFight : public BossFight {
 protected:
  // The boss's key has opened the way.
  void ExpectWayTo(float door) {
    m_outlivesBoss = true;
    EXPECT_TRUE(Play([] { return Keys{1}; }, [&] { return ball && ball->Position().x > door - 1; }, 20));
  }
};

// The maces of both floors feel the ball. It waits under them while the viking is upstairs, and lets him pass below it.
TEST_F(VikingFight, TheViking) {
  constexpr float kMiddle = 24, kMaces[] = {22.3f, 25.7f};  // of the bridge; beside the maces
  Open("w3-8_bossViking", Vec2{2, 0.6f});
  auto player = [&] {
    Vec2 me = ball->Position(), viking = boss->object->Position();
    bool up = me.y > -2, vikingUp = viking.y > -2;
    float mace = kMaces[viking.x > kMiddle];
    if (me.x < 11) return Keys{1};
    if (vikingUp) return Keys{up ? me.x > viking.x ? 1 : -1 : To(mace)};
    if (up) return Keys{To(kMiddle)};
    bool close = std::abs(viking.x - me.x) < 4;
    return Keys{To(close ? kMiddle : mace), close};
  };
  WinLosingInEveryPhase(player);
  ExpectWayTo(44);
}

// It presses the button when somebody walks below a mace, and lets them pass from the plank above it,
// which it leaves on the side without them.
TEST_F(VikingFight, TheMotherAndHerChildren) {
  constexpr float kButton = 23, kMaces[] = {17, 29}, kUp = -2, kFar = 99;
  Open("w3-12_bossVikingMother", Vec2{2, 0.6f});
  m_outlivesBoss = true;
  auto children = [] { return FindAll<ObjectBossVikingChild>(); };
  auto player = [&] {
    std::vector<ObjectBase*> foes;
    if (boss) foes.push_back(boss);
    for (auto* child : children()) foes.push_back(child);
    Vec2 me = ball->Position();
    if (me.x < 12) return Keys{1};
    bool close = false, below = false;
    float nearest = kFar;  // the way to one of them; negative: to the left
    for (auto* foe : foes) {
      float x = foe->object->Position().x, way = x - me.x;
      close |= std::abs(way) < 4.5f;
      if (std::abs(way) < std::abs(nearest)) nearest = way;
      for (float mace : kMaces) below |= std::abs(x - mace) < 1.2f;
    }
    if (me.y > kUp) return Keys{close ? To(kButton) : nearest > 0 ? -1 : 1};
    if (close) return Keys{To(kButton), true};
    return Keys{To(below ? kButton : kButton + 1.5f)};
  };
  WinLosingInEveryPhase(player);
  if (kWays) return;
  for (std::size_t left : {1, 0}) {
    LoseBall();
    EXPECT_TRUE(Play(
        player, [&] { return children().size() <= left; }, 120));
  }
  ExpectWayTo(48);
  EXPECT_EQ(LogCount(LogLevel::Error), 0) << TakeLog();
}
