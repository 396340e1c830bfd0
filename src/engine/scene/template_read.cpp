/*
 * Turns the JSON of an object file into a tree of objects. Parse and LoadTemplate both end in
 * Template::Read, which hands the work to a Reader. The Reader first builds the objects, copies
 * nested templates in and attaches components, but puts fields and calls aside until the whole
 * tree stands. Bad data is thrown as BadData and caught by the nearest Guard, so a wrong value
 * costs a warning and its own place, not the rest.
 */
#include <algorithm>
#include <filesystem>
#include <iterator>

#include "engine/base/log.h"
#include "engine/data/catalogue.h"
#include "engine/physics/layers.h"
#include "engine/scene/field.h"
#include "engine/scene/first_call.h"
#include "engine/scene/registry.h"
#include "engine/scene/state.h"
#include "engine/scene/template.h"

namespace {
std::vector<std::string_view> s_open;  // the templates being read: one inside of the other

std::string PlaceOf(const Object& object) {
  return object.Parent() ? PlaceOf(*object.Parent()) + "/" + object.name : object.name;
}
}  // namespace

// Builds all objects first: fields may refer to any of them.
class Template::Reader {
 public:
  explicit Reader(std::string_view name) : m_name(name) {}

  // Works once per Reader, since it moves the tree out. Build leaves pointers into json in
  // m_fields and m_calls, so json must outlive the call. The front of m_tree is the top, because a
  // parent is added before its children.
  ObjectTree Read(const Json& json) {
    Build(json, nullptr);
    LinkScope scope(*m_tree.front());
    for (const ComponentFields& fields : m_fields) ReadFields(*fields.component, *fields.json);
    for (const Json* call : m_calls) Guard(*m_tree.front(), "calls", [&] { ReadCall(*call); });
    return std::move(m_tree);
  }

 private:
  struct ComponentFields {
    Component* component;
    const Json* json;
  };

  // Logs BadData with the path, such as "Ship/Gun, Turret.speed", and goes on. What was read
  // before the throw stays; other exceptions pass through.
  template <class F>
  void Guard(const Object& object, std::string_view what, const F& read) {
    try {
      read();
    } catch (const BadData& bad) {
      LogWarning("Template {}: {}", m_name, bad.In(fmt::format("{}, {}", PlaceOf(object), what)).what());
    }
  }

  // Calls back with each element of the list, in the place that it belongs to.
  template <class F>
  void EachIn(const Object& object, const Json& json, std::string_view list, const F& read) {
    auto found = json.find(list);
    if (found == json.end()) return;
    Guard(object, list, [&] {
      if (!found->is_array()) throw BadData("a list is needed", *found);
    });
    if (found->is_array())
      for (const Json& element : *found) Guard(object, list, [&] { read(element); });
  }

  void Build(const Json& json, Object* parent) {
    // Thrown before anything is appended: a child is then left out by the Guard in EachIn, while
    // at the top the whole template fails.
    if (!json.is_object()) throw BadData("an object is needed", json);
    TemplateRef inner = Inner(json);
    ObjectTree tree;
    if (inner)
      tree = TreeCopy::Of(inner->Top());
    else
      tree.push_back(SceneState::MakeObject(""));
    Object& top = *tree.front();
    // Appended before Change runs, so that warnings give the full path. The move below shifts the
    // owning pointers, not the objects; top stays valid.
    if (parent) SceneState::Append(*parent, top);
    std::ranges::move(tree, std::back_inserter(m_tree));

    Change(top, json, inner != nullptr);
    // Comes last so that an override wins over what Change has set. For fields it wins because its
    // entry in m_fields is read later.
    if (json.contains("overrides")) Guard(top, "overrides", [&] { Override(top, json["overrides"]); });
  }

  // Null both without a nested template and when it can't be loaded; Build then starts from an
  // empty object and still applies the other keys.
  TemplateRef Inner(const Json& json) {
    if (!json.contains("template")) return nullptr;
    std::string address;
    ReadJson(json["template"], address);
    TemplateRef inner = Load<Template>(address).Shared();
    if (!inner) LogWarning("Template {}: there is no template {} to stand in it", m_name, address);
    return inner;
  }

  void Override(Object& top, const Json& overrides) {
    if (!overrides.is_object()) throw BadData("an object is needed", overrides);
    for (const auto& [path, json] : overrides.items())
      Guard(top, "overrides", [&, &path = path, &json = json] {
        LinkScope scope(top);
        Change(*LinkScope::FindObject(path), json, true);
      });
  }

  // Takes over what the JSON names and leaves the rest. An object that came with a nested template has its components
  // changed, not doubled.
  void Change(Object& object, const Json& json, bool nested) {
    if (!json.is_object()) throw BadData("an object is needed", json);
    for (const auto& [key, value] : json.items())
      Guard(object, key, [&, &key = key, &value = value] { ReadOwn(object, key, value); });
    EachIn(object, json, "components", [&](const Json& component) { AddComponent(object, component, nested); });
    EachIn(object, json, "children", [&](const Json& child) { Build(child, &object); });
    EachIn(object, json, "calls", [&](const Json& call) { m_calls.push_back(&call); });
  }

