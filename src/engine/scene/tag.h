#pragma once
#include <string>
#include <string_view>

class Object;

// An object's tag. It reads, compares and is set like text; objects are found by it without a search.
class Tag {
 public:
  explicit Tag(Object* object) : m_object(object) {}
  Tag(const Tag&) = delete;
  Tag& operator=(const Tag& other) { return *this = std::string_view(other.m_text); }
  Tag& operator=(std::string_view text);

  const std::string& Text() const { return m_text; }
  operator const std::string&() const { return m_text; }
  bool empty() const { return m_text.empty(); }
  friend bool operator==(const Tag& a, const Tag& b) { return a.m_text == b.m_text; }
  friend bool operator==(const Tag& a, std::string_view b) { return a.m_text == b; }

 private:
  Object* m_object;
  std::string m_text;
};
