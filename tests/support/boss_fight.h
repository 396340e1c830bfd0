#pragma once
// The fight of a boss's level, see level_play.h:
//
//   TEST_F(BossFight, TheRockIsBeaten) {
//     Open("w2-7_bossRock");
//     EXPECT_TRUE(Play([this] { return Keys{.direction = Toward(boss->object->Position().x)}; }, Beaten(), 60));
//     ExpectCleanWin();
//   }
#include <map>
#include <optional>
#include <set>

#include "core/main_model.h"
#include "enemies/object_boss.h"
#include "play/hero/hero_view.h"
#include "support/level_play.h"

class BossFight : public LevelPlay {
 protected:
  void Open(const std::string& level, std::optional<Vec2> start = {}) {  // the start: past the way to the fight
    LevelPlay::Open(level);
    if (start && !kWays) ball->SetPosition(*start);
    GameController::triggerEvent.Listen(m_watch.Get(), [this](std::string key, bool state, Object*) {
      if (state && boss && key == boss->keyExecute) m_beaten = true;
    });
    GameController::bossAppearEvent.Listen(m_watch.Get(), [this] { m_appeared = true; });
    GameController::ballHurtEvent.Listen(m_watch.Get(), [this](bool isDead) { m_lost += isDead; });
    ASSERT_TRUE(boss) << "no boss in the level";
    ThinkLikePeople();
    if (start && kWays) FollowFormerWay(fmt::format("{}/{}.txt", kWays, level));
  }

  // Takes all health, and waits until the ball is back at its checkpoint.
  void LoseBall() {
    ASSERT_TRUE(Play([] { return Keys{}; }, [this] { return BallLives(); }, 20)) << "it was just lost by itself";
    MainModel::gameInfo->startImmortalTime = -100;
    int lost = m_lost;
    GameController::UpdateHealth(-MainModel::gameInfo->health);
    ASSERT_EQ(m_lost, lost + 1);
    m_lost = lost;  // the player couldn't help it
    ASSERT_TRUE(Play([] { return Keys{}; }, [this] { return BallLives(); }, 20));
  }

  // Wins, though the ball is lost in each clip that the boss shows, with each number of hit points.
  // With WAYS=FOLDER it doesn't lose on purpose, and writes its way to the door there.
  void WinLosingInEveryPhase(const Player& player) {
    if (kWays) return WriteWay(ThenToDoor(player));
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

  // It brakes in time.
  int To(float x, float slack = 0.2f) const { return Toward(x - 0.25f * ball->Get<Body>()->Velocity().x, slack); }
  virtual Keys Leave() const { return {1, std::abs(ball->Get<Body>()->Velocity().x) < 0.1f}; }  // to the door

  Condition Beaten() {
    return [this] { return m_beaten; };
  }
  void ExpectCleanWin() {
    EXPECT_TRUE(m_beaten);
    EXPECT_EQ(MainModel::levelResult->point, 3) << "the boss pays the stars";
    EXPECT_EQ(LogCount(LogLevel::Error), 0) << TakeLog();
  }

  Ref<ObjectBoss> boss;  // the first one that lives
  int m_lost = 0;
  bool m_outlivesBoss = false;  // the player goes on after its death

 private:
  // What leads to the fight stays as the level's way had it.
  void FollowFormerWay(const std::string& file) {
    std::ifstream lines(file);
    std::map<std::string, bool> held;
    float time = -1;
    std::string action, key;
    auto player = [&, frame = 0]() mutable {
      for (; lines && time <= frame / 60.0f; lines >> time >> action >> key) held[key] = action == "hold";
      ++frame;
      return Keys{held["right"] - held["left"], held["space"]};
    };
    int lag = std::exchange(m_lag, 1);
    ASSERT_TRUE(Play(
        player, [this] { return m_appeared; }, 400))
        << file << " doesn't lead to the boss";
    m_lag = lag;
  }
  Player ThenToDoor(const Player& player) {
    bool lastsLonger = std::exchange(m_outlivesBoss, true);
    return [this, player, lastsLonger] {
      auto lives = [](auto* enemy) { return !enemy->IsDead(); };
      if (boss || (lastsLonger && std::ranges::any_of(FindAll<ObjectBase>(), lives))) return player();
      return Leave();
    };
  }
  bool BallLives() const { return ball && !ball->Get<HeroView>()->isDead(); }
  bool Plays() const override { return boss || m_outlivesBoss; }
  void Look() override {
    LevelPlay::Look();
    if (!boss) boss = FindFirst<ObjectBoss>();
  }

  bool m_appeared = false, m_beaten = false;
};