  // Position, rotation and scale go straight into the members, without the PoseChanged of the
  // setters. A rotation of 450 stays as it is; UpdateWorldPose wraps it.
  void ReadOwn(Object& object, std::string_view key, const Json& value) {
    if (key == "name") {
      ReadJson(value, object.name);
    } else if (key == "tag") {
      std::string tag;
      ReadJson(value, tag);
      object.tag = tag;
    } else if (key == "layer") {
      std::string layer;
      ReadJson(value, layer);
      object.SetLayer(LayerNamed(layer));
    } else if (key == "active") {
      ReadJson(value, object.m_active);
    } else if (key == "position") {
      ReadJson(value, object.m_position);
    } else if (key == "rotation") {
      ReadJson(value, object.m_rotation);
    } else if (key == "scale") {
      ReadJson(value, object.m_scale);
    } else if (std::ranges::find(kStructure, key) == std::end(kStructure)) {
      throw BadData(" - unknown");
    }
  }

  void AddComponent(Object& object, const Json& json, bool nested) {
    if (!json.is_object() || !json.contains("class")) throw BadData("a component with its class is needed", json);
    std::string name;
    ReadJson(json["class"], name);
    const ClassInfo* info = FindClass(name);
    if (!info || !info->make) throw BadData("there is no such class", name);
    // Compares the exact class, not its bases, and takes the first match. Two entries of one class
    // make two components on a plain object, but on a nested one the second changes the same
    // component as the first.
    auto same = std::ranges::find(object.m_components, info, [](Component* component) { return &component->Class(); });
    bool change = nested && same != object.m_components.end();
    Component* component = change                       ? *same
                           : json.contains("insteadOf") ? Replace(object, json["insteadOf"], *info)
                                                        : object.Attach(*info);
    m_fields.push_back({component, &json});
  }

  // The new component takes over the other one's place, and the fields that both classes share.
  Component* Replace(Object& object, const Json& className, const ClassInfo& info) {
    std::string name;
    ReadJson(className, name);
    auto& parts = object.m_components;
    // An index, because Attach adds to the same list and may move its elements. With parts A, B, C
    // and N instead of B: A, B, C, N after Attach, then A, N, C, N, and A, N, C after pop_back.
    auto place = std::ranges::find(parts, name, [](Component* part) { return part->Class().name; }) - parts.begin();
    if (place == std::ssize(parts)) throw BadData("there is no such component to replace", name);
    Component* old = parts[place];
    Component* by = object.Attach(info);
    // A field counts as shared if the new class finds the very same Field object under that name.
    // One that merely has the same name is not copied, as its type may differ.
    for (const ClassInfo* shared = &old->Class(); shared; shared = shared->base)
      for (const auto& field : shared->fields)
        if (info.FindField(field->name) == field.get())
          field->Look(*old, [&](void* from) { field->Change(*by, [&](void* to) { field->kind.copy(from, to); }); });
    parts[place] = by;
    parts.pop_back();  // where it was attached
    // An entry left here would make ReadFields write into the freed component later.
    std::erase_if(m_fields, [old](const ComponentFields& fields) { return fields.component == old; });
    std::erase_if(object.m_owned, [old](const auto& part) { return part.get() == old; });
    return by;
  }

  void ReadFields(Component& component, const Json& json) {
    for (const auto& [key, value] : json.items()) {
      if (key == "class" || key == "insteadOf") continue;
      std::string place = fmt::format("{}.{}", component.Class().name, key);
      Guard(*component.object, place, [&, &key = key, &value = value] {
        if (key == "on") return ReadJson(value, component.m_on);
        const Field* field = component.Class().FindField(key);
        if (!field) throw BadData(" - unknown field");
        field->Change(component, [&](void* to) { field->kind.read(value, to); });
      });
    }
  }

  // The call is stored with its target, not with the object whose list named it. A target's calls
  // keep the order in which they are read.
  void ReadCall(const Json& json) {
    BoundCall call;
    ReadJson(json, call);
    if (!call.target) throw BadData("a target is needed", json);
    auto& calls = call.target->m_firstCalls;
    if (!calls) calls = std::make_unique<std::vector<FirstCall>>();
    calls->push_back({call.method, call.argument});
  }

  // Keys that Build and Change deal with. ReadOwn sees them as well and would report one that is
  // not listed here as unknown.
  static constexpr std::string_view kStructure[] = {"template", "overrides", "components", "children", "calls"};

  std::string_view m_name;
  ObjectTree m_tree;
  std::vector<ComponentFields> m_fields;
  std::vector<const Json*> m_calls;
};

TemplateRef Template::Read(const Json& json, std::string_view name) {
  // If A holds B and B holds A, s_open is {A, B} when A comes up again: that inner read gives
  // null, and B gets an empty object in its place.
  if (std::ranges::find(s_open, name) != s_open.end()) {
    LogWarning("Template {} contains itself", name);
    return nullptr;
  }
  s_open.push_back(name);
  auto read = std::make_shared<Template>();
  try {
    read->m_tree = Reader(name).Read(json);
  } catch (const BadData& bad) {
    LogWarning("Template {}{}", name, bad.what());
    read = nullptr;
  }
  s_open.pop_back();
  return read;
}

TemplateRef Template::Parse(std::string_view text, std::string_view name) {
  try {
    return Read(Json::parse(text), name);
  } catch (const Json::parse_error& error) {
    LogWarning("Template {} is damaged: {}", name, error.what());
    return nullptr;
  }
}

namespace {
std::shared_ptr<const Template> LoadTemplate(const std::string& file) {
  // The temporary name lives until Read returns, which is as long as s_open and the Reader hold
  // views of it.
  return Template::Read(ReadJsonFile(file), std::filesystem::path(file).stem().string());
}
[[maybe_unused]] const bool kLoadsTemplates = AddLoader(LoadTemplate);
}  // namespace
