#pragma once
// Conversations: who says what, which lines may follow, and when.
#include <array>
#include <optional>
#include <ranges>
#include <string>
#include <vector>

#include "engine/engine.h"

// Whoever knows the truth of some predicates, such as the player's quests.
class IPredicateEvaluator {
 public:
  virtual ~IPredicateEvaluator() = default;
  virtual std::optional<bool> Evaluate(const std::string& predicate, const std::vector<std::string>& parameters) = 0;
};
using PredicateEvaluators = std::vector<IPredicateEvaluator*>;

// (a or not b) and (c or …). A predicate that nobody knows holds, negated or not.
struct Condition {
  struct Predicate {
    std::string predicate;
    std::vector<std::string> parameters;
    bool negate = false;
    RECORD(predicate, parameters, negate)
    bool Check(const PredicateEvaluators& evaluators) const;
  };
  struct Disjunction {
    std::vector<Predicate> anyOf;
    bool Check(const PredicateEvaluators& evaluators) const;

    template <class Self, class Visit>
    static void EachField(Self& self, Visit&& visit) {
      visit("or", self.anyOf);  // no name for a member in C++
    }
  };
  std::vector<Disjunction> allOf;
  bool Check(const PredicateEvaluators& evaluators) const;

  template <class Self, class Visit>
  static void EachField(Self& self, Visit&& visit) {
    visit("and", self.allOf);
  }
};

struct DialogueNode {
  std::string name;
  bool isPlayerSpeaking = false;
  std::string text;
  std::vector<std::string> children;          // names of the lines that may follow
  std::array<float, 4> rect{0, 0, 200, 100};  // x, y, width and height in an editor
  std::string onEnterAction, onExitAction;    // for the speaker's DialogueTrigger
  Condition condition;
  RECORD(name, isPlayerSpeaking, text, children, rect, onEnterAction, onExitAction, condition)

  bool CheckCondition(const PredicateEvaluators& evaluators) const { return condition.Check(evaluators); }
};

class Dialogue {
 public:
  std::vector<DialogueNode> nodes;  // the first one begins
  Vec2 newNodeOffset{250, 0};       // in an editor, from a line to its new child
  RECORD(nodes, newNodeOffset)

  const std::vector<DialogueNode>& GetAllNodes() const { return nodes; }
  const DialogueNode* GetRootNode() const { return nodes.empty() ? nullptr : &nodes.front(); }
  const DialogueNode* FindNode(const std::string& name) const;  // the last one of that name

  // Sequences of const DialogueNode*, in the order of the parent's list; names without a node are left out.
  auto GetAllChildren(const DialogueNode& parentNode) const {
    return parentNode.children | std::views::transform([this](const std::string& name) { return FindNode(name); }) |
           std::views::filter([](const DialogueNode* node) { return node != nullptr; });
  }
  auto GetChildrenBySpeaker(const DialogueNode& node, bool player) const {
    return GetAllChildren(node) |
           std::views::filter([player](const DialogueNode* child) { return child->isPlayerSpeaking == player; });
  }
  auto GetPlayerChildren(const DialogueNode& currentNode) const { return GetChildrenBySpeaker(currentNode, true); }
  auto GetAIChildren(const DialogueNode& currentNode) const { return GetChildrenBySpeaker(currentNode, false); }
};

// Does what the level binds to one action of a conversation.
class DialogueTrigger : public Component {
 public:
  std::string action;
  BoundCalls onTrigger;
  void Trigger(std::string actionToTrigger);
};
