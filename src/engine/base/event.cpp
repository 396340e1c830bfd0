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
  std::vector<std::pair<const Component*, bool>> dropped;  // owner, only what it took while enabled

  // Thousands may leave at once: they are marked, and swept out together before the list is used again.
  void Drop(const Component* owner, bool onlyWhileEnabled) override {
    dropped.emplace_back(owner, onlyWhileEnabled);
    if (dropped.size() > entries.size()) Sweep();
  }

  void Sweep() {
    if (dropped.empty()) return;
    std::ranges::sort(dropped);
    auto gone = [this](const std::shared_ptr<Entry>& entry) {
      auto mark = std::ranges::lower_bound(dropped, std::pair(entry->owner, false));
      return mark != dropped.end() && mark->first == entry->owner && (!mark->second || entry->whileEnabled);
    };
    std::erase_if(entries, gone);
    dropped.clear();
  }
};

EventCore::~EventCore() = default;

bool EventCore::HasListeners() const {
  if (m_list) m_list->Sweep();
  return m_list && !m_list->entries.empty();
}

void EventCore::Add(Component* owner, Key key, Call call, bool whileEnabled) {
  if (!m_list) m_list = std::make_shared<List>();
  m_list->Sweep();  // a new owner may stand where a former one stood
  m_list->entries.push_back(
      std::make_shared<List::Entry>(List::Entry{owner, std::move(key), std::move(call), whileEnabled}));
  if (owner) Remember(owner, m_list);
}

void EventCore::Take(const Component* owner, const Key& key) {
  if (!m_list) return;
  m_list->Sweep();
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
