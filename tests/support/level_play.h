#pragma once
// The real game in one level, played by a small player that sees what happens and holds keys.
// With BOSS_SHOTS=FOLDER it leaves a picture of each second there.
#include <cstdlib>
#include <functional>

#include "core/game_controller.h"
#include "core/main_model.h"
#include "engine/app/script.h"
#include "play/level/level_trial.h"
#include "play/panels/panel_boost_items.h"
#include "support/world.h"

class LevelPlay : public WorldTest {
 protected:
  struct Keys {
    int direction = 0;  // -1 left, 1 right
    bool jump = false;
    bool fight = false, dash = false;  // of the stick fighter
  };
  using Player = std::function<Keys()>;  // asked before every frame
  using Condition = std::function<bool()>;

  void Open(const std::string& level) {
    LeaveNothingToChance();
    ResetLogCounts();
    ASSERT_TRUE(LevelTrial::Start(app, "level-" + level));
    m_watch = NewObject("watch")->Add<LevelTrial>();
    MainModel::totalHeart = kHearts;  // it isn't the best of players
    Look();
  }

  // Plays until the condition holds; false when it doesn't in that time, or the hero is lost for good.
  bool Play(const Player& player, const Condition& until, float seconds) {
    for (float end = Time::Now() + seconds; Time::Now() < end && !until();) {
      if (auto* offers = FindFirst<PanelBoostItems>()) offers->CloseOnclick();
      Hold(ball && Plays() ? player() : Keys{});
      app.Step(1.0f / 60, false);
      Look();
      if (const char* folder = std::getenv("BOSS_SHOTS"); folder && ++m_frames % 60 == 0)
        app.Screenshot(fmt::format("{}/{:03}.png", folder, m_frames / 60));
    }
    Hold({});
    return until();
  }

  int Toward(float x, float slack = 0.2f) const {
    float way = x - ball->Position().x;
    return way > slack ? 1 : way < -slack ? -1 : 0;
  }

  static constexpr int kHearts = 20;
  Ref<Object> ball;         // or the hero of another mode
  Ref<LevelTrial> m_watch;  // listens as long as the game runs

  virtual bool Plays() const { return true; }  // or it lets go of all keys
  virtual void Look() {                        // a level that begins again has a new hero
    if (!ball) ball = FindTagged("Player");
  }

 private:
  void Hold(Keys keys) {
    auto set = [](Key key, bool before, bool now) {
      if (before != now) Input::FeedKey(key, now);
    };
    set(Key::Left, m_held.direction < 0, keys.direction < 0);
    set(Key::Right, m_held.direction > 0, keys.direction > 0);
    set(Key::Space, m_held.jump, keys.jump);
    set(Key::S, m_held.fight, keys.fight);
    set(Key::D, m_held.dash, keys.dash);
    m_held = keys;
  }

  Keys m_held;
  int m_frames = 0;
};
