/*
 * Takes a checkpoint once and puts its listed objects back when the game returns to it. IRemember
 * stores their places early in the level, and AreaEntered hands the revival place to
 * GameController. m_saved stays set for good, while m_active moves on to the newest checkpoint,
 * the only one that answers loadSavePointEvent.
 */
#include "objects/flow/object_save_point.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "objects/flow/object_heal.h"
#include "objects/movers/keyed_platform.h"
#include "play/effects/game_effect_manager.h"

COMPONENT(ObjectSavePoint, Component) {
  FIELDS(m_resetObjects, m_spine, m_effect, m_audio, m_healValue, m_objectHeal, m_invisible);
}

namespace {
constexpr Vec2 kRevivalOffset{0, 1};
}

void ObjectSavePoint::Created() {
  GameController::checkedPointEvent.Listen(this, &ObjectSavePoint::OnChecked);
  GameController::loadSavePointEvent.Listen(this, &ObjectSavePoint::OnLoadCheckPoint);
}

void ObjectSavePoint::Started() {
  if (m_spine) m_spine->Play("idle", true);
  if (m_invisible) Hide();
  Run(IRemember());
}

// Only the alpha drops to zero; the figure and the particles stay where they are.
void ObjectSavePoint::Hide() {
  if (m_spine) m_spine->color.a = 0;
  if (auto* particles = m_effect ? m_effect->Get<Particles>() : nullptr) particles->color.a = 0;
}

Task ObjectSavePoint::IRemember() {
  co_await NextFrame();  // everything has taken its place by then
  for (const auto& listed : m_resetObjects) {
    if (!listed) continue;
    if (auto* platform = listed->Get<KeyedPlatform>()) platform->canReset = true;
    m_cache.push_back({listed, listed->Position(), listed->Rotation(), listed->LocalScale()});
  }
}

void ObjectSavePoint::AreaEntered(Collider* other) {
  // Going back to an earlier checkpoint changes nothing: it does not become the last one again.
  if (m_saved || !IsHero(other)) return;
  if (!m_invisible) Celebrate();
  // The ball returns one unit higher: a checkpoint at (12, 3) gives (12, 4).
  GameController::SavePoint(Vec2(object->Position()) + kRevivalOffset);
  m_saved = m_active = true;  // after the call: it tells the checkpoints taken before that they are no longer the last
  if (!m_invisible && m_healValue > 0) Heal(other->object);
}

void ObjectSavePoint::Celebrate() {
  SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
  if (m_spine) Run(IDelayAnim());
  if (m_effect) m_effect->SetActive(true);
  if (auto* text = GameEffectManager::Get("checkpoint-text-effect")) {
    text->object->SetParent(object);
    // Counted from the new parent, so this has to follow SetParent to put the text right on the
    // checkpoint.
    text->object->SetLocalPosition(Vec3());
  }
}

Task ObjectSavePoint::IDelayAnim() {
  co_await Frames(3);
  m_spine->Play("on", false).OnComplete([this] { m_spine->Play("on_loop", true); });
}

void ObjectSavePoint::Heal(Object* target) {
  if (!m_objectHeal) return;
  Object* orb = Instantiate(m_objectHeal.Shared(), object->Position() + Vec3(kRevivalOffset), object->Parent());
  if (auto* heal = orb->Get<ObjectHeal>()) heal->Init(m_healValue, target);
}

// When B is taken after A, this clears A. B itself is not yet m_saved at that moment and sets its
// own flag afterwards.
void ObjectSavePoint::OnChecked() {
  if (m_saved) m_active = false;
}

void ObjectSavePoint::OnLoadCheckPoint() {
  if (!m_active) return;
  // The cache is read but not used up, so each return restores the same places.
  for (const auto& start : m_cache) {
    if (!start.object) continue;
    start.object->SetPosition(start.position);
    start.object->SetRotation(start.rotation);
    start.object->SetLocalScale(start.scale);
  }
}
