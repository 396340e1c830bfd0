#pragma once
// Lists in the settings store: the entries joined by ",". An absent key and "" are an empty list here.
#include <string>
#include <vector>

#include "engine/engine.h"

std::vector<std::string> LoadTexts(const std::string& key);
std::vector<int> LoadNumbers(const std::string& key);  // damaged entries are left out
std::vector<int> LoadStars(const std::string& key);  // by level: a damaged entry counts 0, the others keep their place
template <class E>
std::vector<E> LoadNames(const std::string& key) {  // enum values by name; unknown ones are left out
  std::vector<E> values;
  for (auto& name : LoadTexts(key))
    if (auto value = ParseEnum<E>(name)) values.push_back(*value);
  return values;
}

// These write and flush.
void SaveList(const std::string& key, const std::vector<std::string>& texts);
void SaveList(const std::string& key, const std::vector<int>& numbers);
template <class E>
requires std::is_enum_v<E>
void SaveList(const std::string& key, const std::vector<E>& values) {
  std::vector<std::string> names;
  for (E value : values) names.emplace_back(EnumName(value));
  SaveList(key, names);
}
