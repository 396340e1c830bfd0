/*
 * Effects that play once and clear themselves away: two destroy their object, while EffectJump
 * returns to the pool it got in Preload(), which has to come before Play() for that.
 */
#include "play/effects/one_shot_effects.h"

COMPONENT(EffectDead, Component) { FIELDS(m_spine); }
COMPONENT(EffectBurst, Component) {}
COMPONENT(EffectJump, Component) { FIELDS(m_spine); }

void EffectDead::Created() {
  m_spine->Play("animation", false).OnComplete([this] { OnComplete(); });
}

void EffectDead::OnComplete() {
  // Listeners are told before the object is destroyed.
  onComplete();
  Destroy(object);
}

void EffectBurst::Created() {
  Get<Particles>()->stoppedEvent.Listen(this, [this] { Destroy(object); });
}

void EffectJump::Preload(Object* originalParent, Pool<EffectJump>* pool) {
  m_originalParent = originalParent;
  m_pool = pool;
}

void EffectJump::Play(Object* targetParent, Vec2 position) {
  object->SetParent(targetParent);
  object->SetPosition(Vec3(position));
  object->SetLocalRotation(0);
  object->SetLocalScale(1);
  m_spine->Play("animation", false).OnComplete([this] { OnComplete(); });
}

void EffectJump::OnComplete() {
  // The parent owns the pool, so once it is gone m_pool must not be touched.
  if (m_originalParent) m_pool->GiveBack(this);
}
