#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

class GamePlayScene;

// The music of the running level: its own piece, and what takes its place for a boss and for the big form.
class LevelMusic {
 public:
  explicit LevelMusic(GamePlayScene* display) : m_display(display) {}
  void Listen();
  void Begin();        // with what the world or the mode has chosen
  void PlayVictory();  // over a boss; the level's own piece follows

 private:
  void Play(const Sound& music, bool loop = true);
  void OnBossAppear();
  Task IGoOn();

  GamePlayScene* const m_display;
  TaskSlot m_goingOn;
};
