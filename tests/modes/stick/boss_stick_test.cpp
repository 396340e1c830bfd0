/*
 * Checks the ink boss stage by stage, then wins its whole level with a bot. StickBossTest builds a
 * boss with round numbers beside an immune fighter, starts it by BossReady or BossAppear, and
 * steps the game with Until to the next visible sign: a clip, a colour, a speed or a shot. In
 * InkFight, Look finds the boss, Choose turns the places of boss, monsters and shots into keys,
 * and two events tell that the boss has appeared and was beaten.
 */
#include "core/main_model.h"
#include "modes/stick/enemies/st_boss_stick.h"

#include <set>

#include "modes/stick/enemies/st_enemy_bullet_attackable.h"
#include "modes/stick/enemies/st_object_magic_line.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/stick_fighter.h"
#include "support/level_play.h"

// The fighter on the floor below, whom nothing hurts.
class StickBossTest : public StickFighterTest {
 protected:
  StickBossTest() {
    STGameModel::immunity = true;
    // With maxHP 100 each point is one per cent, so the border of the second phase, 0.4 of the
    // maximum, lies at 40.
    boss = Make(R"({"template": "boss-ink", "components": [{"class": "STBossStick", "maxHP": 100, "visibleRange": 1,
      "leftPos": [-12, 5], "rightPos": [12, 5], "topPos": [0, 9], "bottomPos": [0, 5], "upperPos": [-15, 7], "lowerPos": [15, 3],
      "monsterSpawnPostitions": [[-9, 5], [9, 5]]}]})",
                level)
               ->Get<STBossStick>();
    Steps(2);
  }

  void Lose(int hp) { Strike(boss->object, MakeBlow(hp, nullptr)); }
  // Asks before each step, so a condition already met takes 0 seconds, and once more after the
  // loop for one met by the last step. It throws instead of failing softly, because what follows
  // in a test makes no sense at a wrong stage.
  template <class Condition>
  float Until(Condition condition, float seconds = 40) {  // how long it took
    float start = Time::Now();
    while (!condition() && Time::Now() < start + seconds) Steps(1);
    if (!condition()) throw std::runtime_error("it never came to that");
    return Time::Now() - start;
  }
  bool Plays(std::string_view clip) const { return boss->spine->ClipOn(0) == clip; }
  // This and Speed hide the base fixture's methods for the fighter, while Position() is still the
  // fighter's. Moving the fighter takes StickFighterTest::Place.
  Vec2 Place() const { return boss->object->Position(); }
  Vec2 Speed() const { return boss->Get<Body>()->Velocity(); }
  bool Strikable() const { return boss->Get<CircleCollider>()->SwitchedOn(); }
  static auto Shots() { return FindAll<STEnemyBulletAttackable>(); }
  static auto Monsters() { return FindAll<STObjectMonster>(); }
  void CallMonsters() {
    GameController::BossReady();
    // The count comes first because all_of is true for an empty list; alone, the second wait could
    // end before a monster is there.
    Until([] { return Monsters().size() == 3; });
    Until([] { return std::ranges::all_of(Monsters(), &STObjectMonster::startBehaviour); });
  }

  STBossStick* boss;
};

TEST_F(StickBossTest, ComesOutOfItsPortalAndShootsTwice) {
  EXPECT_EQ(boss->spine->object->Scale().x, 0);
  EXPECT_LT(Distance(Place(), {12, 5}), 0.01f);
  bool ready = false;
  GameController::bossReadyEvent.Listen(boss, [&ready] { ready = true; });
  GameController::BossAppear();
  EXPECT_NEAR(Until([&] { return ready; }), 5.4f, 0.2f);
  EXPECT_EQ(boss->spine->object->Scale().x, 1);
  EXPECT_NEAR(Until([] { return !Shots().empty(); }), 3.55f, 0.1f);
  Ref<Component> first = Shots()[0];
  Vec2 from = first->object->Position();
  Steps(5);
  Vec2 way = Vec2(first->object->Position()) - from;
  EXPECT_NEAR(AngleOf(way), AngleOf(Position() - from), 0.5f);
  EXPECT_NEAR(way.Length(), 1, 0.01f);
  EXPECT_NEAR(Until([&] { return Shots().back() != first; }), 0.9f, 0.1f);
}

TEST_F(StickBossTest, AShotSentBackHurtsIt) {
  RaiseLog log;
  log.Watch(GameController::updateBossHpEvent, "health");
  boss->m_smallBulletDamamge = 10;
  GameController::BossReady();
  Until([] { return !Shots().empty(); });
  RunSeconds(0.5f);
  Strike(Shots()[0]->object, MakeBlow(10, fighter->object));
  Until([this] { return boss->currentHP() < 100; }, 1);
  EXPECT_EQ(log.Take(), "health 100 90\n");
}

