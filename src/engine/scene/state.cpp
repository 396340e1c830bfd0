/*
 * Owns the objects of the scene, decides which components are awake and calls their hooks. Objects
 * enter through Add and Start, change between active and inactive in UpdateActivity, and leave
 * through Doom, RunDestroyed and Free. A hook may change the tree, so components are collected
 * before hooks run and conditions are checked again afterwards. Doomed objects and components keep
 * their memory until Free, so the raw pointers in the lists stay good until then; Free must clear
 * them out of each list before it releases anything.
 */
#include "engine/scene/state.h"

#include <algorithm>
#include <utility>

#include "engine/app/modules.h"
#include "engine/app/time.h"
#include "engine/base/log.h"
#include "engine/physics/link.h"
#include "engine/scene/first_call.h"
#include "engine/scene/registry.h"

namespace {
std::uint8_t Bit(Hook hook) { return static_cast<std::uint8_t>(hook); }  // the frame hooks are the lowest bits

bool CreatedBefore(const Object* a, const Object* b) { return a->id < b->id; }
}  // namespace

SceneState& SceneState::Get() {
  static SceneState state;
  return state;
}

SceneState::SceneState()
    : m_root(MakeObject("")),
      m_hookLists{{{Hook::PhysicsStep, "PhysicsStep", &Component::PhysicsStep},
                   {Hook::Frame, "Frame", &Component::Frame},
                   {Hook::LateFrame, "LateFrame", &Component::LateFrame}}} {
  // Children are active only below an active parent, so without this nothing in the scene could
  // wake. The root is not m_running, which makes Doom and SetActive pass it over.
  m_root->m_activeHere = true;
}

void SceneState::Append(Object& parent, Object& child) {
  parent.WorldPose();  // read, so that its next change reaches the child too
  child.m_parent = &parent;
  parent.m_children.push_back(&child);
  child.PoseChanged(false);  // it may have been read while it stood alone
  NoteNewOrder();
}

Object* SceneState::Add(ObjectTree tree, Object* parent) {
  // The tree must not be empty, and its first object must be the top one.
  Object* top = tree.front().get();
  Append(parent ? *parent : *m_root, *top);
  std::vector<Component*> arrangers;
  for (auto& object : tree) {
    // Set before TagChanged, which ignores objects that are not running.
    object->m_running = true;
    object->m_slot = m_objects.size();
    if (!object->tag.empty()) TagChanged(*object, "", object->tag.Text());
    for (Component* component : object->m_components) {
      Register(*component);
      if (component->Class().Has(Hook::Attached)) arrangers.push_back(component);
    }
    m_objects.push_back(std::move(object));
  }
  // Runs after the loop, so that an Attached hook finds the whole new tree registered.
  for (Component* component : arrangers)
    RunGuarded(*component, "Attached", [](Component& c) { c.Attached(Keep::Local); });
  TellChildrenChanged(*top->m_parent);
  return top;
}

void SceneState::Start(Object& top) {
  // While a level is leaving, a new object at the root would outlive it, so it is doomed at once.
  // The same goes for one put below a doomed parent.
  if (top.m_parent->Doomed() || (m_leaving && top.m_parent == m_root.get()))
    Doom(top);  // it never wakes
  else
    UpdateActivity(top);
}

void SceneState::Register(Component& component) {
  // Listed under its exact class only; look-ups by a base class go through the lists of the
  // derived ones.
  component.Class().instances.push_back(&component);
  if (auto* part = As<PhysicsPart>(&component)) component.object->m_physicsParts.push_back(part);
}

// --- Activity ---

