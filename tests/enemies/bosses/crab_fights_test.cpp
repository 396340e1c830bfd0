/*
 * Plays fights against the crab with a simulated player, then spoils them in chosen ways: the ball
 * is lost, dropped beside the crab, or driven by held keys. Begin opens a level and gathers the
 * hazards that Flee watches for. Move returns the keys for the arena and hands over to Flee once
 * the crab has one health left, when the chase starts. Tests pass such a function to Play with an
 * end condition and a limit in seconds, and its result tells whether the condition came true in
 * time.
 */
#include "enemies/bosses/crab_boss.h"
#include "objects/flow/switches/object_press_group.h"
#include "objects/hazards/object_flax.h"
#include "objects/hazards/object_saw.h"
#include "play/hero/ball_movement.h"
#include "play/hero/passive_skill_manager.h"
#include "support/boss_fight.h"

class CrabFight : public BossFight {
 protected:
  // It leaps over the crab when that comes, and rolls to the button in between.
  Keys Move() const {
    // Left of x = 0 the ball is still on its way to the arena, so it runs right and jumps over
    // hazards just as in the chase.
    constexpr float kApproachEnds = 0;
    if (ball->Position().x < kApproachEnds || boss->currentHp() == 1) return Flee();
    constexpr float kPlanks = 23, kOnPlank = 2.5f;
    Vec2 me = ball->Position(), crab = boss->object->Position();
    float way = std::abs(crab.x - me.x);
    // True when the crab faces the ball: it stands to the left and looks right, or stands to the
    // right and looks left.
    bool comes = (crab.x < me.x) == boss->Get<CrabBoss>()->m_isRight;
    // On the plank it sits still while the crab is below: closer than 8 when it comes, closer than
    // 3 when it has passed. Then it rolls off at the nearer end, so from x = 21 it goes left.
    if (me.y > kOnPlank && std::abs(me.x - kPlanks) < 5) {
      if (way < (comes ? 8 : 3)) return {};
      return {me.x < kPlanks ? -1 : 1, false};
    }
    if (comes && way < 7) return {Toward(crab.x), true};
    // The first active button is the target. With none active it stands and waits for the crab.
    for (auto* button : FindAll<ObjectPressGroup>())
      if (button->object->ActiveInHierarchy()) return {Toward(button->object->Position().x), false};
    return {};
  }
  Keys Flee() const {
    // The faster the ball, the earlier it must jump: at 4 units per thought the reach is 6, while
    // below 2.6 the minimum of 4.6 holds.
    const float reach = std::max(4.6f, 2 + RunPerThought());  // the next thought may be too late
    auto ahead = [&](Object* hazard) {
      float way = hazard->Position().x - ball->Position().x;
      // Hazards under or behind the ball no longer count, nor do those lying at -2 or lower.
      return way > 0.5f && way < reach && hazard->Position().y > -2;
    };
    return {1, std::ranges::any_of(hazards, ahead) || (boss && ahead(boss->object))};
  }

  Keys Leave() const override { return Flee(); }

  void Begin(const std::string& level, std::optional<Vec2> start = {}) {
    Open(level, start);
    for (auto* spikes : FindAll<ObjectFlax>())
      if (spikes->object->Up().y > 0) hazards.push_back(spikes->object);  // it rolls under the others
    for (auto* saw : FindAll<ObjectSawChild>()) hazards.push_back(saw->object);
    if (Object* fire = FindObject("fire")) hazards.push_back(fire);
  }

  // Kills the crab by a direct call, before any phase was played, so the gate has to rise without
  // the chase.
  void ExpectGateWithoutRage(const std::string& level) {
    Open(level);
    boss->Get<CrabBoss>()->OnKill();
    Object* gate = FindObject("gate");
    auto open = [gate] { return gate->Position().y > 5.5f; };
    EXPECT_TRUE(Play([] { return Keys{}; }, open, 15));
  }