TEST_F(StickBossTest, FortyOfAHundredBeginTheSecondPhase) {
  for (int left : {41, 40}) {
    if (left == 41) GameController::BossReady();
    Until([this] { return Plays("attack1"); });
    // Takes 100 - 41 = 59 in the first round and 41 - 40 = 1 in the second, so both sides of the
    // border are tried on one boss.
    Lose(static_cast<int>(boss->currentHP()) - left);
    Until([this] { return Plays("idle"); });
    Until([this] { return Plays("run"); });
    Steps(2);
    // With 41 left it rises to call its monsters; with 40 it doesn't.
    EXPECT_EQ(Speed().y > 0, left == 41) << left;
    if (left == 40) break;
    Until([] { return Monsters().size() == 3; });
    // Without its monsters the boss comes back to attack1, for which the second round waits.
    for (auto* monster : Monsters()) Destroy(monster->object);
  }
  Until([] { return !Shots().empty(); });
  EXPECT_TRUE(Shots()[0]->m_wave);
}

TEST_F(StickBossTest, IsOutOfReachUntilItsLastTiedMonsterIsGoneAndThenStunned) {
  CallMonsters();
  RunSeconds(0.3f);
  auto monsters = Monsters();
  EXPECT_EQ(FindAll<STObjectMagicLine>().size(), 3u);
  // One is killed and one simply removed; both count as gone, but the third still keeps the boss
  // at topPos, half transparent and out of reach.
  Strike(monsters[0]->object, MakeBlow(1000, nullptr));
  Destroy(monsters[1]->object);
  RunSeconds(3);
  EXPECT_FALSE(Strikable());
  EXPECT_NEAR(boss->spine->color.a, 0.5f, 0.01f);
  EXPECT_LT(Distance(Place(), {0, 9}), 0.25f);

  // No step follows: the last death itself has to switch the collider on and start the stun.
  Strike(monsters[2]->object, MakeBlow(1000, nullptr));
  EXPECT_TRUE(Strikable());
  EXPECT_TRUE(Plays("idle2"));
  EXPECT_FALSE(boss->object->Find("body")->Active());
  Steps(3);
  // From 9 down to 5 at 3.5 a second takes about 1.1 s, so it has long arrived after the 4 s
  // below.
  EXPECT_NEAR(Speed().y, -3.5f, 0.01f);
  RunSeconds(4);
  EXPECT_NEAR(Place().y, 5, 0.15f);
  EXPECT_EQ(boss->spine->color.a, 1);
  // Three steps, 4 s and this 0.95 s make a stun of about 5 s.
  EXPECT_NEAR(Until([this] { return !Plays("idle2"); }), 0.95f, 0.1f);
  EXPECT_TRUE(boss->object->Find("body")->Active());
}

TEST_F(StickBossTest, VanishesAndDashesAtTheFightersHeight) {
  Lose(60);
  CallMonsters();
  EXPECT_TRUE(Strikable());
  fighter->m_physicBody->SetGravityScale(0);
  for (bool high : {true, false}) {
    // At 6 the fighter draws the dash from upperPos (-15, 7) to the right, at 1 the one from
    // lowerPos (15, 3) to the left.
    StickFighterTest::Place({0, high ? 6.0f : 1.0f});
    Until([this] { return boss->spine->color.a < 0.01f; });
    Until([this] { return std::abs(Speed().x) > 1; });
    EXPECT_NEAR(Speed().x, high ? 12.5f : -12.5f, 0.01f);
    EXPECT_NEAR(Place().y, high ? 7 : 3, 0.01f);
    EXPECT_EQ(boss->object->LocalScale().x, high ? -1 : 1) << "it looks ahead";
    Until([this] { return Speed().x == 0; });
    EXPECT_NEAR(Place().x, high ? 15 : -15, 0.51f);
  }
  Until([this] { return Place().y == 5; });
  EXPECT_NEAR(Until([this] { return Plays("attack1"); }), 2.5f, 2.6f) << "from a side again";
}

