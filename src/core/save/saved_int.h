#pragma once
// A number that lives in the settings store: reading reads it there, assigning stores it at once.
#include <functional>

#include "engine/engine.h"

class SavedInt {
 public:
  explicit SavedInt(const char* key, std::function<int()> most = {}) : m_key(key), m_most(std::move(most)) {}
  SavedInt(const SavedInt&) = delete;

  operator int() const { return Store::GetInt(m_key); }
  int operator=(int value) {
    Store::SetInt(m_key, m_most ? std::min(value, m_most()) : value);
    Store::Flush();
    return value;
  }

 private:
  const char* m_key;
  std::function<int()> m_most;  // a larger value is stored as this one
};
