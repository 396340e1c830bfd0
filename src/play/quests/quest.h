#pragma once
// Small tasks inside a level, from assets/config/quests.json.
#include <string>
#include <string_view>
#include <vector>

#include "play/cutscene/dialogue.h"

struct Objective {
  std::string reference;  // its name within the quest
  std::string description;
  bool usesCondition = false;  // completes itself when the condition holds
  Condition completionCondition;
  RECORD(reference, description, usesCondition, completionCondition)
};

struct QuestReward {
  int coin = 0, heart = 0;
  RECORD(coin, heart)
};

struct Quest {
  std::string name;
  std::vector<Objective> objectives;
  std::vector<QuestReward> rewards;
  RECORD(name, objectives, rewards)

  std::string GetTitle() const;  // the name with spaces for "_"
  int GetObjectiveCount() const { return static_cast<int>(objectives.size()); }
  bool HasObjective(std::string_view reference) const;

  static const Quest* GetByName(std::string_view name);  // none when there is no such quest
};

template <>
struct JsonForm<const Quest*> {  // level data names quests
  static void Read(const Json& from, const Quest*& to);
  static Json Write(const Quest* quest) { return quest ? quest->name : ""; }
};
