/*
 * Turns the enter and exit events of a state machine into clips on a figure's tracks and messages
 * to other objects. StateMachineHandler subscribes when it is created and passes each event on;
 * AnimationHandler looks the state up in its table, picks a clip and puts it on the layer's track.
 * Where a transition is listed between the clip now on that track and the new one, it goes first.
 */
#include "modes/stick/fighter/animation_handler.h"


COMPONENT(AnimationHandler, Component) {
  FIELDS(m_stateEnter, m_stateExit, m_spine, m_statesAndAnimations, m_stateTransitions);
}
COMPONENT(StateMachineHandler, Component) { FIELDS(m_ignoreTriggerAutoClear); }

namespace {
constexpr float kFadeOut = 0.1f;
}

void AnimationHandler::OnStateEnter(std::string_view state, int layerIndex) {
  auto* row = GetAnimationForState(state);
  if (!row) return;
  // A state without clips ends here, before the enter message is sent.
  if (row->animations.empty()) return m_spine->Empty(layerIndex, kFadeOut);
  PlayNewAnimation(PickRandom(row->animations), layerIndex, row->loop);
  if (m_stateEnter) Send(m_stateEnter, "OnStateEnter", row->stateName);
}

void AnimationHandler::OnStateExit(std::string_view state, int layerIndex) {
  auto* row = GetAnimationForState(state);
  if (row && m_stateExit) Send(m_stateExit, "OnStateExit", row->stateName);
}

void AnimationHandler::PlayNewAnimation(std::string_view target, int layerIndex, bool loop) {
  // The old clip must be read before Play replaces it. The transition runs once, and the target
  // waits behind it with its own loop setting.
  auto* between = TryGetTransition(m_spine->ClipOn(layerIndex), target);
  if (!between) {
    m_spine->Play(layerIndex, target, loop);
    return;
  }
  m_spine->Play(layerIndex, between->transition, false);
  m_spine->Queue(layerIndex, target, loop);
}

const StateNameToAnimationReference* AnimationHandler::GetAnimationForState(std::string_view state) const {
  // With two rows for one state the first wins. The pointer leads into the vector, so it holds
  // only while the table is unchanged.
  auto found = std::ranges::find(m_statesAndAnimations, state, &StateNameToAnimationReference::stateName);
  return found == m_statesAndAnimations.end() ? nullptr : &*found;
}

const AnimationTransition* AnimationHandler::TryGetTransition(std::string_view from, std::string_view to) const {
  auto found =
      std::ranges::find_if(m_stateTransitions, [&](const auto& each) { return each.from == from && each.to == to; });
  return found == m_stateTransitions.end() ? nullptr : &*found;
}

void StateMachineHandler::Created() {
  m_machine = Get<StateMachine>();
  m_animationHandler = Get<AnimationHandler>();
  m_machine->enterEvent.Listen(this, &StateMachineHandler::OnStateEnter);
  m_machine->exitEvent.Listen(this, &StateMachineHandler::OnStateExit);
}

void StateMachineHandler::OnStateEnter(std::string_view state, int layerIndex) {
  m_animationHandler->OnStateEnter(state, layerIndex);
  // A trigger left set could fire a later transition that nobody asked for. Names in
  // m_ignoreTriggerAutoClear stay set across states.
  for (const std::string& trigger : m_machine->Parameters(ParameterKind::Trigger))
    if (std::ranges::find(m_ignoreTriggerAutoClear, trigger) == m_ignoreTriggerAutoClear.end())
      m_machine->ResetTrigger(trigger);
}

void StateMachineHandler::OnStateExit(std::string_view state, int layerIndex) {
  m_animationHandler->OnStateExit(state, layerIndex);
}
