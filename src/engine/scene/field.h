/*
 * Handles component fields without knowing their types. A Field knows where a value is and lends a
 * pointer to it through Look or Change; its ValueKind holds the functions that read, write, copy
 * or relink what is there. Both sides cast without a check, so a field may only be used on a
 * component of the class it was made for, or one derived from it.
 */
#pragma once
// Serialised fields: read from JSON, written to it, copied between components of one class.
#include <functional>
#include <memory>
#include <string_view>

#include "engine/data/record.h"
#include "engine/scene/links.h"

// What can be done with a value of one type, whichever field it stands in.
struct ValueKind {
  void (*read)(const Json& from, void* to);  // throws BadData
  Json (*write)(const void* from);
  void (*copy)(const void* from, void* to);
  void (*relink)(void* value, const Twins& twins);  // none when the type holds no references
};

template <class V>
constexpr auto Relinker() -> void (*)(void*, const Twins&) {
  // Must be decided at compile time: for a type such as float there is no Relink to call, so that
  // branch may not be instantiated.
  if constexpr (kHoldsLinks<V>)
    return [](void* value, const Twins& twins) { Relink(*static_cast<V*>(value), twins); };
  else
    return nullptr;
}

template <class V>
const ValueKind& ValueKindOf() {
  static constexpr ValueKind kKind{
      [](const Json& from, void* to) { ReadJson(from, *static_cast<V*>(to)); },
      [](const void* from) { return WriteJson(*static_cast<const V*>(from)); },
      [](const void* from, void* to) { *static_cast<V*>(to) = *static_cast<const V*>(from); },
      Relinker<V>(),
  };
  return kKind;
}

class Field {
 public:
  using Use = std::function<void(void* value)>;

  // The name is only a view, so its text has to outlive the field, as a string literal does.
  Field(std::string_view name, const ValueKind& kind) : name(name), kind(kind) {}
  virtual ~Field() = default;
  // The pointer is good only during `use`. Write through Change: what is written here to a
  // property is lost with the temporary.
  virtual void Look(Component& component, const Use& use) const = 0;
  virtual void Change(Component& component, const Use& use) const = 0;

  const std::string_view name;
  const ValueKind& kind;
};

template <class T, class V>
class MemberField final : public Field {
 public:
  MemberField(std::string_view name, V T::*member) : Field(name, ValueKindOf<V>()), m_member(member) {}
  void Look(Component& component, const Use& use) const override { use(&(static_cast<T&>(component).*m_member)); }
  void Change(Component& component, const Use& use) const override { Look(component, use); }

 private:
  V T::*m_member;
};

// Read and written through a getter and a setter.
template <class T, class Getter, class Setter>
class PropertyField final : public Field {
  using V = std::decay_t<std::invoke_result_t<Getter, const T&>>;

 public:
  PropertyField(std::string_view name, Getter get, Setter set)
      : Field(name, ValueKindOf<V>()), m_get(get), m_set(set) {}
  void Look(Component& component, const Use& use) const override {
    V value = std::invoke(m_get, static_cast<const T&>(component));
    use(&value);
  }
  void Change(Component& component, const Use& use) const override {
    // Starts from the present value, so a `use` that alters only a part, as relinking does, keeps
    // the rest. If `use` throws, the setter isn't called.
    V value = std::invoke(m_get, static_cast<const T&>(component));
    use(&value);
    std::invoke(m_set, static_cast<T&>(component), std::move(value));
  }

 private:
  Getter m_get;
  Setter m_set;
};
