#pragma once
#include <string>
#include <vector>

#include "engine/engine.h"

// A cutscene: the player lets go of the controls, bars close around the scene, its timeline plays, and all is given
// back. The ball's touch starts it, or its key. Its object is gone afterwards, with all that stands below it.
class ObjectActions : public Component {
 public:
  enum class State { None, Begin, BeginFinish, Finish };

  std::string triggerKey;  // "" is a key like any other
  float transitionDuration = 2;
  bool activeBeginTransition = true, activeFinishTransition = true;  // close the whole screen for a moment
  bool stopMusic = true;
  bool m_canSkip = false;  // needs a signal "cutscene-finish" in the timeline, where a skip goes on

  // --- Called by the timeline ---
  void OnBeginFinish();  // the rest runs fast behind the bars …
  void OnFinish();       // … up to here
  void SkipCutscene();

  float GetCutsceneFinishTime() const;  // -1: there is none

  void Created() override;
  void Started() override;
  void Destroyed() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  void OnNextAction();
  void OnPause(bool pause);
  void OnActiveGroups(bool active, std::vector<std::string> groups);
  void OnUpdateSpeed(float value) { m_playable->SetSpeed(value); }
  void OnSkip();
  void OnBallHurt(bool isDead);
  void OnRevived();
  void OnFinishLevel();
  void OnRestartLevel();
  Task DelayStartCutScene();
  void PlayScene();
  void Leave();
  void GiveBackInput();
  void MuteMusic(bool mute);

  Ref<Timeline> m_playable;
  State m_state = State::None;
  bool m_actived = false;     // touched
  bool m_ending = false;      // it is on its way to the end
  bool m_ballDead = false;    // and not yet revived
  bool m_restarting = false;  // the level is
  bool m_levelOver = false;   // at the goal nobody gets the controls back
  bool m_muted = false;       // the music, by this scene
};

// A scene that plays once while the player goes on.
class ObjectCutsceneIndependent : public Component {
 public:
  std::string m_triggerKey;

  void Created() override;
  void AreaEntered(Collider* other) override;

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  void PlayOnce();

  bool m_played = false;
};
