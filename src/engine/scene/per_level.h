#pragma once
// What all objects of a class share within one level; it begins anew with the next one:
//
//   static inline PerLevel<int> s_opened;
//   static inline PerLevel<Event<int>> s_openedEvent;
//   ... ++*s_opened;  (*s_openedEvent)(key);
#include <functional>
#include <optional>

namespace detail {
void AddLevelValue(std::function<void()> renew);
}

void RenewLevelValues();  // for who makes the next level, before it stands

template <class T>
class PerLevel {
 public:
  PerLevel() {
    detail::AddLevelValue([this] { m_value.emplace(); });
  }
  PerLevel(const PerLevel&) = delete;

  T& operator*() { return *m_value; }
  T* operator->() { return &*m_value; }

 private:
  std::optional<T> m_value{std::in_place};
};
