#pragma once
#include <vector>

#include "engine/engine.h"

// A checkpoint: the ball comes back here after its first touch. The checkpoint taken last also puts its listed objects
// back to where they were when the level began.
class ObjectSavePoint : public Component {
 public:
  std::vector<Ref<Object>> m_resetObjects;
  Ref<FigureView> m_spine;  // the flag
  Ref<Object> m_effect;     // shown when it is taken
  Sound m_audio;
  int m_healValue = 0;         // of the orb that it releases; 0: none
  TemplateAsset m_objectHeal;  // the orb
  bool m_invisible = false;    // neither seen nor heard

  void Created() override;
  void Started() override;
  void AreaEntered(Collider* other) override;

 private:
  struct ObjectCache {
    Ref<Object> object;
    Vec3 position;
    float rotation;
    Vec2 scale;  // local
  };

  void OnChecked();
  void OnLoadCheckPoint();
  void Hide();
  void Celebrate();
  void Heal(Object* target);
  Task IRemember();
  Task IDelayAnim();

  bool m_saved = false;   // taken
  bool m_active = false;  // taken last
  std::vector<ObjectCache> m_cache;
};
