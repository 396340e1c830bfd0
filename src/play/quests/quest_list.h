#pragma once
#include "play/quests/quest.h"

// One quest that the player has been given.
struct QuestStatus {
  const Quest* quest;
  std::vector<std::string> completedObjectives;  // in the order of completion
  bool rewarded = false;

  int GetCompletedCount() const { return static_cast<int>(completedObjectives.size()); }
  bool IsObjectiveComplete(const std::string& reference) const;
  void CompleteObjective(const std::string& reference);
  bool IsComplete() const;
};

// The level's quests. They end with it.
class QuestList : public Component, public IPredicateEvaluator {
 public:
  Event<> onUpdate;  // after every change

  void AddQuest(const Quest* quest);
  void CompleteObjective(const Quest* quest, const std::string& objective);
  void CompleteObjectivesPredicates();  // those whose condition holds

  bool HasQuest(const Quest* quest) const { return GetQuestStatus(quest); }
  bool IsQuestCompleted(const Quest* quest) const;
  const QuestStatus* GetQuestStatus(const Quest* quest) const;
  const std::vector<QuestStatus>& GetStatuses() const { return statuses; }
  std::optional<bool> Evaluate(const std::string& predicate, const std::vector<std::string>& parameters) override;

 private:
  void GiveReward(const Quest& quest) const;

  std::vector<QuestStatus> statuses;  // in the order in which they were given
};

// Completes an objective, for whatever has to be found or done.
class QuestCompletion : public Component {
 public:
  const Quest* quest = nullptr;
  std::string objective;
  void CompleteObjective();
};