  // Waits until the crab walks, then moves the buttons far below the level. The ball can't press
  // them there, so the crab keeps pacing as long as a test needs it.
  void BeginWithoutButtons() {
    Begin("w2-4_bossCrab", Vec2{12, 5.2f});
    auto walks = [this] { return std::abs(boss->m_rigidbody->Velocity().x) > 1; };
    ASSERT_TRUE(Play([this] { return Keys{Toward(14.2f)}; }, walks, 30));
    for (auto* button : FindAll<ObjectPressGroup>()) button->object->SetPosition({0, -40});
  }

  std::vector<Object*> hazards;
  Player player = [this] { return Move(); };
  // Sets the position anew at each thought, so the ball can't fall far while a test waits.
  Player park = [this] {  // above the arena
    ball->SetPosition({23, 12});
    return Keys{};
  };
};

TEST_F(CrabFight, TheCrab) {
  Begin("w2-4_bossCrab");
  WinLosingInEveryPhase(player);
}

TEST_F(CrabFight, TheCrabWithBombs) {
  Begin("premium-2_bossCrabNew", Vec2{3, 5.2f});
  WinLosingInEveryPhase(player);
}

TEST_F(CrabFight, ItThrowsTheBallBehindItself) {
  BeginWithoutButtons();
  auto isInTheMiddle = [this] { return std::abs(boss->object->Position().x - 23) < 0.5f; };
  int hits = 0;
  for (int fall = 0; fall < 33; ++fall) {
    ASSERT_TRUE(Play(park, isInTheMiddle, 10));
    MainModel::gameInfo->health = 3;
    // Eleven places times three sideways speeds make the 33 falls. Fall 7 gives 7 / 3 = 2, so 2 *
    // 0.5 - 2 = -1, one behind the middle, and 7 % 3 - 1 = 0, straight down.
    float way = boss->Get<CrabBoss>()->m_isRight ? 1 : -1, ahead = static_cast<float>(fall / 3) * 0.5f - 2;
    ball->SetPosition(Vec2(boss->object->Position()) + Vec2{way * ahead, 2.7f});
    ball->Get<Body>()->SetVelocity({static_cast<float>(fall % 3 - 1) * 6, -3});
    auto isHit = [] { return MainModel::gameInfo->health < 3; };
    // A fall that misses the crab proves nothing and is skipped; the count after the loop makes
    // sure that enough of them did hit.
    if (!Play([this] { return Keys{Toward(boss->object->Position().x)}; }, isHit, 1)) continue;
    ++hits;
    Play([] { return Keys{}; }, [] { return false; }, 1.3f);
    // One heart may go, but a second within the next 1.3 seconds would mean that the ball was left
    // in the crab's way.
    EXPECT_GE(MainModel::gameInfo->health, 2) << "it fell " << ahead << " ahead of the middle";
  }
  EXPECT_GT(hits, 5);
}

TEST_F(CrabFight, ItSparesABallThatLiesWhereItTurns) {
  BeginWithoutButtons();
  auto turnsSoon = [this] { return boss->m_rigidbody->Velocity().x < -1 && boss->object->Position().x < 13.4f; };
  for (float ahead : {0.5f, 1.0f, 1.5f}) {
    ASSERT_TRUE(Play(park, turnsSoon, 20));
    MainModel::gameInfo->health = 3;
    ball->SetPosition(Vec2{boss->object->Position().x + ahead, 0.6f});
    ball->Get<Body>()->SetVelocity({});
    Play([] { return Keys{}; }, [] { return false; }, 1.4f);
    EXPECT_EQ(MainModel::gameInfo->health, 2) << ahead << " to its right";
  }
}

