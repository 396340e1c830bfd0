/*
 * Converts remote text into fields and moves them to and from the cache, with one set of
 * PlainValue specialisations per supported type. Read comes first and Keep only after it has
 * succeeded, because numbers and flags are cached from the parsed field and not from the raw text.
 */
#include "core/remote/remote_value.h"

template <>
bool PlainValue<int>::Read(const std::string& text) {
  auto value = ParseInt(Trim(text));
  if (value) m_field = *value;
  return value.has_value();
}
template <>
std::string PlainValue<int>::Text() const {
  return std::to_string(m_field);
}
template <>
void PlainValue<int>::Restore(const char* key) {
  // The present value is the fallback, so a missing entry changes nothing.
  m_field = Store::GetInt(key, m_field);
}
template <>
void PlainValue<int>::Keep(const char* key, const std::string&) const {
  Store::SetInt(key, m_field);
}

// Blanks and case don't matter: " ON " is true. A word outside both lists, such as "2", returns
// false and leaves the flag.
template <>
bool PlainValue<bool>::Read(const std::string& text) {
  std::string word = ToLower(Trim(text));
  bool yes = word == "true" || word == "1" || word == "yes" || word == "on";
  bool no = word == "false" || word == "0" || word == "no" || word == "off";
  if (yes || no) m_field = yes;
  return yes || no;
}
template <>
std::string PlainValue<bool>::Text() const {
  return m_field ? "true" : "false";
}
template <>
void PlainValue<bool>::Restore(const char* key) {
  // The flag is stored as 1 or 0; a number other than 1 reads as false.
  m_field = Store::GetInt(key, m_field) == 1;
}
template <>
void PlainValue<bool>::Keep(const char* key, const std::string&) const {
  Store::SetInt(key, m_field);
}

template <>
bool PlainValue<float>::Read(const std::string& text) {
  auto value = ParseFloat(Trim(text));
  if (value) m_field = *value;
  return value.has_value();
}
template <>
std::string PlainValue<float>::Text() const {
  return ToText(m_field);
}
template <>
void PlainValue<float>::Restore(const char* key) {
  m_field = Store::GetFloat(key, m_field);
}
template <>
void PlainValue<float>::Keep(const char* key, const std::string&) const {
  Store::SetFloat(key, m_field);
}

// Takes the text as it is, even empty, so a remote value can blank the field.
template <>
bool PlainValue<std::string>::Read(const std::string& text) {
  m_field = text;
  return true;
}
template <>
std::string PlainValue<std::string>::Text() const {
  return m_field;
}
template <>
void PlainValue<std::string>::Restore(const char* key) {
  // An empty entry doesn't override what the field already holds.
  if (std::string text = Store::GetText(key); !text.empty()) m_field = text;
}
template <>
void PlainValue<std::string>::Keep(const char* key, const std::string& raw) const {
  RemoteValue::Keep(key, raw);
}

// Unlike the number list, a blank text empties this one.
bool TextListValue::Read(const std::string& text) {
  m_field.clear();
  if (Trim(text).empty()) return true;
  for (auto& piece : Split(text, ',')) m_field.emplace_back(Trim(piece));
  return true;
}

bool NumberListValue::Read(const std::string& text) {
  if (text.empty() || text == "null") return true;  // keeps the list
  m_field.clear();
  // Brackets become commas, so "[5, 10, x]" splits into pieces of which only 5 and 10 parse. "[]"
  // therefore empties the list, while "" and "null" keep it.
  for (auto& piece : Split(Replaced(Replaced(text, "[", ","), "]", ","), ','))
    if (auto number = ParseInt(Trim(piece))) m_field.push_back(*number);
  return true;
}
