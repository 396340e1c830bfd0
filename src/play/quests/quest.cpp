/*
 * Loads the quests from the config once, at the first lookup, and finds them by name, also for
 * level data that refers to one.
 */
#include "play/quests/quest.h"

#include <algorithm>

std::string Quest::GetTitle() const {
  std::string title = name;
  std::ranges::replace(title, '_', ' ');
  return title;
}

bool Quest::HasObjective(std::string_view reference) const {
  return std::ranges::find(objectives, reference, &Objective::reference) != objectives.end();
}

const Quest* Quest::GetByName(std::string_view name) {
  // The list is const once loaded, so the pointers handed out stay valid and quests can be
  // compared by address.
  static const std::vector<Quest> s_all = [] {
    std::vector<Quest> all;
    if (const Json* file = LoadConfig("quests")) ReadJson(*file, all);
    return all;
  }();
  auto found = std::ranges::find(s_all, name, &Quest::name);
  return found == s_all.end() ? nullptr : &*found;
}

void JsonForm<const Quest*>::Read(const Json& from, const Quest*& to) {
  std::string name;
  ReadJson(from, name);
  to = Quest::GetByName(name);
  // An empty name stands for no quest and leaves null; an unknown one is an error in the data.
  if (!to && !name.empty()) throw BadData("the name of a quest is needed", from);
}
