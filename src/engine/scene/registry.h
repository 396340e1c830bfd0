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
//
// Private state behind setters: builder.Property("radius", &CircleCollider::Radius, &CircleCollider::SetRadius);
// Abstract classes that others derive from are registered too.
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/foreach.h"
#include "engine/scene/class_builder.h"
#include "engine/scene/component.h"
#include "engine/scene/value.h"

const ClassInfo* FindClass(std::string_view name);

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
bool Call(Component& target, std::string_view method, const Value& argument = {});  // just this one, active or not
