#include "engine/base/event.h"

#include <algorithm>

namespace detail {

struct EventCore::List : Subscriptions {
  struct Entry {
    const Component* owner;
    Key key;
    Call call;
    bool whileEnabled;
  };
  std::vector<std::shared_ptr<Entry>> entries;

  void Drop(const Component* owner, bool onlyWhileEnabled) override {
    std::erase_if(entries, [&](auto& e) { return e->owner == owner && (!onlyWhileEnabled || e->whileEnabled); });
  }
};

EventCore::~EventCore() = default;

bool EventCore::HasListeners() const { return m_list && !m_list->entries.empty(); }

void EventCore::Add(Component* owner, Key key, Call call, bool whileEnabled) {
  if (!m_list) m_list = std::make_shared<List>();
  m_list->entries.push_back(
      std::make_shared<List::Entry>(List::Entry{owner, std::move(key), std::move(call), whileEnabled}));
  if (owner) Remember(owner, m_list);
}

void EventCore::Take(const Component* owner, const Key& key) {
  if (!m_list) return;
  auto& all = m_list->entries;
  auto it = std::ranges::find_if(all, [&](auto& e) { return e->owner == owner && e->key == key; });
  if (it != all.end()) all.erase(it);
}

void EventCore::CallAll(const void* arguments) const {
  if (!HasListeners()) return;
  auto snapshot = m_list->entries;
  for (auto& entry : snapshot) entry->call(arguments);
}

}  // namespace detail
