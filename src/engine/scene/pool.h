/*
 * Take prefers the item given back last and creates one only when no living item rests. GiveBack
 * refuses an item that is resting already and discards what goes beyond the limit. The pool holds
 * references, so a resting item can be destroyed elsewhere; its entry then stays until Take or
 * Clear comes to it.
 */
#pragma once
// Keeps resting items for reuse.
#include <functional>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/ref.h"

template <class T>
class Pool {
 public:
  struct Hooks {
    std::function<T*()> create;
    std::function<void(T*)> take = [](T*) {};
    std::function<void(T*)> giveBack = [](T*) {};
    std::function<void(T*)> discard = [](T*) {};
  };

  explicit Pool(Hooks hooks, std::size_t mostResting = 10000) : m_hooks(std::move(hooks)), m_mostResting(mostResting) {}

  T* Take() {
    T* item = nullptr;
    while (!item && !m_resting.empty()) {  // an item may have been destroyed with its parent
      item = m_resting.back().Get();
      m_resting.pop_back();
    }
    if (!item) item = m_hooks.create();
    // When create gives null, the caller gets null and the take hook is not run.
    if (item) m_hooks.take(item);
    return item;
  }

  void GiveBack(T* item) {
    if (!item) return;
    if (std::find(m_resting.begin(), m_resting.end(), item) != m_resting.end()) {
      LogError("Pool - an item was given back twice");
      return;
    }
    // Runs also for an item that is discarded right after.
    m_hooks.giveBack(item);
    if (m_resting.size() < m_mostResting)
      m_resting.emplace_back(item);
    else
      m_hooks.discard(item);
  }

  void Clear() {
    for (auto& item : m_resting)
      if (item) m_hooks.discard(item.Get());
    m_resting.clear();
  }
  // Counts entries, including those whose item has been destroyed meanwhile.
  std::size_t Resting() const { return m_resting.size(); }

 private:
  Hooks m_hooks;
  std::size_t m_mostResting;
  std::vector<Ref<T>> m_resting;
};
