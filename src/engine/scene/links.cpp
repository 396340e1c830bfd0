/*
 * Takes references between objects through copying and through JSON. Twins leads from an original
 * to its copy; LinkScope turns paths into objects and components and back, counted from the root
 * of the innermost scope alive. The JSON forms of Value and BoundCall build on these paths. A
 * reference that can't be resolved or written throws BadData, and so does any path to an object
 * when no scope is open.
 */
#include "engine/scene/links.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/data/text.h"
#include "engine/scene/internal.h"

// --- Copies ---

Object* Twins::Of(Object* original) const {
  auto found = m_copies.find(original);
  return found == m_copies.end() ? original : found->second;
}

Component* Twins::Of(Component* original) const {
  Object* copy = Of(original->object);
  // An object that stands for itself wasn't copied, so its components stand for themselves too.
  if (copy == original->object) return original;
  auto components = original->object->Components();
  // Components are matched by position, which needs the copy to have the same ones in the same
  // order.
  auto index = std::find(components.begin(), components.end(), original) - components.begin();
  return copy->Components()[static_cast<std::size_t>(index)];
}

// --- Paths ---

namespace {
// "#2" is the index 2; none for ordinary names.
std::optional<int> NumberIn(std::string_view step) {
  return step.starts_with('#') ? ParseInt(step.substr(1)) : std::nullopt;
}

Object* Step(const Object& from, std::string_view step) {
  // A number goes before a name: "#1" is the second child, even if another child bears that very
  // name.
  if (auto index = NumberIn(step)) return from.Child(*index);
  for (Object* child : ChildrenOf(from))
    if (child->name == step) return child;
  return nullptr;
}

// The name where it leads back to the object, else its number.
std::string StepTo(const Object& object, const Object& parent) {
  const std::string& name = object.name;
  // A slash or colon in the name would split the path, and Step finds only the first of several
  // equal names. Of two children called "Coin" the first is written as "Coin", the second, at
  // index 1, as "#1".
  bool plain = !name.empty() && name.find_first_of("/:") == std::string::npos && Step(parent, name) == &object;
  return plain ? name : "#" + std::to_string(object.SiblingIndex());
}

std::string PathBetween(const Object& root, const Object& object) {
  if (&object == &root) return "";
  const Object* parent = object.Parent();
  if (!parent) throw BadData("a reference leads out of the tree");
  // Climbs to the root first and joins the steps on the way back: "" for the root, then "a", then
  // "a/b". An object that isn't below the root ends at a null parent and throws.
  std::string above = PathBetween(root, *parent);
  return (above.empty() ? "" : above + "/") + StepTo(object, *parent);
}
}  // namespace

Object* LinkScope::FindObject(const Json& path) {
  if (!path.is_string()) throw BadData("a path is needed", path);
  if (!s_current) throw BadData("a reference stands outside of a template");
  std::string_view rest = path.get_ref<const std::string&>();
  Object* found = s_current->m_root;
  while (found && !rest.empty()) {
    // With no slash left, npos is cut to the length, so the last step takes all the rest. "a/b"
    // gives "a" and leaves "b"; then "b" is taken and nothing is left. An empty path never enters
    // the loop and yields the root.
    auto slash = std::min(rest.find('/'), rest.size());
    found = Step(*found, rest.substr(0, slash));
    rest.remove_prefix(std::min(slash + 1, rest.size()));
  }
  if (!found) throw BadData("there is no such object", path);
  return found;
}

Component* LinkScope::FindComponent(const Json& path, bool (*fits)(Component*)) {
  if (!path.is_string()) throw BadData("a path is needed", path);
  const auto& text = path.get_ref<const std::string&>();
  auto colon = text.rfind(':');
  auto components = FindObject(text.substr(0, colon))->Components();
  auto wanted = [&, number = 0](Component* component) mutable {
    if (colon == std::string::npos) return fits(component);
    std::string_view name = std::string_view(text).substr(colon + 1);
    const ClassInfo* info = FindClass(name);
    return fits(component) && (NumberIn(name) == number++ || (info && component->Class().IsA(*info)));
  };
  for (Component* component : components)
    if (wanted(component)) return component;
  throw BadData("there is no such component", path);
}

