/*
 * Loads graphs of states and runs them, each layer on its own but all on the same parameters.
 * Loading turns the condition texts into comparisons once, so a frame only compares floats. The
 * setters merely store values; Advance later looks for a due transition in each layer, uses up its
 * triggers, and sends the exit and then the enter event. Handlers may end the component, so Doomed
 * is asked between these steps.
 */
#include "engine/anim/state_machine.h"

#include "engine/anim/playhead.h"
#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/data/catalogue.h"
#include "engine/data/text.h"
#include "engine/scene/registry.h"

COMPONENT(StateMachine, Component) { FIELDS(graph); }

namespace {

bool Equal(float a, float b) { return a == b; }
bool Unequal(float a, float b) { return a != b; }

// A lone name asks for a value other than 0, and with "!" for 0: "!IsGround" becomes IsGround ==
// 0. "SpeedX > 0.5" becomes the parameter, the function for ">" and 0.5. The spaces matter:
// "SpeedX>0.5" is one word and throws as an unknown parameter.
StateTransition::Condition ParseCondition(std::string text, const StateGraph& graph) {
  static const std::map<std::string, bool (*)(float, float)> kComparisons{
      {"==", Equal},
      {"!=", Unequal},
      {">", [](float a, float b) { return a > b; }},
      {"<", [](float a, float b) { return a < b; }},
      {">=", [](float a, float b) { return a >= b; }},
      {"<=", [](float a, float b) { return a <= b; }},
  };
  bool negated = text.starts_with('!');
  auto words = Split(text.substr(negated), ' ');
  if (!graph.parameters.contains(words[0])) throw BadData("there is no parameter \"" + words[0] + "\"");
  if (words.size() == 1) return {words[0], negated ? Equal : Unequal, 0};

  // Any count but three words takes the same way out as an unknown comparison or a bad number.
  auto comparison = words.size() == 3 ? kComparisons.find(words[1]) : kComparisons.end();
  auto value = words.size() == 3 ? ParseFloat(words[2]) : std::nullopt;
  if (comparison == kComparisons.end() || !value) throw BadData("\"" + text + "\" is no condition");
  return {words[0], comparison->second, *value};
}

// Takes the conditions apart; transitions that can't work are logged and left out.
void Finish(std::vector<StateTransition>& transitions, const StateLayer& layer, const StateGraph& graph,
            const std::string& where) {
  std::erase_if(transitions, [&](StateTransition& transition) {
    try {
      if (!layer.states.contains(transition.to)) throw BadData("there is no such state");
      for (const std::string& text : transition.when) transition.conditions.push_back(ParseCondition(text, graph));
      return false;
    } catch (const BadData& bad) {
      LogWarning("{} to {}: {}", where, transition.to, bad.what());
      return true;
    }
  });
}

std::shared_ptr<const StateGraph> LoadGraph(const std::string& file) {
  return std::make_shared<StateGraph>(StateGraph::Read(ReadJsonFile(file), file));
}
// Initialising this constant is what registers the loader; no other code here has to call it.
const bool kLoadsGraphs = AddLoader(LoadGraph);
}  // namespace

StateGraph StateGraph::Read(const Json& json, const std::string& file) {
  StateGraph graph;
  ReadJson(json, graph);
  for (StateLayer& layer : graph.layers) {
    // A missing start fails the whole graph, while a bad transition only costs itself. Together
    // with Finish this leaves no way into an unknown state, which Due relies on when it calls
    // states.at.
    if (!layer.states.contains(layer.start)) throw BadData("there is no start state \"" + layer.start + "\"");
    Finish(layer.any, layer, graph, file + ": any");
    for (auto& [state, transitions] : layer.states) Finish(transitions, layer, graph, file + ": " + state);
  }
  return graph;
}

// The view points into the layer's own string, so it must not be kept past the next transition. It
// is empty for a layer out of range or not yet started.
std::string_view StateMachine::State(int layer) const {
  return layer >= 0 && layer < std::ssize(m_layers) ? m_layers[layer].state : std::string_view();
}

void StateMachine::Set(std::string_view name, float value) {
  auto found = m_values.find(name);
  if (found == m_values.end()) {
    if (!graph || !graph->parameters.contains(std::string(name)))
      LogWarning("State machine {} ({}) has no parameter \"{}\"", graph.Address(), object->name, name);
    // An undeclared name gets a value all the same, so the warning comes once per name and not
    // with each call.
    found = m_values.emplace(name, 0.0f).first;
  }
  found->second = value;
}

float StateMachine::GetFloat(std::string_view name) const {
  auto found = m_values.find(name);
  // A parameter that was never set reads as 0, so "!IsGround" holds from the start.
  return found == m_values.end() ? 0 : found->second;
}

std::vector<std::string> StateMachine::Parameters(ParameterKind kind) const {
  std::vector<std::string> names;
  if (!graph) return names;
  for (const auto& [name, itsKind] : graph->parameters)
    if (itsKind == kind) names.push_back(name);
  return names;
}

void StateMachine::Advance() {
  // While game time is held nothing moves, not even a transition without a waiting time; triggers
  // set meanwhile stay for later.
  if (!graph || Time::Delta() == 0) return;
  m_layers.resize(graph->layers.size());
  for (std::size_t i = 0; i < m_layers.size() && !Doomed(); i++) AdvanceLayer(i);
}

void StateMachine::AdvanceLayer(std::size_t index) {
  Layer& now = m_layers[index];
  const StateLayer& layer = graph->layers[index];
  // The first call only enters the start state; its transitions are tried from the next one on.
  if (now.state.empty()) return Enter(index, layer.start);
  now.time += Time::Delta();
  const StateTransition* due = Due(layer, now);
  if (!due) return;
  // Triggers are reset before the events, so one that a handler sets again survives. The values
  // are shared: a trigger used up here is gone for the layers after this one in the same frame.
  for (const auto& condition : due->conditions)
    if (graph->parameters.at(condition.parameter) == ParameterKind::Trigger) ResetTrigger(condition.parameter);
  exitEvent(now.state, static_cast<int>(index));
  if (!Doomed()) Enter(index, due->to);
}

void StateMachine::Enter(std::size_t index, const std::string& state) {
  m_layers[index] = {state, 0};
  enterEvent(state, static_cast<int>(index));
}

const StateTransition* StateMachine::Due(const StateLayer& layer, const Layer& now) const {
  auto isDue = [&](const StateTransition& transition) {
    // The rounding forgives sums of frame times that fall just short: with `after` at 0.5, a time
    // of 0.49995 is enough.
    return now.time > transition.after - kClipRounding &&
           std::all_of(transition.conditions.begin(), transition.conditions.end(), [&](const auto& condition) {
             return condition.holds(GetFloat(condition.parameter), condition.value);
           });
  };
  // Without the check on the goal, such a transition would enter its own state again each frame
  // while its conditions hold. In both lists the first one due wins.
  for (const StateTransition& transition : layer.any)
    if (transition.to != now.state && isDue(transition)) return &transition;
  // Here a transition may lead back to its own state, which starts its time anew and sends both
  // events.
  for (const StateTransition& transition : layer.states.at(now.state))
    if (isDue(transition)) return &transition;
  return nullptr;
}
