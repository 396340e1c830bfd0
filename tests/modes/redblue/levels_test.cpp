// The levels for two heroes can be won, also after a loss. Their plans lie beside this file, in levels/. A plan names
// the hero in control and what it does:
//
//   red go 12        rolls past 12
//   stop 14          comes to rest there
//   jump 18          takes off at once, and lands there
//   beat 30          jumps on all monsters up to there
//   wait 2           seconds
//   lift 20          until a platform comes there
//   ride 24          until it has carried the hero there
//   blue perish 20   rolls to its end there; then the plan is played from the last "saved" on, with other luck
//   saved            both have taken a checkpoint
//
// With WAYS=FOLDER a plan is played without losses, and its way written there.
#include <sstream>

#include "core/main_model.h"
#include "enemies/monsters/monster.h"
#include "modes/redblue/red_blue_hero.h"
#include "objects/movers/platforms/waypoint_platform.h"
#include "play/display/input_controller.h"
#include "support/level_play.h"

namespace {
const std::filesystem::path kPlans = std::filesystem::path(__FILE__).parent_path() / "levels";
}  // namespace

class TwoHeroLevel : public LevelPlay, public testing::WithParamInterface<std::string> {
 protected:
  struct Step {
    std::string verb;
    float to = 0;
  };

  void ReadPlan() {
    std::ifstream file(kPlans / (GetParam() + ".txt"));
    for (std::string line; std::getline(file, line);) {
      std::istringstream words(line.substr(0, line.find('#')));
      for (std::string word; words >> word;) {
        Step step{word};
        if (word != "red" && word != "blue" && word != "saved") words >> step.to;
        m_plan.push_back(step);
      }
    }
    ASSERT_FALSE(m_plan.empty());
  }

  void PlayPlan() {
    std::size_t saved = 0;
    for (std::size_t i = 0; i < m_plan.size() && !HasFailure(); ++i) {
      SCOPED_TRACE(fmt::format("step {}: {} {}", i + 1, m_plan[i].verb, m_plan[i].to));
      if (m_plan[i].verb == "saved") {
        saved = i;
      } else if (m_plan[i].verb == "perish") {
        if (!kWays) Perish(m_plan[i].to);
        m_plan[i] = {"wait"};
        if (!kWays) i = saved - 1;
      } else {
        Do(m_plan[i]);
      }
    }
  }

  bool AtDoors() const { return m_atDoors; }

 private:
  void Do(const Step& step) {
    const int lost = m_lost;
    const auto& [verb, to] = step;
    bool done = true;
    if (verb == "red" || verb == "blue")
      done = TakeControl(verb == "red" ? PlayerType::Red : PlayerType::Blue);
    else if (verb == "go")
      done = Go(to);
    else if (verb == "stop")
      done = Play([&] { return Keys{Steer(to)}; }, [&] { return Near(to, 0.2f) && Speed() < 0.5f; }, kPatience);
    else if (verb == "jump")
      done = JumpTo(to);
    else if (verb == "beat")
      done = Play([&] { return Hunt(to); }, [&] { return !Prey(to); }, 30);
    else if (verb == "lift")
      done = Play([] { return Keys{}; }, [&] { return !PlatformAt<WaypointPlatform>(to); }, kPatience) &&
             Play([] { return Keys{}; }, [&] { return PlatformAt<WaypointPlatform>(to); }, kPatience);
    else if (verb == "ride")
      done = Play([] { return Keys{}; }, [&] { return Near(to, 0.2f); }, kPatience);
    else if (verb == "wait")
      Play([] { return Keys{}; }, [this] { return m_atDoors; }, to);
    else
      ADD_FAILURE() << "unknown";
    EXPECT_TRUE((done && m_lost == lost) || m_atDoors) << "at " << ball->Position().x << ", " << ball->Position().y;
  }

  bool TakeControl(PlayerType type) {
    if (MainModel::currentPlayer == type) return true;
    auto changed = [type] { return MainModel::currentPlayer == type; };
    return Play([] { return Keys{.switchHero = true}; }, changed, 1) || Play([] { return Keys{}; }, changed, 1);
  }