Json LinkScope::PathOf(const Object* object) {
  if (!object) return nullptr;
  if (!s_current) throw BadData("a reference stands outside of a template");
  return PathBetween(*s_current->m_root, *object);
}

Json LinkScope::PathOf(const Component* component) {
  if (!component) return nullptr;
  auto components = component->object->Components();
  // FindComponent matches a class name with IsA, so an earlier component of a derived class would
  // answer to it as well. The name is written only if this component is the first to do so.
  auto first = std::find_if(components.begin(), components.end(),
                            [&](Component* other) { return other->Class().IsA(component->Class()); });
  std::string path = PathOf(component->object).get<std::string>() + ":";
  if (*first == component) return path + std::string(component->Class().name);
  auto index = std::find(components.begin(), components.end(), component) - components.begin();
  return path + "#" + std::to_string(index);
}

// --- Values and calls ---

void JsonForm<Value>::Read(const Json& from, Value& to) {
  // The parameter only sets the type to read. `to` is assigned after ReadJson has succeeded, so a
  // throw leaves it as it was.
  auto read = [&](auto value) {
    ReadJson(from, value);
    to = std::move(value);
  };
  if (from.is_boolean()) return read(bool());
  // Has to stand before is_number, which is true for integers too: 3 becomes an int, 3.0 a float.
  if (from.is_number_integer()) return read(int());
  if (from.is_number()) return read(float());
  if (from.is_string()) return read(std::string());
  if (from.is_array()) return from.size() == 3 ? read(Vec3()) : read(Vec2());
  if (from.is_object() && from.contains("object")) {
    to = Ref<Object>(LinkScope::FindObject(from["object"]));
  } else if (from.is_object() && from.contains("component")) {
    to = Ref<Component>(LinkScope::FindComponent(from["component"], [](Component*) { return true; }));
  } else {
    throw BadData("an argument is needed", from);
  }
}

Json JsonForm<Value>::Write(const Value& from) {
  return std::visit(
      [](const auto& value) -> Json {
        using T = std::decay_t<decltype(value)>;
        // These have no form in JSON and become null, which BoundCall's Write takes for no
        // argument.
        if constexpr (std::is_same_v<T, std::monostate> || std::is_same_v<T, Collision> ||
                      std::is_same_v<T, std::shared_ptr<SharedRecord>>)
          return nullptr;
        else if constexpr (std::is_same_v<T, Ref<Object>>)
          return {{"object", WriteJson(value)}};
        else if constexpr (std::is_same_v<T, Ref<Component>>)
          return {{"component", WriteJson(value)}};
        else
          return WriteJson(value);
      },
      from);
}

void JsonForm<BoundCall>::Read(const Json& from, BoundCall& to) {
  if (!from.is_object() || !from.contains("method")) throw BadData("a call with target and method is needed", from);
  // Filled on the side, so that a failure halfway leaves `to` unchanged.
  BoundCall call;
  if (from.contains("target")) ReadJson(from["target"], call.target);
  ReadJson(from["method"], call.method);
  if (from.contains("argument")) ReadJson(from["argument"], call.argument);
  // Finds a wrong method name on loading instead of at the call. Without a target there is no
  // class to ask, and the name goes unchecked.
  if (call.target && !call.target->Class().FindMethod(call.method)) throw BadData("there is no such method", from);
  to = std::move(call);
}

Json JsonForm<BoundCall>::Write(const BoundCall& from) {
  Json json{{"target", WriteJson(from.target)}, {"method", from.method}};
  // Value's Read refuses null, so the key is left out, which Read above accepts.
  if (Json argument = WriteJson(from.argument); !argument.is_null()) json["argument"] = std::move(argument);
  return json;
}
