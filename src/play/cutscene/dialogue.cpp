#include "play/cutscene/dialogue.h"

#include <algorithm>

COMPONENT(DialogueTrigger, Component) {
  FIELDS(action, onTrigger);
  METHODS(Trigger);
}

void DialogueTrigger::Trigger(std::string actionToTrigger) {
  if (actionToTrigger == action) CallAll(onTrigger);
}

const DialogueNode* Dialogue::FindNode(const std::string& name) const {
  auto found = std::find_if(nodes.rbegin(), nodes.rend(), [&](const DialogueNode& node) { return node.name == name; });
  return found == nodes.rend() ? nullptr : &*found;
}

bool Condition::Check(const PredicateEvaluators& evaluators) const {
  return std::ranges::all_of(allOf, [&](const Disjunction& part) { return part.Check(evaluators); });
}

bool Condition::Disjunction::Check(const PredicateEvaluators& evaluators) const {
  return std::ranges::any_of(anyOf, [&](const Predicate& predicate) { return predicate.Check(evaluators); });
}

bool Condition::Predicate::Check(const PredicateEvaluators& evaluators) const {
  return std::ranges::none_of(evaluators, [&](IPredicateEvaluator* evaluator) {
    return evaluator->Evaluate(predicate, parameters) == negate;  // no answer equals neither
  });
}
