/*
 * Turns the description of a component class into its record. AddClass links the record to the
 * base class's, works out hook bits and factory, lets `describe` add fields and methods through a
 * ClassBuilder, and hands the filled record to the registry last. The builder keeps only a
 * reference to the record, so it's of use just during that call.
 */
#pragma once
// Fills the registry's record of one component class; see registry.h.
#include <type_traits>

#include "engine/scene/class_info.h"
#include "engine/scene/field.h"
#include "engine/scene/method.h"

namespace detail {
// A hook is overridden when its pointer is one into another class than Component.
template <class C, class R, class... A>
constexpr std::uint32_t Bit(Hook hook, R (C::*)(A...)) {
  // C is the class that declares the hook, not the T it was asked through. So a hook inherited
  // from a class between T and Component still sets its bit.
  return std::is_same_v<C, Component> ? 0 : static_cast<std::uint32_t>(hook);
}

template <class T>
constexpr std::uint32_t OverriddenHooks() {
#define HOOK_(name) | Bit(Hook::name, &T::name)
  return 0 EACH(HOOK_, PhysicsStep, Frame, LateFrame, AreaEntered, AreaStayed, AreaLeft, CollisionBegan,
                CollisionStayed, CollisionEnded, PointerDown, PointerUp, PointerIn, PointerOut, Tapped, Seen, Unseen,
                AppPaused, AppQuit, Attached, ChildrenChanged, Leaving);
#undef HOOK_
}

void AddClass(ClassInfo& info, std::string_view name);  // to the registry; a name taken twice is an error
}  // namespace detail

template <class T, class Base>
class ClassBuilder {
 public:
  explicit ClassBuilder(ClassInfo& info) : m_info(info) {}

  template <class V, class C>
  void Field(std::string_view name, V C::*member) {
    // For an inherited member C is the base class that declares it, so the field casts to C and
    // not to T.
    m_info.fields.push_back(std::make_unique<MemberField<C, V>>(name, member));
  }
  template <class Getter, class Setter>
  void Property(std::string_view name, Getter get, Setter set) {
    m_info.fields.push_back(std::make_unique<PropertyField<T, Getter, Setter>>(name, get, set));
  }
  template <class M>
  void Method(std::string_view name, M method) {
    m_info.methods.push_back({name, Invoker<T>(method)});
  }

 private:
  ClassInfo& m_info;
};

template <class T, class Base>
bool AddClass(std::string_view name, void (*describe)(ClassBuilder<T, Base>&)) {
  static_assert(std::is_base_of_v<Base, T> && std::is_base_of_v<Component, Base>);
  ClassInfo& info = ClassOf<T>();
  // ClassOf makes the record on first use, so the pointer is good even when Base is registered
  // later than T.
  info.base = &ClassOf<Base>();
  info.hooks = detail::OverriddenHooks<T>();
  if constexpr (!std::is_abstract_v<T>)
    info.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
  ClassBuilder<T, Base> builder(info);
  describe(builder);
  detail::AddClass(info, name);
  return true;
}