  bool Go(float to) {
    const int way = Toward(to, 0);
    return Play([&] { return Keys{way}; }, [&] { return (ball->Position().x - to) * static_cast<float>(way) >= 0; },
                kPatience);
  }

  bool JumpTo(float to) {
    auto grounded = [this] { return ball->Get<BallMovement>()->isGrounded(); };
    bool up = Play([&] { return Keys{Steer(to), true}; }, [&] { return ball->Get<Body>()->Velocity().y > 8; }, 1);
    float from = Time::Now() + 0.2f;
    return up && Play([&] { return Keys{Steer(to)}; }, [&] { return Time::Now() > from && grounded(); }, 3) &&
           Near(to, 1.5f);
  }

  Object* Prey(float to) const {
    Object* nearest = nullptr;
    auto distance = [this](Object* monster) { return std::abs(monster->Position().x - ball->Position().x); };
    for (auto* monster : FindAll<Monster>()) {
      if (monster->IsDead() || monster->object->Position().x > to) continue;
      if (!nearest || distance(monster->object) < distance(nearest)) nearest = monster->object;
    }
    return nearest;
  }
  // Runs up, and leaps when the monster is as far as a leap goes.
  Keys Hunt(float to) const {
    Object* prey = Prey(to);
    if (!prey) return {};
    const float there = prey->Position().x + prey->Get<Body>()->Velocity().x * 0.4f;
    const float away = std::abs(there - ball->Position().x);
    const bool big = ball->Get<BallMovement>()->BigForm();
    if (big || !ball->Get<BallMovement>()->isGrounded()) return {Steer(there)};
    return {away < 2.5f ? -Toward(there) : Toward(there), away > 2.5f && away < 5};
  }

  void Perish(float to) {
    const int lost = m_lost;
    ASSERT_TRUE(Play([&] { return Keys{Toward(to)}; }, [&] { return m_lost > lost; }, kPatience));
    auto lives = [] {
      auto* hero = RedBlueHero::Find();
      return hero && !hero->isDead() && FindFirst<InputController>();
    };
    ASSERT_TRUE(Play([] { return Keys{}; }, lives, 20));
    Play([] { return Keys{}; }, [] { return false; }, 1);
  }

  // Towards that place, and in time against the speed.
  int Steer(float to) const {
    constexpr float kBrakes = 16;
    const float speed = ball->Get<Body>()->Velocity().x;
    const float ahead = ball->Position().x + speed * std::abs(speed) / (2 * kBrakes);
    return to > ahead + 0.1f ? 1 : to < ahead - 0.1f ? -1 : 0;
  }
  bool Near(float to, float reach) const { return std::abs(ball->Position().x - to) < reach; }
  float Speed() const { return ball->Get<Body>()->Velocity().Length(); }

  void Look() override {
    auto* hero = RedBlueHero::Find();
    ball = hero ? hero->object : nullptr;
    if (m_listens) return;
    m_listens = true;
    GameController::ballHurtEvent.Listen(m_watch.Get(), [this](bool isDead) { m_lost += isDead; });
    GameController::finishEvent.Listen(m_watch.Get(), [this](Vec2, Vec2) { m_atDoors = true; });
  }

  static constexpr float kPatience = 20;
  std::vector<Step> m_plan;
  bool m_listens = false, m_atDoors = false;
  int m_lost = 0;
};

TEST_P(TwoHeroLevel, CanBeWonAlsoAfterALoss) {
  ReadPlan();
  Open(GetParam());
  PlayPlan();
  EXPECT_TRUE(AtDoors());
  EXPECT_EQ(MainModel::levelResult->point, 3);
  EXPECT_EQ(LogCount(LogLevel::Error), 0) << TakeLog();
  if (kWays) WriteScript();
}

INSTANTIATE_TEST_SUITE_P(RedBlue, TwoHeroLevel, testing::ValuesIn(LevelsPlannedIn(kPlans)),
                         [](auto& info) { return Replaced(info.param, "-", ""); });
