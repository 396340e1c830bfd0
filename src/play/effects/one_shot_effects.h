#pragma once
#include "engine/engine.h"

// Plays its figure once, tells who made it, and is gone.
class EffectDead : public Component {
 public:
  Ref<FigureView> m_spine;
  Event<> onComplete;

  void Created() override;

 private:
  void OnComplete();
};

// A burst of particles beside it on its object, which is gone with the last of them.
class EffectBurst : public Component {
 public:
  void Created() override;
};

// The dust under a jump. It goes back to its hero's pool by itself.
class EffectJump : public Component {
 public:
  Ref<FigureView> m_spine;

  void Preload(Object* originalParent, Pool<EffectJump>* pool);
  void Play(Object* targetParent, Vec2 position);

 private:
  void OnComplete();
  Ref<Object> m_originalParent;  // owns the pool
  Pool<EffectJump>* m_pool = nullptr;
};
