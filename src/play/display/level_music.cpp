/*
 * Picks and plays the level's music. Begin settles the level's own piece, a boss or a victory
 * takes its place, and after a victory a timed task brings it back. Each start goes through Play,
 * which first stops a return still waiting.
 */
#include "play/display/level_music.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/running_level.h"
#include "play/display/game_play_scene.h"

namespace {
constexpr float kVictoryTime = 4.5f;
}

void LevelMusic::Listen() {
  GameController::bossAppearEvent.Listen(m_display, [this] { OnBossAppear(); });
  GameController::activeZazErorEvent.Listen(m_display, [this](bool isActive, std::string, std::string) {
    Play(isActive ? m_display->m_musicZazEror : m_display->m_musicNormal);
  });
}

void LevelMusic::Begin() {
  auto& own = m_display->m_musicNormal;
  const GameInfo& info = *RunningLevel();
  // own is a reference, so the choice also replaces what later returns play.
  if (Sound chosen = ConfigLoader::instance->GetBackgroundMusic(info.world, info.playMode, own)) own = chosen;
  Play(own);
}

void LevelMusic::Play(const Sound& music, bool loop) {
  m_goingOn.Stop();
  SoundManager::PlaySound(m_display->object->id, music, loop, true);
}

void LevelMusic::OnBossAppear() {
  Play(ConfigLoader::instance->GetBossMusicByMode(RunningLevel()->playMode, m_display->m_musicBoss));
}

void LevelMusic::PlayVictory() {
  Play(m_display->m_musicWinBoss, false);
  m_goingOn = m_display->Run(IGoOn());
}

Task LevelMusic::IGoOn() {
  co_await Seconds(kVictoryTime);
  // Play stops m_goingOn, which is this very task; it must be forgotten first.
  m_goingOn.Forget();
  Play(m_display->m_musicNormal);
}
