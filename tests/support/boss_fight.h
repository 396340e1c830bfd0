#pragma once
// The real game in a boss's level, played by a small player that sees what happens and holds keys:
//
//   TEST_F(BossFight, TheRockIsBeaten) {
//     Open("w1-bossRock");
//     EXPECT_TRUE(Play([this] { return Keys{.direction = Toward(boss->object->Position().x)}; }, Beaten(), 60));
//     ExpectCleanWin();
//   }
//
// With BOSS_SHOTS=FOLDER it leaves a picture of each second there.
#include <cstdlib>
#include <functional>
#include <set>

#include "core/game_controller.h"
#include "core/main_model.h"
#include "enemies/object_boss.h"
#include "engine/app/script.h"
#include "play/hero/hero_view.h"
#include "play/level/level_trial.h"
#include "play/panels/panel_boost_items.h"
#include "support/world.h"

class BossFight : public WorldTest {
 protected:
  struct Keys {
    int direction = 0;  // -1 left, 1 right
    bool jump = false;
  };
  using Player = std::function<Keys()>;  // asked before every frame
  using Condition = std::function<bool()>;

  void Open(const std::string& level) {
    LeaveNothingToChance();
    ResetLogCounts();
    ASSERT_TRUE(LevelTrial::Start(app, "level-" + level));
    m_watch = NewObject("watch")->Add<LevelTrial>();
    GameController::triggerEvent.Listen(m_watch.Get(), [this](std::string key, bool state, Object*) {
      if (state && boss && key == boss->keyExecute) m_beaten = true;
    });
    GameController::bossAppearEvent.Listen(m_watch.Get(), [this] { m_appeared = true; });
    GameController::ballHurtEvent.Listen(m_watch.Get(), [this](bool isDead) { m_lost += isDead; });
    MainModel::totalHeart = kHearts;  // it isn't the best of players
    Look();
    ASSERT_TRUE(boss) << "no boss in the level";
  }

  // Plays until the condition holds; false when it doesn't in that time, or the ball is lost for good.
  bool Play(const Player& player, const Condition& until, float seconds) {
    for (float end = Time::Now() + seconds; Time::Now() < end && !until();) {
      if (auto* offers = FindFirst<PanelBoostItems>()) offers->CloseOnclick();
      Hold(ball && (boss || m_outlivesBoss) ? player() : Keys{});
      app.Step(1.0f / 60, false);
      Look();
      if (const char* folder = std::getenv("BOSS_SHOTS"); folder && ++m_frames % 60 == 0)
        app.Screenshot(fmt::format("{}/{:03}.png", folder, m_frames / 60));
    }
    Hold({});
    return until();
  }

  // Takes all health, and waits until the ball is back at its checkpoint.
  void LoseBall() {
    MainModel::gameInfo->startImmortalTime = -100;
    int lost = m_lost;
    GameController::UpdateHealth(-MainModel::gameInfo->health);
    ASSERT_EQ(m_lost, lost + 1);
    m_lost = lost;  // the player couldn't help it
    ASSERT_TRUE(Play([] { return Keys{}; }, [this] { return BallLives(); }, 20));
  }

  // Wins, though the ball is lost in each clip that the boss shows, with each number of hit points.
  void WinLosingInEveryPhase(const Player& player) {
    constexpr float kLongest = 120;  // from one loss to the next
    std::set<std::pair<std::string, int>> phases;
    auto phase = [this] { return std::pair(std::string(boss->spine->ClipOn(0)), boss->currentHp()); };
    auto newPhase = [&] { return m_beaten || (boss && m_appeared && BallLives() && !phases.contains(phase())); };
    while (!m_beaten) {
      ASSERT_TRUE(Play(player, newPhase, kLongest)) << "stuck with " << phases.size() << " phases seen";
      if (m_beaten) break;
      phases.insert(phase());
      LoseBall();
      MainModel::totalHeart = kHearts;
    }
    ExpectCleanWin();
  }

  Condition Beaten() {
    return [this] { return m_beaten; };
  }
  void ExpectCleanWin() {
    EXPECT_TRUE(m_beaten);
    EXPECT_EQ(MainModel::levelResult->point, 3) << "the boss pays the stars";
    EXPECT_EQ(LogCount(LogLevel::Error), 0) << TakeLog();
  }

  int Toward(float x, float slack = 0.2f) const {
    float way = x - ball->Position().x;
    return way > slack ? 1 : way < -slack ? -1 : 0;
  }

  Ref<Object> ball;
  Ref<ObjectBoss> boss;  // the first one that lives
  int m_lost = 0;
  bool m_outlivesBoss = false;  // the player goes on after its death

 private:
  static constexpr int kHearts = 20;

  bool BallLives() const { return ball && !ball->Get<HeroView>()->isDead(); }
  // A level that begins again has a new ball and a new boss.
  void Look() {
    if (!ball) ball = FindTagged("Player");
    if (!boss) boss = FindFirst<ObjectBoss>();
  }
  void Hold(Keys keys) {
    auto set = [](Key key, bool before, bool now) {
      if (before != now) Input::FeedKey(key, now);
    };
    set(Key::Left, m_held.direction < 0, keys.direction < 0);
    set(Key::Right, m_held.direction > 0, keys.direction > 0);
    set(Key::Space, m_held.jump, keys.jump);
    m_held = keys;
  }

  Ref<LevelTrial> m_watch;
  Keys m_held;
  int m_frames = 0;
  bool m_appeared = false, m_beaten = false;
};