void SceneState::UpdateActivity(Object& top) {
  // True when the state already equals what the own flag and the parent demand, or when the object
  // is doomed.
  auto settled = [&] { return top.Doomed() || top.m_activeHere == (top.m_active && top.m_parent->m_activeHere); };
  if (settled()) return;
  bool active = !top.m_activeHere;
  // Told before any flag changes, so the Leaving hooks find the tree still active.
  if (!active) TellLeaving(top);
  if (settled()) return;  // one of the hooks saw to it

  std::vector<Component*> concerned;
  auto mark = [&](auto& self, Object& object) -> void {
    object.m_activeHere = active;
    object.m_way = {};
    concerned.insert(concerned.end(), object.m_components.begin(), object.m_components.end());
    // A child whose own flag is off is passed over with all below it: if A is activated and its
    // child B is off, B's child C stays inactive even if its own flag is on.
    for (Object* child : object.m_children)
      if (child->m_active) self(self, *child);
  };
  mark(mark, top);

  if (active) return Wake(concerned);
  // A Disabled hook may have activated some of these objects again, and their components must then
  // be left alone.
  for (Component* component : concerned)
    if (!component->object->m_activeHere) Disable(*component);
}

void SceneState::TellLeaving(Object& top) {
  if (m_leaving || !top.m_activeHere) return;
  std::vector<Component*> holders;
  auto collect = [&](auto& self, const Object& object) -> void {
    for (Component* component : object.m_components)
      if (component->Class().Has(Hook::Leaving)) holders.push_back(component);
    for (const Object* child : object.m_children) self(self, *child);
  };
  // All holders are collected before the first hook runs, since a hook may change the tree being
  // walked. Inactive ones are collected too and dropped by the check of m_enabled.
  collect(collect, top);
  for (Component* holder : holders) TellLeaving(*holder);
}

void SceneState::TellLeaving(Component& component) {
  // m_leaving stops a second call when the Leaving hook itself deactivates or destroys its object.
  if (!component.m_enabled || component.Doomed() || component.m_leaving) return;
  component.m_leaving = true;
  RunGuarded(component, "Leaving", [](Component& c) { c.Leaving(); });
  component.m_leaving = false;
}

void SceneState::ParentChanged(Object& top, Object& former, Keep kept) {
  auto tellPhysics = [](auto& self, Object& object) -> void {
    for (PhysicsPart* part : object.m_physicsParts) part->ParentWritten();
    for (Object* child : object.m_children) self(self, *child);
  };
  // The whole subtree is told, since a new parent further up changes the ancestors of the objects
  // below as well.
  tellPhysics(tellPhysics, top);
  TellArrangers(top, Hook::Attached, "Attached", [&](Component& c) { c.Attached(kept); });
  TellChildrenChanged(former);
  TellChildrenChanged(*top.m_parent);
  // Read anew after the hooks, which may have moved the object again or doomed its parent.
  if (top.m_parent->Doomed())
    Doom(top);
  else
    UpdateActivity(top);
}

// Each of these hooks may deactivate or destroy what comes after it.
void SceneState::Wake(const std::vector<Component*>& components) {
  auto stillWanted = [](const Component& c) { return c.object->m_activeHere && !c.Doomed(); };
  // A pass of its own, so that all of these components have had their Created before the first
  // Enabled. The flag is set ahead of the hook, so a nested Wake doesn't run it twice.
  for (Component* component : components)
    if (!component->m_created && stillWanted(*component)) {
      component->m_created = true;
      RunGuarded(*component, "Created", [](Component& c) { c.Created(); });
    }
  for (Component* component : components)
    if (component->m_created && !component->m_enabled && stillWanted(*component)) Enable(*component);
  for (Component* component : components)
    if (component->m_created && component->m_firstCalls && stillWanted(*component)) {
      // Taken out before the calls, so they are made once only, even if one of them leads to
      // another Wake.
      auto calls = std::exchange(component->m_firstCalls, nullptr);
      for (const FirstCall& call : *calls) Call(*component, call.method, call.argument);
    }
}

void SceneState::Enable(Component& component) {
  component.m_enabled = true;
  if (component.m_on) ListHooks(component);
  // m_startPending keeps a component that is disabled and enabled again before its Started from
  // being queued twice.
  if (!component.m_started && !std::exchange(component.m_startPending, true)) m_toStart.push_back(&component);
  RunGuarded(component, "Enabled", [](Component& c) { c.Enabled(); });
}

