#pragma once
// The real game in one level, played by a small player that sees what happens and holds keys.
// With BOSS_SHOTS=FOLDER it leaves a picture of each second there; for WAYS=FOLDER see WriteWay.
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>

#include "core/game_controller.h"
#include "core/main_model.h"
#include "engine/app/script.h"
#include "play/level/level_trial.h"
#include "play/panels/panel_boost_items.h"
#include "support/world.h"

// The levels that a folder has plans for.
inline std::vector<std::string> LevelsPlannedIn(const std::filesystem::path& folder) {
  std::vector<std::string> levels;
  for (auto& plan : std::filesystem::directory_iterator(folder)) levels.push_back(plan.path().stem());
  std::ranges::sort(levels);
  return levels;
}

class LevelPlay : public WorldTest {
 protected:
  struct Keys {
    int direction = 0;  // -1 left, 1 right
    bool jump = false;
    bool fight = false, dash = false;  // of the stick fighter
    bool switchHero = false;           // to the other one of two
  };
  using Player = std::function<Keys()>;  // asked every m_lag frames
  using Condition = std::function<bool()>;

  void Open(const std::string& level) {
    LeaveNothingToChance();
    ResetLogCounts();
    ASSERT_TRUE(LevelTrial::Start(app, "level-" + level));
    m_watch = NewObject("watch")->Add<LevelTrial>();
    if (!kWays) MainModel::totalHeart = kHearts;  // it isn't the best of players
    m_level = level;
    Look();
  }

  // As slowly as a player who needs a fifth of a second; LAG=FRAMES makes another fight of it.
  void ThinkLikePeople() {
    const char* lag = std::getenv("LAG");
    m_lag = lag ? std::atoi(lag) : 12;
  }

  // How far the ball may run until the player thinks again.
  float RunPerThought() const { return 10 * static_cast<float>(m_lag) / 60; }

  // Plays until the condition holds; false when it doesn't in that time, or the hero is lost for good.
  bool Play(const Player& player, const Condition& until, float seconds) {
    const int patience = m_frames + static_cast<int>(seconds * 60 * 4);  // while time is held
    for (float end = Time::Now() + seconds; Time::Now() < end && m_frames < patience && !until();) {
      if (auto* offers = FindFirst<PanelBoostItems>()) Close(*offers);
      if (m_frames % m_lag == 0) m_keys = ball && Plays() ? player() : Keys{};
      Hold(m_keys);
      app.Step(1.0f / 60, false);
      Look();
      ++m_frames;
      if (const char* folder = std::getenv("BOSS_SHOTS"); folder && m_frames % 60 == 0)
        app.Screenshot(fmt::format("{}/{:03}.png", folder, m_frames / 60));
    }
    Hold({});
    return until();
  }

  // Plays to the door and writes all input as a script, for "way play".
  void WriteWay(const Player& player) {
    GameController::finishEvent.Listen(m_watch.Get(), [this](Vec2, Vec2) { m_atDoor = true; });
    EXPECT_TRUE(Play(
        player, [this] { return m_atDoor; }, 400));
    WriteScript();
  }
  void WriteScript() const {  // of all input until now, if it leads to the door
    if (HasFailure()) return;
    std::ofstream(fmt::format("{}/{}.txt", kWays, m_level)) << m_script;
  }

  int Toward(float x, float slack = 0.2f) const {
    float way = x - ball->Position().x;
    return way > slack ? 1 : way < -slack ? -1 : 0;
  }

  template <class Platform>
  static bool PlatformAt(float x) {
    return std::ranges::any_of(FindAll<Platform>(),
                               [x](auto* platform) { return std::abs(platform->object->Position().x - x) < 0.3f; });
  }

  static inline const char* const kWays = std::getenv("WAYS");  // the folder for them
  static constexpr int kHearts = 20;
  int m_lag = 1;            // frames that the player needs to think
  Ref<Object> ball;         // or the hero of another mode
  Ref<LevelTrial> m_watch;  // listens as long as the game runs

  virtual bool Plays() const { return true; }  // or it lets go of all keys
  virtual void Look() {                        // a level that begins again has a new hero
    if (!ball) ball = FindTagged("Player");
  }

 private:
  void Note(const std::string& input) {
    m_script += fmt::format("{:<8.3f} {}\n", std::max(0.0f, (m_frames - 0.5f) / 60), input);
  }
  void Close(PanelBoostItems& offers) {
    if (!kWays) return offers.CloseOnclick();
    if (m_frames % 30 != 0) return;
    Vec2 place = Camera::Current()->ToViewport(offers.object->Find("panel/close")->Position());
    Touch({place.x, 1 - place.y}, m_frames % 60 == 0);
  }
  void Touch(Vec2 place, bool down) {
    Input::FeedTouch(1, place, down);
    Note(down ? fmt::format("touch {:.3f} {:.3f}", place.x, place.y) : "lift");
  }
  void Hold(Keys keys) {
    auto set = [this](Key key, const char* name, bool before, bool now) {
      if (before == now) return;
      Input::FeedKey(key, now);
      Note(fmt::format("{} {}", now ? "hold" : "release", name));
    };
    set(Key::Left, "left", m_held.direction < 0, keys.direction < 0);
    set(Key::Right, "right", m_held.direction > 0, keys.direction > 0);
    set(Key::Space, "space", m_held.jump, keys.jump);
    set(Key::S, "s", m_held.fight, keys.fight);
    set(Key::D, "d", m_held.dash, keys.dash);
    if (keys.switchHero != m_held.switchHero) Touch(kSwitchButton, keys.switchHero);
    m_held = keys;
  }

  static constexpr Vec2 kSwitchButton{0.807f, 0.823f};
  Keys m_keys, m_held;  // wanted and pressed
  int m_frames = 0;
  bool m_atDoor = false;
  std::string m_level, m_script;
};
