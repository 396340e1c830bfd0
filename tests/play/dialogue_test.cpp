/*
 * Feeds JSON text through ParseRecord and checks what the resulting dialogue records answer. A
 * condition is an "and" list of "or" groups, judged against a list of evaluators that may each
 * decline to answer. A dialogue is a list of nodes that refer to their children by name.
 */
#include "play/cutscene/dialogue.h"

#include <gtest/gtest.h>

namespace {

struct Knows : IPredicateEvaluator {
  explicit Knows(std::vector<std::string> done) : m_done(std::move(done)) {}
  std::optional<bool> Evaluate(const std::string& predicate, const std::vector<std::string>& parameters) override {
    // No answer is not the same as false: the "seen" row stays true even though it is negated.
    if (predicate != "done") return std::nullopt;
    return std::ranges::count(m_done, parameters.at(0)) > 0;
  }
  std::vector<std::string> m_done;
};

}  // namespace

TEST(DialogueTest, ConditionsAskAllWhoKnow) {
  Knows ann({"key", "door"}), bob({"door"});
  struct Row {
    const char* condition;
    bool withNobody, withAnn, withBoth;
  };
  // Evaluators that answer must agree. For "key", ann says yes and bob no, so it holds with ann
  // and fails with both; asked of nobody, it holds. An "or" without terms fails even then.
  for (auto [text, withNobody, withAnn, withBoth] : {
           Row{R"({})", true, true, true},
           {R"({"and": [{"or": []}]})", false, false, false},
           {R"({"and": [{"or": [{"predicate": "done", "parameters": ["door"]}]}]})", true, true, true},
           {R"({"and": [{"or": [{"predicate": "done", "parameters": ["key"]}]}]})", true, true, false},
           {R"({"and": [{"or": [{"predicate": "done", "parameters": ["key"], "negate": true}]}]})", true, false, false},
           {R"({"and": [{"or": [{"predicate": "seen", "negate": true}]}]})", true, true, true},
           {R"({"and": [{"or": [{"predicate": "done", "parameters": ["cup"]},
                                {"predicate": "done", "parameters": ["door"]}]},
                        {"or": [{"predicate": "done", "parameters": ["cup"]}]}]})",
            true, false, false},
       }) {
    auto condition = ParseRecord<Condition>(text, "condition");
    ASSERT_TRUE(condition) << text;
    EXPECT_EQ(condition->Check({}), withNobody) << text;
    EXPECT_EQ(condition->Check({&ann}), withAnn) << text;
    EXPECT_EQ(condition->Check({&ann, &bob}), withBoth) << text;
  }
}

// The children follow the root's own list, not the order of the nodes, and "gone", which has no
// node, is passed over.
TEST(DialogueTest, ChildrenComeInOrderAndBySpeaker) {
  auto dialogue = ParseRecord<Dialogue>(R"({"nodes": [
    {"name": "hello", "children": ["yes", "gone", "hint", "no"]},
    {"name": "no", "isPlayerSpeaking": true}, {"name": "hint"}, {"name": "yes", "isPlayerSpeaking": true}]})",
                                        "dialogue");
  ASSERT_TRUE(dialogue);
  auto names = [](auto&& nodes) {
    std::string all;
    for (const DialogueNode* node : nodes) all += node->name + ' ';
    return all;
  };
  const DialogueNode& root = *dialogue->GetRootNode();
  EXPECT_EQ(names(dialogue->GetAllChildren(root)), "yes hint no ");
  EXPECT_EQ(names(dialogue->GetPlayerChildren(root)), "yes no ");
  EXPECT_EQ(names(dialogue->GetAIChildren(root)), "hint ");
  EXPECT_EQ(Dialogue().GetRootNode(), nullptr);
}
