#pragma once
// Each component class registers itself in its own .cpp, with the fields that templates set
// and the methods that templates and messages call:
//
//   COMPONENT(ObjectSpring, Component) {
//     FIELDS(m_force, m_key);
//     METHODS(OnHit, UpdateSize);
//   }
//
// Fields may be bool, int, float, text, enums, vectors, colours, Ease, Curve, LayerMask, ContactFilter, Ref<Object>,
// Ref<AnyComponent>, AssetRef, BoundCall, records, and vectors of these. The fields and methods of the
// base class count too. A method takes nothing or one argument (see Value).
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/foreach.h"
#include "engine/scene/component.h"
#include "engine/scene/value.h"

class ClassInfo;  // what the registry knows of one class

const ClassInfo* FindClass(std::string_view name);

template <class T, class Base>
class ClassBuilder;  // Field(name, member), Method(name, method)

#define COMPONENT(Type, Base)                                                                                  \
  namespace {                                                                                                  \
  struct Type##Registration {                                                                                  \
    using Class = Type;                                                                                        \
    static void Describe(ClassBuilder<Type, Base>& builder);                                                   \
  };                                                                                                           \
  [[maybe_unused]] const bool k##Type##Registered = AddClass<Type, Base>(#Type, Type##Registration::Describe); \
  }                                                                                                            \
  void Type##Registration::Describe([[maybe_unused]] ClassBuilder<Type, Base>& builder)

#define FIELD_(name) builder.Field(#name, &Class::name);
#define METHOD_(name) builder.Method(#name, &Class::name);
#define FIELDS(...) EACH(FIELD_, __VA_ARGS__)
#define METHODS(...) EACH(METHOD_, __VA_ARGS__)

// Calls the method on every component of that active object that registered it, switched off or not.
// A receiver whose parameter is of another kind is skipped. False when nobody received it.
bool Send(Object* target, std::string_view method, const Value& argument = {});

// A call fixed in data: buttons, timelines, clip events. Works on inactive objects too.
struct BoundCall {
  Ref<Component> target;
  std::string method;
  Value argument;
  void operator()() const;
};
using BoundCalls = std::vector<BoundCall>;
void CallAll(const BoundCalls& calls);