void SceneState::Disable(Component& component) {
  if (!component.m_created) return;
  // Disabled runs only as the counterpart of an earlier Enabled. What follows is done in any case,
  // since a component can have started tasks in Created without ever being enabled.
  if (std::exchange(component.m_enabled, false)) {
    m_anyAsleep = true;
    RunGuarded(component, "Disabled", [](Component& c) { c.Disabled(); });
  }
  if (component.m_ranTasks) TaskModule::EndTasks(&component, Until::Deactivated);
  ClockModule::EndHolds(&component);
  component.DropSubscriptions(true);
}

void SceneState::SwitchOn(Component& component, bool on) {
  // This switch is separate from m_enabled: it decides about the frame hooks and tells physics,
  // but runs neither Enabled nor Disabled.
  component.m_on = on;
  if (on && component.m_enabled) ListHooks(component);
  if (!on) m_anyAsleep = true;
  if (auto* part = As<PhysicsPart>(&component)) part->SwitchWritten();
}

// --- The frame's hooks ---

void SceneState::ListHooks(Component& component) {
  for (HookList& list : m_hookLists) {
    // The bit in m_listed says that the component is in this list already. One that was switched
    // off and on again before ForgetSleepers ran is still there and must not be added twice.
    if (!component.Class().Has(list.hook) || component.m_listed & Bit(list.hook)) continue;
    component.m_listed |= Bit(list.hook);
    list.listed.push_back(&component);
  }
}

void SceneState::ForgetSleepers() {
  // Goes through the lists only if something fell asleep since the last time. Disable and SwitchOn
  // just set the flag, because RunHooks walks the lists by index and a removal during its pass
  // would shift the entries.
  if (!std::exchange(m_anyAsleep, false)) return;
  for (HookList& list : m_hookLists)
    std::erase_if(list.listed, [&](Component* component) {
      if (component->m_enabled && component->m_on) return false;
      // Cleared together with the removal, or ListHooks would never list the component again.
      component->m_listed &= static_cast<std::uint8_t>(~Bit(list.hook));
      return true;
    });
}

void SceneState::RunHooks(Hook hook) {
  auto& list = *std::find_if(m_hookLists.begin(), m_hookLists.end(), [&](auto& each) { return each.hook == hook; });
  std::size_t count = list.listed.size();  // who joins during the pass waits for the next one
  // Goes by index because a hook may add to the list, which can move its storage. Awake is asked
  // right before each call, as an earlier hook may have put the component to sleep.
  for (std::size_t i = 0; i < count; ++i)
    if (list.listed[i]->Awake()) RunGuarded(*list.listed[i], list.name, [&](Component& c) { (c.*list.call)(); });
}

void SceneState::RunStarted() {
  for (std::size_t i = 0; i < m_toStart.size(); ++i) {  // grows while it runs
    Component& component = *m_toStart[i];
    // Cleared before the check, so that a component found disabled here is queued again by its
    // next Enable.
    component.m_startPending = false;
    if (!component.m_enabled || component.Doomed()) continue;
    component.m_started = true;
    RunGuarded(component, "Started", [](Component& c) { c.Started(); });
  }
  m_toStart.clear();
}

// --- Destroying ---

void SceneState::KeepObject(Object& object) {
  // Moved to the root because ReplaceScene looks at m_kept only for the direct children of the
  // root.
  object.SetParent(nullptr);
  object.m_kept = true;
}

