/*
 * Makes, finds and destroys objects, handing most of the work to SceneState. Making has two steps:
 * Add puts a finished tree into the scene and Start wakes it, so whatever is set in between is
 * there before Created runs. InstantiateLater only queues an order, and DeliverObjects carries it
 * out. The look-ups leave out inactive and doomed objects, because doomed ones stay listed until
 * they are freed.
 */
#include "engine/scene/scene.h"

#include <algorithm>
#include <unordered_map>

#include "engine/app/modules.h"
#include "engine/base/log.h"
#include "engine/scene/per_level.h"
#include "engine/scene/state.h"
#include "engine/scene/template.h"

namespace {
SceneState& State() { return SceneState::Get(); }

Object* Start(Object* object) {
  State().Start(*object);
  return object;
}

struct LaterOrder {
  Answer<std::vector<Object*>>::Source answer;
  TemplateRef from;
  int count;
  Ref<Object> parent;
  // Tells an order meant for the root from one whose parent has been destroyed since; the
  // reference is empty in both cases.
  bool atRoot;
};
std::vector<LaterOrder> s_orders;

void Deliver(const LaterOrder& order) {
  if (!order.answer.Wanted() || (!order.parent && !order.atRoot)) return;
  std::vector<Object*> made;
  for (int i = 0; i < order.count; ++i) made.push_back(Instantiate(order.from, order.parent.Get()));
  // References instead of pointers, because an object may be gone by the time the cleanup runs;
  // Destroy ignores the null it then gets.
  std::vector<Ref<Object>> unclaimed(made.begin(), made.end());
  order.answer.Give(std::move(made), [unclaimed](auto&) {
    for (const auto& object : unclaimed) Destroy(object.Get());
  });
}
}  // namespace

// --- Making ---

Object* NewObject(std::string name, Object* parent) {
  ObjectTree tree;
  tree.push_back(SceneState::MakeObject(std::move(name)));
  return Start(State().Add(std::move(tree), parent));
}

Object* Instantiate(const TemplateRef& from, Object* parent) {
  return from ? Start(State().Add(TreeCopy::Of(from->Top()), parent)) : nullptr;
}

Object* Instantiate(const TemplateRef& from, const Vec3& position, Object* parent) {
  if (!from) return nullptr;
  Object* object = State().Add(TreeCopy::Of(from->Top()), parent);
  // Placed before Start, so that Created and Enabled already find the object at its position.
  object->SetPosition(position);
  return Start(object);
}

Object* Copy(const Object* original, Object* parent) {
  return original ? Start(State().Add(TreeCopy::Of(*original), parent)) : nullptr;
}

Answer<std::vector<Object*>> InstantiateLater(const TemplateRef& from, int count, Object* parent) {
  Answer<std::vector<Object*>> answer;
  s_orders.push_back({answer.GetSource(), from, count, parent, !parent});
  // The order holds the parent by reference, so a parent destroyed before delivery is noticed in
  // Deliver.
  return answer;
}

// --- Destroying ---

void Destroy(Object* object) {
  if (object) State().Doom(*object);
}
void Destroy(Object* object, float delay) {
  if (object) State().DoomLater(*object, delay);
}
void Destroy(Component* component) {
  if (component) State().Doom(*component);
}
void KeepAcrossScenes(Object* object) { State().KeepObject(*object); }
void ReplaceScene(const TemplateRef& next) {
  if (next) State().ReplaceAtEndOfFrame(next);
}
bool LevelIsLeaving(const Object* object) { return State().LevelIsLeaving(*object); }

// --- Finding ---

// The class and those derived from it; asked for many times a frame.
static const std::vector<const ClassInfo*>& KindsOf(const ClassInfo& wanted) {
  // Each list is built at the first question for its class and kept, so all classes must be
  // registered by then. Adding entries to the map doesn't move the others, so references returned
  // earlier stay good.
  static std::unordered_map<const ClassInfo*, std::vector<const ClassInfo*>> known;
  auto [found, isNew] = known.try_emplace(&wanted);
  if (isNew) {
    found->second = AllClasses();
    std::erase_if(found->second, [&](const ClassInfo* info) { return !info->IsA(wanted); });
  }
  return found->second;
}

std::vector<Component*> FindComponents(const ClassInfo& wanted) {
  std::vector<Component*> found;
  for (const ClassInfo* info : KindsOf(wanted))
    for (Component* component : info->instances)
      if (!component->Doomed() && component->object->ActiveInHierarchy()) found.push_back(component);
  // The instances were gathered class by class, so sorting is what brings the components of
  // different classes into one order.
  std::ranges::sort(found, {}, &Component::Serial);
  return found;
}

Object* FindTagged(std::string_view tag) {
  // TagChanged keeps the list sorted by id, so the first match is the oldest object.
  for (Object* object : State().Tagged(tag))
    if (object->ActiveInHierarchy() && !object->Doomed()) return object;
  return nullptr;
}

std::vector<Object*> FindAllTagged(std::string_view tag) {
  std::vector<Object*> all = State().Tagged(tag);
  std::erase_if(all, [](Object* object) { return !object->ActiveInHierarchy() || object->Doomed(); });
  return all;
}

Object* FindObject(std::string_view name) {
  Object* first = nullptr;
  // SceneState::Free moves the last object into a freed slot, so this list is not in order of
  // creation and the lowest id has to be searched for.
  for (const auto& object : State().Objects())
    if (object->name == name && object->ActiveInHierarchy() && !object->Doomed() && (!first || object->id < first->id))
      first = object.get();
  return first;
}

// --- The frame ---

namespace SceneModule {
void Reset() {
  s_orders.clear();
  State().Reset();
  // Comes after the objects are gone, so that their Destroyed hooks still see the values of the
  // level that ends.
  RenewLevelValues();
}
void DeliverObjects() {
  // The list is taken out first: an order placed during a delivery goes into the emptied list and
  // waits for the next call.
  for (const LaterOrder& order : std::exchange(s_orders, {})) Deliver(order);
}
void RunStarted() { State().RunStarted(); }
void RunPhysicsStep() { State().RunHooks(Hook::PhysicsStep); }
void RunFrame() { State().RunHooks(Hook::Frame); }
void RunLateFrame() { State().RunHooks(Hook::LateFrame); }
void RunDestroys() { State().RunDestroys(); }
}  // namespace SceneModule
