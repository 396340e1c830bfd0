/*
 * Writes a tree of objects as the JSON that the template reader takes. The Writer goes down from
 * an object to its components and children and collects the first calls of the components on the
 * way. Template::Write puts these on the top object at the end, so TakeCalls must follow the
 * writing of the tree.
 */
#include "engine/physics/layers.h"
#include "engine/scene/field.h"
#include "engine/scene/first_call.h"
#include "engine/scene/registry.h"
#include "engine/scene/state.h"
#include "engine/scene/template.h"

// Leaves out whatever stands at its default.
class Template::Writer {
 public:
  Json Write(const Object& object) {
    Json json = Json::object();
    auto put = [&](const char* key, const auto& value, const auto& byDefault) {
      if (!(value == byDefault)) json[key] = WriteJson(value);
    };
    put("name", object.name, std::string());
    put("tag", object.tag.Text(), std::string());
    if (object.m_layer != 0) json["layer"] = LayerName(object.m_layer);
    put("active", object.m_active, true);
    put("position", object.m_position, Vec3());
    put("rotation", object.m_rotation, 0.0f);
    put("scale", object.m_scale, Vec2(1, 1));
    for (Component* component : object.m_components) json["components"].push_back(Write(*component));
    for (const Object* child : object.m_children) json["children"].push_back(Write(*child));
    return json;
  }

  Json TakeCalls() { return std::move(m_calls); }

 private:
  Json Write(Component& component) {
    const ClassInfo& info = component.Class();
    // A new component of the same class on a throwaway object supplies the defaults to compare
    // with.
    auto scratch = SceneState::MakeObject("");
    Component& fresh = *scratch->Attach(info);
    Json json{{"class", info.name}};
    if (!component.m_on) json["on"] = false;
    WriteFields(info, component, fresh, json);
    if (component.m_firstCalls)
      for (const FirstCall& call : *component.m_firstCalls)
        m_calls.push_back(WriteJson(BoundCall{&component, call.method, call.argument}));
    return json;
  }

  void WriteFields(const ClassInfo& info, Component& component, Component& fresh, Json& json) {
    if (info.base) WriteFields(*info.base, component, fresh, json);
    for (const auto& field : info.fields) {
      auto written = [&](Component& of) {
        Json value;
        field->Look(of, [&](void* from) { value = field->kind.write(from); });
        return value;
      };
      // Compared as JSON, so a field's type needs no comparison of its own. If speed is 5 in a new
      // component, 5 is left out and 7 is written.
      if (Json value = written(component); value != written(fresh)) json[std::string(field->name)] = std::move(value);
    }
  }

  Json m_calls = Json::array();
};

Json Template::Write(const Object& top) {
  LinkScope scope(const_cast<Object&>(top));  // only read
  Writer writer;
  Json json = writer.Write(top);
  if (Json calls = writer.TakeCalls(); !calls.empty()) json["calls"] = std::move(calls);
  return json;
}