void SceneState::Doom(Object& top) {
  if (top.Doomed() || !top.m_running) return;
  TellLeaving(top);
  // A Leaving hook may have destroyed the object itself, and then the nested call has done all of
  // this.
  if (top.Doomed()) return;
  // Only the top is taken from its parent's list. The links below it stay, because RunDestroyed
  // and Free walk them, and the top keeps its m_parent, which LevelIsLeaving reads.
  std::erase(top.m_parent->m_children, &top);
  NoteNewOrder();
  TellChildrenChanged(*top.m_parent);
  auto doom = [](auto& self, Object& object) -> void {
    object.Tracked::Doom();
    for (PhysicsPart* part : object.m_physicsParts) part->DestroyCalled();
    for (Component* component : object.m_components) component->Tracked::Doom();
    for (Object* child : object.m_children) self(self, *child);
  };
  doom(doom, top);
  m_doomed.push_back(&top);
}

void SceneState::Doom(Component& component) {
  if (component.Class().Has(Hook::Leaving)) TellLeaving(component);
  if (component.Doomed()) return;
  if (auto* part = As<PhysicsPart>(&component)) {
    part->DestroyCalled();
    // Removed here so that no later write to the object reaches the part.
    std::erase(component.object->m_physicsParts, part);
  }
  component.Tracked::Doom();
  // Off the object's list, so that RunDestroyed doesn't collect it a second time if the object is
  // doomed too. The memory stays in m_owned until Free.
  std::erase(component.object->m_components, &component);
  m_doomedAlone.push_back(&component);
}

void SceneState::DoomLater(Object& object, float delay) {
  // With the game clock at 10 and a delay of 2.5 the object falls due at 12.5, in the first
  // RunDestroys that finds the clock at or past it.
  m_delayed.push_back({&object, ClockModule::GameSeconds() + delay});
}

bool SceneState::LevelIsLeaving(const Object& object) const {
  return m_leaving || (object.m_parent && object.m_parent->Doomed());
}

void SceneState::DoomOverdue() {
  // The stable form keeps the order of the requests, both for those that wait and for those now
  // due.
  auto due = std::stable_partition(m_delayed.begin(), m_delayed.end(), [](const DelayedDestroy& delayed) {
    return delayed.due > ClockModule::GameSeconds();
  });
  // Moved to a list of their own, because a hook run by Doom may call DoomLater and so change
  // m_delayed.
  std::vector<DelayedDestroy> fallen(due, m_delayed.end());
  m_delayed.erase(due, m_delayed.end());
  for (DelayedDestroy& delayed : fallen)
    if (delayed.object) Doom(*delayed.object);
}

void SceneState::RunDestroys() {
  // Comes first, so that objects falling due now go through the same round as those destroyed
  // during the frame.
  DoomOverdue();
  RunDestroyed();
  Free();
  if (m_next) ReplaceScene();
  ForgetSleepers();
}

// Destroyed hooks may destroy more.
void SceneState::RunDestroyed() {
  while (!m_doomed.empty() || !m_doomedAlone.empty()) {
    PhysicsModule::DeliverForcedExits();  // who touched them is told while they still stand
    // Both lists are emptied before any hook runs; what the hooks destroy lands in them anew and
    // is handled by the next round of the loop.
    std::vector<Component*> going = std::exchange(m_doomedAlone, {});
    m_deadAlone.insert(m_deadAlone.end(), going.begin(), going.end());
    auto collect = [&](auto& self, Object& object) -> void {
      object.m_activeHere = false;
      going.insert(going.end(), object.m_components.begin(), object.m_components.end());
      for (Object* child : object.m_children) self(self, *child);
    };
    for (Object* top : std::exchange(m_doomed, {})) {
      collect(collect, *top);
      m_dead.push_back(top);
    }
    // Who hears the others' last words may have lost its parts already.
    for (Component* component : going) component->DropSubscriptions(false);
    // All are disabled before the first Destroyed, so no Destroyed hook meets another component of
    // this round that is still enabled.
    for (Component* component : going) Disable(*component);
    for (Component* component : going) {
      if (component->m_created) RunGuarded(*component, "Destroyed", [](Component& c) { c.Destroyed(); });
      if (component->m_ranTasks) TaskModule::EndTasks(component, Until::Destroyed);
      ClockModule::EndHolds(component);
      // Once more, since the Disabled and Destroyed hooks may have subscribed to something.
      component->DropSubscriptions(false);
    }
  }
}