TEST_F(StickBossTest, TakesItsMonstersWithIt) {
  MainModel::levelResult = std::make_shared<LevelResult>();
  boss->deadKeyTrigger = "gate";
  RaiseLog log;
  log.Watch(GameController::triggerEvent, "trigger");
  Lose(60);
  CallMonsters();
  // Kills it while it can hardly be seen, so the colour below shows that death makes it visible
  // again.
  Until([this] { return boss->spine->color.a < 0.1f; });
  Ref<STBossStick> dying = boss;
  Lose(40);
  EXPECT_EQ(log.Take(), "trigger gate 1 …\n");
  Steps(1);
  EXPECT_TRUE(Monsters().empty());
  RunSeconds(0.4f);
  EXPECT_EQ(boss->spine->color.a, 1) << "its death is seen";
  RunSeconds(3);
  EXPECT_FALSE(dying);
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

// Cuts what comes near, sends shots back, and goes for the monsters first.
class InkFight : public LevelPlay {
 protected:
  void Open() {
    LevelPlay::Open("stick-10_bossInk");
    GameController::triggerEvent.Listen(
        m_watch.Get(), [this](std::string key, bool state, Object*) { m_beaten |= state && key == "ink-beaten"; });
    GameController::bossReadyEvent.Listen(m_watch.Get(), [this] { m_appeared = true; });
    ASSERT_TRUE(boss);
    ThinkLikePeople();
  }

  bool Lives() const { return ball && STGameModel::m_hp > 0; }
  std::string Phase() const {
    return (boss->currentHP() > boss->maxHP * 0.4f ? "1 " : "2 ") + std::string(boss->spine->ClipOn(0));
  }
  void LoseFighter() {
    MainModel::totalHeart = kHearts;
    STGameController::HitPlayer(MakeBlow(1000, boss->object));
    ASSERT_FALSE(Lives());
    ASSERT_TRUE(Play([] { return Keys{}; }, [this] { return Lives(); }, 20));
  }

  Keys Choose() {
    Vec2 me = Vec2(ball->Position()) + Vec2{0, 0.8f};
    if (me.x < 14) return {.direction = 1};
    m_frame += m_lag;
    // Presses for one call only, then lets go; the next press comes 8 frames later at the soonest,
    // such as 16 and then 24.
    bool press = !m_pressed && m_frame >= m_nextPress;
    if (m_pressed = press; press) m_nextPress = m_frame + 8;
    Vec2 target = boss->object->Position();
    float nearest = 100;
    for (auto* monster : FindAll<STObjectMonster>()) {
      float distance = Distance(me, Vec2(monster->object->Position()));
      if (monster->IsDead() || distance > nearest) continue;
      nearest = distance;
      target = monster->object->Position();
    }
    for (auto* shot : FindAll<STEnemyBulletAttackable>())
      if (press && Distance(me, Vec2(shot->object->Position())) < 2.2f)
        return {.direction = Toward(shot->object->Position().x), .fight = true};
    float away = std::abs(target.x - me.x);
    Keys keys;
    // Keeps a distance of 1.2 to 1.7 from a target that isn't far below: at 2 it closes in, at 1
    // it backs off, at 1.5 it only turns to face it.
    if (away > 1.7f || target.y < me.y - 1)
      keys.direction = Toward(target.x);
    else if (away < 1.2f)
      keys.direction = -Toward(target.x, 0);
    else if (ball->Get<STPlayerController>()->m_faceDirection() != Toward(target.x, 0))
      keys.direction = Toward(target.x, 0);
    keys.fight = press && away < 2.4f;
    // Holds the key for 10 frames out of 20, so that it is let go between two jumps.
    keys.jump = target.y > me.y + 1 && away < 3 && m_frame % 20 < 10;
    return keys;
  }

  void Look() override {
    LevelPlay::Look();
    if (!boss) boss = FindFirst<STBossStick>();
  }
  bool Plays() const override { return boss || m_outlivesBoss; }

  Ref<STBossStick> boss;
  bool m_appeared = false, m_beaten = false, m_outlivesBoss = false;
  int m_frame = 0, m_nextPress = 0;
  bool m_pressed = false;
};

// The fighter dies once in each clip that the boss shows, in both phases.
TEST_F(InkFight, CanBeWonAlsoAfterTheFighterWasLost) {
  Open();
  if (kWays) {
    m_outlivesBoss = true;
    return WriteWay([this] { return boss ? Choose() : Keys{1}; });
  }
  auto player = [this] { return Choose(); };
  std::set<std::string> seen;
  // Waits out the immunity, under which LoseFighter's blow would do nothing. The beaten flag is
  // asked first, as Phase needs a boss.
  auto newPhase = [&] { return m_beaten || (boss && m_appeared && !STGameModel::immunity && !seen.contains(Phase())); };
  while (!m_beaten) {
    ASSERT_TRUE(Play(player, newPhase, 200)) << "stuck after " << seen.size();
    if (m_beaten) break;
    seen.insert(Phase());
    LoseFighter();
  }
  EXPECT_GE(seen.size(), 9u);
  // Plays turns false once the boss is gone, which would cut the walk to the exit short.
  m_outlivesBoss = true;
  auto leave = [this] { return Keys{Toward(43.5f)}; };
  EXPECT_TRUE(Play(
      leave, [] { return MainModel::levelResult->isComplete; }, 20));
  EXPECT_EQ(MainModel::levelResult->point, 3);
  EXPECT_EQ(LogCount(LogLevel::Error), 0) << TakeLog();
}
