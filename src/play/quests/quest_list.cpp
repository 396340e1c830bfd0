/*
 * Keeps the progress of the quests given in a level and pays for the finished ones. Completion
 * reaches QuestList::CompleteObjective from a QuestCompletion component or from the check of
 * conditions. It records the objective, pays if the quest is now complete, then fires onUpdate.
 * The list also answers predicates about its own quests, so that conditions can ask for them.
 */
#include "play/quests/quest_list.h"

#include <algorithm>

#include "core/game_controller.h"

COMPONENT(QuestList, Component) { METHODS(CompleteObjectivesPredicates); }
COMPONENT(QuestCompletion, Component) {
  FIELDS(quest, objective);
  METHODS(CompleteObjective);
}

bool QuestStatus::IsObjectiveComplete(const std::string& reference) const {
  return std::ranges::find(completedObjectives, reference) != completedObjectives.end();
}

void QuestStatus::CompleteObjective(const std::string& reference) {
  if (quest->HasObjective(reference)) completedObjectives.push_back(reference);
}

bool QuestStatus::IsComplete() const {
  // A quest without objectives counts as complete from the start, but its reward still waits for a
  // call of QuestList::CompleteObjective.
  return std::ranges::all_of(quest->objectives,
                             [this](const Objective& each) { return IsObjectiveComplete(each.reference); });
}

void QuestList::AddQuest(const Quest* quest) {
  if (HasQuest(quest)) return;
  statuses.push_back({quest, {}});
  onUpdate();
}

void QuestList::CompleteObjective(const Quest* quest, const std::string& objective) {
  auto status = std::ranges::find(statuses, quest, &QuestStatus::quest);
  if (status == statuses.end()) return;
  status->CompleteObjective(objective);
  // The exchange marks the quest as rewarded in the same step as the test, so a later call for the
  // same quest doesn't pay again.
  if (status->IsComplete() && !std::exchange(status->rewarded, true)) GiveReward(*quest);
  onUpdate();
}

// All but the first reward's coins: those pays who takes the quest back.
void QuestList::GiveReward(const Quest& quest) const {
  // Rewards of 10 coins and 1 heart, then 5 coins and no heart, pay 5 coins and 1 heart here.
  int coins = 0, hearts = 0;
  for (const QuestReward& reward : quest.rewards) {
    if (&reward != &quest.rewards.front()) coins += reward.coin;
    hearts += reward.heart;
  }
  Object* hero = FindTagged("Player");
  Vec3 from = (hero ? hero : object)->Position();
  if (coins > 0) {
    GameController::UpdateCoin(coins);
    GameController::GetCoinAdsIngame(coins, from);
  }
  if (hearts > 0) GameController::UpdateHeart(hearts, from);
}

void QuestList::CompleteObjectivesPredicates() {
  auto evaluators = object->GetAll<IPredicateEvaluator>();
  // Adding a quest can move the statuses in memory, hence the index and the copied quest pointer.
  // The size is read again on each round, so a quest added meanwhile is checked too.
  for (std::size_t i = 0; i < statuses.size(); ++i) {  // what hears of a change may add a quest
    const Quest* quest = statuses[i].quest;
    for (const Objective& objective : quest->objectives)
      if (objective.usesCondition && !statuses[i].IsObjectiveComplete(objective.reference) &&
          objective.completionCondition.Check(evaluators))
        CompleteObjective(quest, objective.reference);
  }
}

bool QuestList::IsQuestCompleted(const Quest* quest) const {
  const QuestStatus* status = GetQuestStatus(quest);
  return status && status->IsComplete();
}

const QuestStatus* QuestList::GetQuestStatus(const Quest* quest) const {
  auto found = std::ranges::find(statuses, quest, &QuestStatus::quest);
  return found == statuses.end() ? nullptr : &*found;
}

std::optional<bool> QuestList::Evaluate(const std::string& predicate, const std::vector<std::string>& parameters) {
  const Quest* quest = parameters.empty() ? nullptr : Quest::GetByName(parameters[0]);
  if (predicate == "HasQuest") return HasQuest(quest);
  if (predicate == "CompletedQuest") return IsQuestCompleted(quest);
  // No value means that the predicate isn't one of these two, which is not the same as false.
  return std::nullopt;
}

void QuestCompletion::CompleteObjective() {
  if (auto* quests = FindFirst<QuestList>()) quests->CompleteObjective(quest, objective);
}
