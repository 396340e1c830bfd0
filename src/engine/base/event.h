#pragma once
// Event<Args...>: listeners in order of registration. Raising takes a snapshot:
// who joins during a raise hears the next one, who leaves during a raise still hears this one.
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

class Component;

namespace detail {
// Something that ends with a component: event listeners, tasks, time holds.
struct Subscriptions {
  virtual ~Subscriptions() = default;
  // After the owner's Disabled hook with `onlyWhileEnabled`, after its Destroyed hook without.
  virtual void Drop(const Component* owner, bool onlyWhileEnabled) = 0;
};
void Remember(Component* owner, const std::shared_ptr<Subscriptions>& list);  // remembering twice is harmless
}  // namespace detail

template <class... Args>
class Event {
 public:
  using Callback = std::function<void(Args...)>;

  // The listener leaves by itself with its component.
  // A method may take fewer arguments than the event has, but not other ones.
  template <class C, class M>
  void Listen(C* owner, M C::*method) {
    Add(owner, Key(method), Bind(owner, method), false);
  }
  // Leaves already when the component is disabled: for what is taken in Enabled.
  template <class C, class M>
  void ListenWhileEnabled(C* owner, M C::*method) {
    Add(owner, Key(method), Bind(owner, method), true);
  }
  void Listen(Component* owner, Callback callback) { Add(owner, {}, std::move(callback), false); }

  // Takes away one registration of that method.
  template <class C, class M>
  void Remove(C* owner, M C::*method) {
    auto key = Key(method);
    auto& all = m_list->entries;
    auto it = std::find_if(all.begin(), all.end(),
                           [&](const auto& e) { return e->owner == static_cast<Component*>(owner) && e->key == key; });
    if (it != all.end()) all.erase(it);
  }

  void Raise(Args... args) const {
    if (m_list->entries.empty()) return;
    auto snapshot = m_list->entries;
    for (auto& entry : snapshot) entry->call(args...);
  }
  void operator()(Args... args) const { Raise(args...); }

  bool HasListeners() const { return !m_list->entries.empty(); }

 private:
  struct Entry {
    Component* owner;
    std::vector<char> key;  // the method's bytes; empty for a free callback
    Callback call;
    bool whileEnabled;
  };
  struct List : detail::Subscriptions {
    std::vector<std::shared_ptr<Entry>> entries;
    void Drop(const Component* owner, bool onlyWhileEnabled) override {
      std::erase_if(entries, [&](auto& e) { return e->owner == owner && (!onlyWhileEnabled || e->whileEnabled); });
    }
  };

  template <class M>
  static std::vector<char> Key(M method) {
    auto* bytes = reinterpret_cast<const char*>(&method);
    return {bytes, bytes + sizeof method};
  }
  template <class C, class R, class B, class... P>
  static Callback Bind(C* owner, R (B::*method)(P...)) {
    return [owner, method](Args... args) {
      if constexpr (sizeof...(P) == sizeof...(Args))
        (owner->*method)(args...);
      else
        (owner->*method)();
    };
  }
  void Add(Component* owner, std::vector<char> key, Callback call, bool whileEnabled) {
    m_list->entries.push_back(std::make_shared<Entry>(Entry{owner, std::move(key), std::move(call), whileEnabled}));
    if (owner) detail::Remember(owner, m_list);
  }

  std::shared_ptr<List> m_list = std::make_shared<List>();
};
