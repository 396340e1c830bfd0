#pragma once
#include <vector>

#include "engine/engine.h"

// A checkpoint: heroes come back here after a touch. Then it also puts its listed objects back to where they were when
// the level began.
class Checkpoint : public Component {
 public:
  std::vector<Ref<Object>> m_resetObjects;
  Ref<Object> m_effect;  // shown when it is taken
  Sound m_audio;
  bool m_invisible = false;  // neither seen nor heard

  void Created() override;
  void Started() override;
  void AreaEntered(Collider* other) override;

 protected:
  virtual bool Accepts(const Collider* other) const = 0;
  virtual void Hide();                              // for an invisible one
  virtual void Celebrate(Object* hero) = 0;         // for a visible one
  virtual bool Take(Object* hero, Vec2 place) = 0;  // true when nobody has to touch it any more

  bool m_saved = false;   // by all who may
  bool m_active = false;  // puts its objects back

 private:
  struct ObjectCache {
    Ref<Object> object;
    Vec3 position;
    float rotation;
    Vec2 scale;  // local
  };

  void OnLoadCheckPoint();
  Task IRemember();

  std::vector<ObjectCache> m_cache;
};

// The ball's: taken once, and only the one taken last puts its objects back.
class ObjectSavePoint : public Checkpoint {
 public:
  Ref<FigureView> m_spine;     // the flag
  int m_healValue = 0;         // of the orb that it releases; 0: none
  TemplateAsset m_objectHeal;  // the orb

  void Created() override;
  void Started() override;

 private:
  bool Accepts(const Collider* other) const override;
  void Hide() override;
  void Celebrate(Object* hero) override;
  bool Take(Object* hero, Vec2 place) override;
  void OnChecked();
  void Heal(Object* target);
  Task IDelayAnim();
};
