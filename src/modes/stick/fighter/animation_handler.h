#pragma once
// Shows the states of a state machine with clips of a figure, and tells by message which ones begin and end.
#include "engine/engine.h"

struct StateNameToAnimationReference {
  std::string stateName;
  std::vector<std::string> animations;  // one of them is picked at random; none: the track fades out
  bool loop = false;
  RECORD(stateName, animations, loop)
};

struct AnimationTransition {  // played in between where `to` follows on `from`
  std::string from, to, transition;
  RECORD(from, to, transition)
};

class AnimationHandler : public Component {
 public:
  Ref<Object> m_stateEnter, m_stateExit;  // they get "OnStateEnter" and "OnStateExit" with the state's name
  Ref<FigureView> m_spine;                // each layer of the machine has the track of its number
  std::vector<StateNameToAnimationReference> m_statesAndAnimations;
  std::vector<AnimationTransition> m_stateTransitions;

  void OnStateEnter(std::string_view state, int layerIndex);
  void OnStateExit(std::string_view state, int layerIndex);
  void PlayNewAnimation(std::string_view target, int layerIndex, bool loop);

 private:
  const StateNameToAnimationReference* GetAnimationForState(std::string_view state) const;
  const AnimationTransition* TryGetTransition(std::string_view from, std::string_view to) const;
};

// Hands the machine's states on, and clears with each new one the triggers that nobody took up.
class StateMachineHandler : public Component {
 public:
  std::vector<std::string> m_ignoreTriggerAutoClear;

  void Created() override;

 private:
  void OnStateEnter(std::string_view state, int layerIndex);
  void OnStateExit(std::string_view state, int layerIndex);

  Ref<StateMachine> m_machine;
  Ref<AnimationHandler> m_animationHandler;
};
