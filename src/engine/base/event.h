#pragma once
// Event<Args...>: listeners in order of registration. Raising takes a snapshot:
// who joins during a raise hears the next one, who leaves during a raise still hears this one.
#include <functional>
#include <memory>
#include <tuple>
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

// What all events share, whatever their arguments: hubs declare hundreds, and each must compile to next to nothing.
class EventCore {
 public:
  bool HasListeners() const;

 protected:
  using Call = std::function<void(const void* arguments)>;
  using Key = std::vector<char>;  // a method's bytes; empty for a free callback

  constexpr EventCore() = default;
  EventCore(const EventCore&) = delete;
  ~EventCore();
  void Add(Component* owner, Key key, Call call, bool whileEnabled);
  void Take(const Component* owner, const Key& key);
  void CallAll(const void* arguments) const;

  template <class M>
  static Key KeyOf(M method) {
    auto* bytes = reinterpret_cast<const char*>(&method);
    return {bytes, bytes + sizeof method};
  }

 private:
  struct List;
  std::shared_ptr<List> m_list;  // made for the first listener
};
}  // namespace detail

template <class... Args>
class Event : public detail::EventCore {
 public:
  // The listener leaves by itself with its component. A method may take no arguments instead of the event's.
  template <class C, class R, class B, class... P>
  void Listen(C* owner, R (B::*method)(P...)) {
    Add(owner, KeyOf(method), Bind(owner, method), false);
  }
  // Leaves already when the component is disabled: for what is taken in Enabled.
  template <class C, class R, class B, class... P>
  void ListenWhileEnabled(C* owner, R (B::*method)(P...)) {
    Add(owner, KeyOf(method), Bind(owner, method), true);
  }
  template <class F>
  requires std::is_invocable_v<F, Args...>
  void Listen(Component* owner, F callback) { Add(owner, {}, Unpack(std::move(callback)), false); }

  // Takes away one registration of that method.
  template <class C, class M>
  void Remove(C* owner, M C::*method) {
    Take(owner, KeyOf(method));
  }

  void Raise(Args... args) const {
    std::tuple<Args&...> all(args...);
    CallAll(&all);
  }
  void operator()(Args... args) const { Raise(std::forward<Args>(args)...); }

 private:
  template <class F>
  static Call Unpack(F callback) {
    return [callback = std::move(callback)](const void* arguments) {
      std::apply(callback, *static_cast<const std::tuple<Args&...>*>(arguments));
    };
  }
  template <class C, class R, class B, class... P>
  static Call Bind(C* owner, R (B::*method)(P...)) {
    if constexpr (sizeof...(P) == 0)
      return [owner, method](const void*) { (owner->*method)(); };
    else
      return Unpack([owner, method](Args&... args) { (owner->*method)(args...); });
  }
};
