#pragma once
// The running scene: owns the objects, runs their hooks and destroys them at the end of the frame.
#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/copy.h"
#include "engine/scene/internal.h"
#include "engine/scene/scene.h"

void NoteNewOrder();  // PlaceInHierarchy has to count again

class SceneState {
 public:
  static SceneState& Get();

  Object& Root() { return *m_root; }  // hidden: the parent of all that have none
  const std::vector<std::unique_ptr<Object>>& Objects() const { return m_objects; }
  static std::unique_ptr<Object> MakeObject(std::string name) {
    return std::unique_ptr<Object>(new Object(std::move(name)));
  }
  static void Append(Object& parent, Object& child);
  static void TellChildrenChanged(Object& parent) {
    TellArrangers(parent, Hook::ChildrenChanged, "ChildrenChanged", [](Component& c) { c.ChildrenChanged(); });
  }

  // --- Life ---
  Object* Add(ObjectTree tree, Object* parent);  // to the scene; Start then runs the hooks
  void Start(Object& top);
  void Register(Component& component);
  void UpdateActivity(Object& top);  // after its flag or its parent changed
  void ParentChanged(Object& top, Object& former, Keep kept);
  void Wake(const std::vector<Component*>& components);  // Created, then Enabled, then the template's first calls

  void Doom(Object& top);
  void Doom(Component& component);
  void DoomLater(Object& object, float delay);
  void ReplaceAtEndOfFrame(TemplateRef next) { m_next = std::move(next); }
  void KeepObject(Object& object);
  void SwitchOn(Component& component, bool on);
  bool LevelIsLeaving(const Object& object) const;

  void RunStarted();
  void RunHooks(Hook hook);
  void RunDestroys();
  void Reset();

  // --- Finding: both in order of creation ---
  const std::vector<Object*>& Tagged(std::string_view tag) const;
  void TagChanged(Object& object, std::string_view before, std::string_view after);

 private:
  struct HookList {  // who overrides one of the frame hooks; who fell asleep is taken out at the end of the frame
    Hook hook;
    const char* name;
    void (Component::*call)();
    std::vector<Component*> listed = {};
  };

  SceneState();
  void Enable(Component& component);
  void Disable(Component& component);
  void TellLeaving(Object& top);
  void TellLeaving(Component& component);
  void ListHooks(Component& component);
  void DoomOverdue();
  void RunDestroyed();
  void ReplaceScene();
  void ForgetSleepers();
  void Free();

  std::unique_ptr<Object> m_root;
  std::vector<std::unique_ptr<Object>> m_objects;
  std::map<std::string, std::vector<Object*>, std::less<>> m_tagged;
  std::array<HookList, 3> m_hookLists;
  std::vector<Component*> m_toStart;

  struct DelayedDestroy {
    Ref<Object> object;
    double due;  // game time
  };
  std::vector<DelayedDestroy> m_delayed;
  std::vector<Object*> m_doomed, m_dead;               // the tops of trees: Destroyed is still to run, or has run
  std::vector<Component*> m_doomedAlone, m_deadAlone;  // destroyed without their objects
  bool m_anyAsleep = false;
  TemplateRef m_next;
  bool m_leaving = false;  // the whole scene goes
};