TEST_F(CrabFight, TheCrabAwaitsABallThatIsLostInTheChase) {
  Begin("w2-4_bossCrab");
  for (float place : {37, 43, 130}) {  // before the chase's checkpoint, soon after it, and near the trap
    ASSERT_TRUE(Play(
        player, [&] { return ball && ball->Position().x > place; }, 60));
    LoseBall();
    ASSERT_TRUE(boss && !boss->IsDead()) << "a lost ball has won";
    const int lost = m_lost;
    // The condition is a further loss, so Play has to run out of time: five seconds without keys
    // must pass unharmed.
    EXPECT_FALSE(Play([] { return Keys{}; }, [&] { return m_lost > lost; }, 5)) << "who came back couldn't look around";
  }
  EXPECT_TRUE(Play(player, Beaten(), 60));
  ExpectCleanWin();
}

TEST_F(CrabFight, TheCrabAwaitsABallThatItStruck) {
  Begin("w2-4_bossCrab");
  ASSERT_TRUE(Play(
      player, [this] { return ball && ball->Position().x > 42; }, 60));
  for (Keys keys : {Keys{}, Keys{-1}}) {  // it stood, or rolled into the crab
    Play([] { return Keys{1}; }, [] { return false; }, 0.3f);
    ball->Get<Body>()->SetVelocity({});
    m_lost = 0;
    auto isLost = [this] { return m_lost > 0; };
    ASSERT_TRUE(Play([keys] { return keys; }, isLost, 10));
    m_lost = 0;
    EXPECT_FALSE(Play([] { return Keys{}; }, isLost, 15)) << "after it rolled " << keys.direction;
  }
}

TEST_F(CrabFight, TheCrabAwaitsABallThatIsLostBeforeTheChase) {
  Begin("w2-4_bossCrab");
  ASSERT_TRUE(Play(
      player, [this] { return boss->currentHp() == 1; }, 60));
  LoseBall();
  EXPECT_FALSE(Play([] { return Keys{}; }, [this] { return !boss || boss->IsDead(); }, 15)) << "a lost ball has won";
}

TEST_F(CrabFight, TheCrabAwaitsABallWhoseFreeLifeBreaks) {
  Begin("w2-4_bossCrab");
  ASSERT_TRUE(Play(
      player, [this] { return ball && ball->Position().x > 43; }, 60));
  ball->Get<PassiveSkillManager>()->SpawnPassiveSkill("55");
  LoseBall();
  // The life is spent in place of a restart, so the test waits until the ball can move again and
  // then wants the crab more than 5 behind it.
  auto canMove = [this] { return !ball->Get<BallMovement>()->isDead(); };
  ASSERT_TRUE(Play([] { return Keys{}; }, canMove, 5));
  EXPECT_GT(ball->Position().x - boss->object->Position().x, 5);
}

TEST_F(CrabFight, HeldKeysLoseTheChase) {
  constexpr float kCheckpoint = 41;
  Begin("w2-4_bossCrab");
  ASSERT_TRUE(Play(
      player, [this] { return ball && ball->Position().x > kCheckpoint + 1; }, 60));
  for (int run = 0; run < 10; ++run) {  // it jumps at other places each time
    LoseBall();
    // Refilled for each run, so that the losses of earlier runs don't add up.
    MainModel::totalHeart = kHearts;
    int lost = m_lost;
    Play([] { return Keys{1}; }, [] { return false; }, static_cast<float>(run) * 0.1f);
    // Stops on a win as well, so that the assertion below can tell a win from a loss.
    auto ends = [&] { return m_lost > lost || !boss || boss->IsDead(); };
    ASSERT_TRUE(Play([] { return Keys{1, true}; }, ends, 20));
    ASSERT_GT(m_lost, lost) << "they won, begun after " << run << " tenths of a second";
  }
}

TEST_F(CrabFight, TheGateOpensHoweverTheCrabIsBeaten) { ExpectGateWithoutRage("w2-4_bossCrab"); }
TEST_F(CrabFight, TheGateOpensHoweverTheCrabWithBombsIsBeaten) { ExpectGateWithoutRage("premium-2_bossCrabNew"); }
