#pragma once
// References between the objects of one tree: as paths in template files, and followed when a tree is copied.
#include <array>
#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/data/record.h"
#include "engine/scene/bound_call.h"
#include "engine/scene/component.h"

// Which new object stands for which old one.
class Twins {
 public:
  void Add(const Object& original, Object& copy) { m_copies[&original] = &copy; }
  // What lies outside of the copied tree stands for itself.
  Object* Of(Object* original) const;
  Component* Of(Component* original) const;

 private:
  std::unordered_map<const Object*, Object*> m_copies;
};

// The tree whose references are being read or written.
class LinkScope {
 public:
  explicit LinkScope(Object& root) : m_root(&root), m_outer(std::exchange(s_current, this)) {}
  ~LinkScope() { s_current = m_outer; }
  LinkScope(const LinkScope&) = delete;

  // "a/b" from the root, "" is the root itself, "#2" the third child; throw BadData.
  static Object* FindObject(const Json& path);
  static Json PathOf(const Object* object);
  // "a/b:Class"; without ":Class" the first component that `fits`. "#2" for a class means the third component.
  static Component* FindComponent(const Json& path, bool (*fits)(Component*));
  static Json PathOf(const Component* component);

 private:
  Object* m_root;
  LinkScope* m_outer;
  static inline LinkScope* s_current = nullptr;
};

template <>
struct JsonForm<Ref<Object>> {
  static void Read(const Json& from, Ref<Object>& to) { to = LinkScope::FindObject(from); }
  static Json Write(const Ref<Object>& from) { return LinkScope::PathOf(from.Get()); }
};
template <class T>
struct JsonForm<Ref<T>> {
  static void Read(const Json& from, Ref<T>& to) {
    to = As<T>(LinkScope::FindComponent(from, [](Component* component) { return As<T>(component) != nullptr; }));
  }
  static Json Write(const Ref<T>& from) { return LinkScope::PathOf(static_cast<const Component*>(from.Get())); }
};
template <>
struct JsonForm<Value> {
  static void Read(const Json& from, Value& to);
  static Json Write(const Value& from);
};
template <>
struct JsonForm<BoundCall> {
  static void Read(const Json& from, BoundCall& to);
  static Json Write(const BoundCall& from);
};

// --- Which types hold references, and how they follow a copy ---

template <class V>
inline constexpr bool kHoldsLinks = IsRecord<V>;
template <class T>
inline constexpr bool kHoldsLinks<Ref<T>> = true;
template <>
inline constexpr bool kHoldsLinks<Value> = true;
template <>
inline constexpr bool kHoldsLinks<BoundCall> = true;
template <class T>
inline constexpr bool kHoldsLinks<std::vector<T>> = kHoldsLinks<T>;
template <class T>
inline constexpr bool kHoldsLinks<std::optional<T>> = kHoldsLinks<T>;
template <class T, std::size_t N>
inline constexpr bool kHoldsLinks<std::array<T, N>> = kHoldsLinks<T>;
template <class K, class T>
inline constexpr bool kHoldsLinks<std::map<K, T>> = kHoldsLinks<T>;

template <class T>
void Relink(Ref<T>& ref, const Twins& twins) {
  if (T* target = ref.Get()) {
    if constexpr (std::is_same_v<T, Object>)
      ref = twins.Of(target);
    else
      ref = static_cast<T*>(twins.Of(static_cast<Component*>(target)));
  }
}
inline void Relink(Value& value, const Twins& twins) {
  if (auto* object = std::get_if<Ref<Object>>(&value)) Relink(*object, twins);
  if (auto* component = std::get_if<Ref<Component>>(&value)) Relink(*component, twins);
}
inline void Relink(BoundCall& call, const Twins& twins) {
  Relink(call.target, twins);
  Relink(call.argument, twins);
}
template <IsRecord V>
void Relink(V& record, const Twins& twins);
template <class V>
requires requires(V& values) { values.begin(); }
void Relink(V& values, const Twins& twins);
template <class K, class T>
void Relink(std::pair<K, T>& entry, const Twins& twins) {  // of a map
  Relink(entry.second, twins);
}
template <class T>
void Relink(std::optional<T>& value, const Twins& twins) {
  if (value) Relink(*value, twins);
}
template <IsRecord V>
void Relink(V& record, const Twins& twins) {
  V::EachField(record, [&](const char*, auto& field) {
    if constexpr (kHoldsLinks<std::remove_reference_t<decltype(field)>>) Relink(field, twins);
  });
}
template <class V>
requires requires(V& values) { values.begin(); }
void Relink(V& values, const Twins& twins) {
  for (auto& value : values) Relink(value, twins);
}
