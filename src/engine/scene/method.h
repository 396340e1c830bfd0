/*
 * Turns member functions of components into callables of one shape, so that a call can be made
 * with a Value whose kind is known only at run time. Invoker wraps the member function in a
 * lambda; for a method with a parameter it asks ArgumentAs for the fitting type and leaves the
 * call out when there is none. The result tells whether the argument fitted, not what the method
 * returned.
 */
#pragma once
// Methods called by name with at most one argument.
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>

#include "engine/scene/component.h"
#include "engine/scene/value.h"

struct Method {
  std::string_view name;
  std::function<bool(Component&, const Value&)> invoke;  // false when the argument is of another kind
};

// The argument as the parameter type P, or nothing when it is of another kind. No argument gives null to pointers.
template <class P>
std::optional<P> ArgumentAs(const Value& value) {
  bool given = !std::holds_alternative<std::monostate>(value);
  if constexpr (std::is_same_v<P, Value>) {
    return value;
  } else if constexpr (std::is_pointer_v<P>) {
    using T = std::remove_const_t<std::remove_pointer_t<P>>;
    // A missing argument fits a pointer, whereas the number and text cases below end in nullopt
    // for it.
    if (!given) return P{};
    if constexpr (std::is_same_v<T, Object>) {
      if (auto* object = std::get_if<Ref<Object>>(&value)) return object->Get();
    } else if constexpr (std::is_same_v<T, Collision>) {
      if (auto* collision = std::get_if<Collision>(&value)) return collision;
    } else if (auto* component = std::get_if<Ref<Component>>(&value)) {
      // A reference to a component of another class ends in nullopt, but an empty reference is
      // passed on as null.
      T* target = As<T>(component->Get());
      if (target || !*component) return target;
    }
  } else if constexpr (requires { typename P::element_type; }) {  // a shared record
    if (!given) return P{};
    if (auto* record = std::get_if<std::shared_ptr<SharedRecord>>(&value)) {
      auto wanted = std::dynamic_pointer_cast<typename P::element_type>(*record);
      if (wanted || !*record) return wanted;
    }
  } else if constexpr (std::is_same_v<P, float>) {
    // An int widens, so 3 arrives as 3.0f; an int parameter, handled by the last case, takes no
    // float.
    if (auto* whole = std::get_if<int>(&value)) return static_cast<float>(*whole);
    if (auto* number = std::get_if<float>(&value)) return *number;
  } else if constexpr (std::is_same_v<P, std::string_view>) {
    // The view points into the string inside value, so it is good only as long as value lives.
    if (auto* text = std::get_if<std::string>(&value)) return *text;
  } else {
    if (auto* same = std::get_if<P>(&value)) return *same;
  }
  return std::nullopt;
}

template <class T, class R, class C>
auto Invoker(R (C::*method)()) {
  return [method](Component& component, const Value&) {
    (static_cast<T&>(component).*method)();
    return true;
  };
}
template <class T, class R, class C>
auto Invoker(R (C::*method)() const) {
  return [method](Component& component, const Value&) {
    (static_cast<const T&>(component).*method)();
    return true;
  };
}
template <class T, class R, class C, class P>
auto Invoker(R (C::*method)(P)) {
  return [method](Component& component, const Value& value) {
    // Decay drops const and the reference, so a const std::string& parameter is looked up as
    // std::string.
    auto argument = ArgumentAs<std::decay_t<P>>(value);
    if (argument) (static_cast<T&>(component).*method)(*argument);
    return argument.has_value();
  };
}