void SceneState::Free() {
  if (m_dead.empty() && m_deadAlone.empty()) return;
  // Forces a full pass of ForgetSleepers. RunDestroyed has disabled the components to be freed, so
  // they leave the hook lists before their memory goes.
  m_anyAsleep = true;
  ForgetSleepers();
  std::erase_if(m_toStart, [](Component* component) { return component->Doomed(); });

  std::vector<const ClassInfo*> classes;
  auto leave = [&](const Component& component) {
    // Each class is noted once, so its list of instances is filtered a single time however many of
    // its components go.
    if (std::find(classes.begin(), classes.end(), &component.Class()) == classes.end())
      classes.push_back(&component.Class());
  };
  std::vector<Object*> objects;
  auto collect = [&](auto& self, Object& object) -> void {
    objects.push_back(&object);
    for (Component* component : object.m_components) leave(*component);
    for (Object* child : object.m_children) self(self, *child);
  };
  for (Object* top : std::exchange(m_dead, {})) collect(collect, *top);
  for (Component* component : m_deadAlone) leave(*component);
  for (const ClassInfo* info : classes)
    std::erase_if(info->instances, [](Component* component) { return component->Doomed(); });

  // Before the objects are freed, because the owner is reached through component->object.
  for (Component* component : std::exchange(m_deadAlone, {})) {
    auto& owned = component->object->m_owned;
    std::erase_if(owned, [&](const auto& each) { return each.get() == component; });
  }
  for (Object* object : objects) {
    TagChanged(*object, object->tag.Text(), "");
    // The last object takes over the freed slot, which saves moving the rest: with slots 0 to 4
    // and slot 1 freed, the object from 4 moves to 1 and its m_slot becomes 1.
    m_objects.back()->m_slot = object->m_slot;
    std::swap(m_objects[object->m_slot], m_objects.back());
    m_objects.pop_back();
  }
}

void SceneState::ReplaceScene() {
  // Taken out first, so that a replacement asked for by a hook during the change is kept for the
  // next RunDestroys.
  TemplateRef next = std::exchange(m_next, nullptr);
  m_leaving = true;
  // Children() gives a copy, which is needed because Doom erases from the root's list.
  for (Object* object : m_root->Children())
    if (!object->m_kept) Doom(*object);
  RunDestroyed();
  // Must be off before Instantiate, or Start would doom the new level at the root.
  m_leaving = false;
  Free();
  Instantiate(next);
}

void SceneState::Reset() {
  m_leaving = true;
  m_next = nullptr;
  m_delayed.clear();
  // Takes the kept objects as well, unlike ReplaceScene.
  for (Object* object : m_root->Children()) Doom(*object);
  RunDestroyed();
  Free();
  m_leaving = false;
}

// --- Tags ---

const std::vector<Object*>& SceneState::Tagged(std::string_view tag) const {
  // Lets an unknown tag return a reference to an empty list that lives on.
  static const std::vector<Object*> kNone;
  auto found = m_tagged.find(tag);
  return found == m_tagged.end() ? kNone : found->second;
}

void SceneState::TagChanged(Object& object, std::string_view before, std::string_view after) {
  if (!object.m_running || before == after) return;
  // Relies on a running object with a tag being listed under it, so the find is expected to
  // succeed. The list stays in the map even when it becomes empty.
  if (!before.empty()) std::erase(m_tagged.find(before)->second, &object);
  if (after.empty()) return;
  auto& all = m_tagged.try_emplace(std::string(after)).first->second;
  // Inserted by id whatever the order in which tags were set: object 5 goes between 3 and 9.
  all.insert(std::upper_bound(all.begin(), all.end(), &object, CreatedBefore), &object);
}
