/*
 * Saves the hero's place on a touch and resets listed objects when that point is loaded. Started
 * records their places a frame later, AreaEntered saves and marks the checkpoint active, and
 * OnLoadCheckPoint restores only for an active one. Subclasses decide who may take it, how it
 * celebrates and whether it is used up.
 */
#include "objects/flow/doors/object_save_point.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "objects/movers/platforms/keyed_platform.h"
#include "objects/pickups/object_heal.h"
#include "play/effects/game_effect_manager.h"

COMPONENT(Checkpoint, Component) { FIELDS(m_resetObjects, m_effect, m_audio, m_invisible); }
COMPONENT(ObjectSavePoint, Checkpoint) { FIELDS(m_spine, m_healValue, m_objectHeal); }

namespace {
constexpr Vec2 kRevivalOffset{0, 1};
}

void Checkpoint::Created() { GameController::loadSavePointEvent.Listen(this, &Checkpoint::OnLoadCheckPoint); }

void Checkpoint::Started() {
  if (m_invisible) Hide();
  Run(IRemember());
}

void Checkpoint::Hide() {
  if (auto* particles = m_effect ? m_effect->Get<Particles>() : nullptr) particles->color.a = 0;
}

Task Checkpoint::IRemember() {
  co_await NextFrame();  // everything has taken its place by then
  for (const auto& listed : m_resetObjects) {
    // Empty entries are left out of the cache.
    if (!listed) continue;
    if (auto* platform = listed->Get<KeyedPlatform>()) platform->canReset = true;
    // Position and rotation are the world's but the scale is local, and they are put back through
    // the matching setters.
    m_cache.push_back({listed, listed->Position(), listed->Rotation(), listed->LocalScale()});
  }
}

void Checkpoint::AreaEntered(Collider* other) {
  if (m_saved || !Accepts(other)) return;
  if (!m_invisible) {
    SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
    Celebrate(other->object);
  }
  // Heroes return one unit above the checkpoint: one at (3, 2) saves (3, 3).
  const Vec2 place = Vec2(object->Position()) + kRevivalOffset;
  GameController::SavePoint(place);
  m_active = true;  // after the call: it tells the checkpoints taken before that they are no longer the last
  m_saved = Take(other->object, place);
}

void Checkpoint::OnLoadCheckPoint() {
  if (!m_active) return;
  for (const auto& start : m_cache) {
    // A remembered object may have been destroyed since the level began.
    if (!start.object) continue;
    start.object->SetPosition(start.position);
    start.object->SetRotation(start.rotation);
    start.object->SetLocalScale(start.scale);
    if (auto* body = start.object->Get<Body>(); body && body->Type() == BodyType::Dynamic) {  // it would roll on
      body->SetVelocity({});
      body->SetAngularVelocity(0);
    }
  }
}

void ObjectSavePoint::Created() {
  // The base listens for the load event; without this call nothing would be put back.
  Checkpoint::Created();
  GameController::checkedPointEvent.Listen(this, &ObjectSavePoint::OnChecked);
}

void ObjectSavePoint::Started() {
  if (m_spine) m_spine->Play("idle", true);
  // Hiding and remembering happen in the base, so this call must stay.
  Checkpoint::Started();
}

bool ObjectSavePoint::Accepts(const Collider* other) const { return IsHero(other); }

void ObjectSavePoint::Hide() {
  Checkpoint::Hide();
  if (m_spine) m_spine->color.a = 0;
}

void ObjectSavePoint::Celebrate(Object*) {
  if (m_spine) Run(IDelayAnim());
  if (m_effect) m_effect->SetActive(true);
  if (auto* text = GameEffectManager::Get("checkpoint-text-effect")) {
    text->object->SetParent(object);
    text->object->SetLocalPosition(Vec3());
  }
}

Task ObjectSavePoint::IDelayAnim() {
  co_await Frames(3);
  m_spine->Play("on", false).OnComplete([this] { m_spine->Play("on_loop", true); });
}

bool ObjectSavePoint::Take(Object* hero, Vec2) {
  // An invisible checkpoint releases no orb, as that would give it away.
  if (!m_invisible && m_healValue > 0) Heal(hero);
  return true;
}

void ObjectSavePoint::Heal(Object* target) {
  if (!m_objectHeal) return;
  Object* orb = Instantiate(m_objectHeal.Shared(), object->Position() + Vec3(kRevivalOffset), object->Parent());
  if (auto* heal = orb->Get<ObjectHeal>()) heal->Init(m_healValue, target);
}

void ObjectSavePoint::OnChecked() {
  // The checkpoint being taken isn't saved yet when this runs, so only those taken earlier step
  // down.
  if (m_saved) m_active = false;
}
