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
