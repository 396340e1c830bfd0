/*
 * Turns comma-joined text of the settings store into lists and back. The text versions touch the
 * store, and the number versions convert on top of them, so an entry must not contain a comma
 * itself.
 */
#include "core/save/saved_list.h"

std::vector<std::string> LoadTexts(const std::string& key) {
  std::string text = Store::GetText(key);
  return text.empty() ? std::vector<std::string>() : Split(text, ',');
}

std::vector<int> LoadNumbers(const std::string& key) {
  std::vector<int> numbers;
  for (auto& text : LoadTexts(key))
    if (auto number = ParseInt(Trim(text))) numbers.push_back(*number);
  return numbers;
}

// "3,x,1" gives {3, 0, 1} here, where LoadNumbers would give {3, 1} and shift the later levels.
std::vector<int> LoadStars(const std::string& key) {
  std::vector<int> stars;
  for (auto& text : LoadTexts(key)) stars.push_back(ParseInt(Trim(text)).value_or(0));
  return stars;
}

void SaveList(const std::string& key, const std::vector<std::string>& texts) {
  Store::SetText(key, Join(texts, ","));
  Store::Flush();
}

void SaveList(const std::string& key, const std::vector<int>& numbers) {
  std::vector<std::string> texts;
  for (int number : numbers) texts.push_back(std::to_string(number));
  SaveList(key, texts);
}
