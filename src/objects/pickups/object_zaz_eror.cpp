/*
 * A growth item that waits on the ground and then chases a hero. Frame looks for ground below
 * until it finds some, which starts IFlyToPlayer once; after two seconds that sets m_target, and
 * Frame follows it from then on. A touch, by collision or by area, takes the item at any stage.
 */
#include "objects/pickups/object_zaz_eror.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "play/hero/hero_trait.h"

COMPONENT(GrowthPickup, Dropable) { FIELDS(duration, m_groundCheckDistance, m_canFly, m_audioEaten); }
COMPONENT(ObjectZazEror, GrowthPickup) {}

namespace {
constexpr float kGroundTime = 2;
constexpr float kChaseShare = 0.1f;  // of the way, per frame
}  // namespace

void GrowthPickup::Frame() {
  if (!m_canFly) return;
  if (m_target) object->SetPosition(object->Position() + (m_target->Position() - object->Position()) * kChaseShare);
  if (m_onGround || !IsOverGround()) return;
  m_onGround = true;
  Run(IFlyToPlayer(), Until::Destroyed);
}

bool GrowthPickup::IsOverGround() const {
  const Bounds box = Get<BoxCollider>()->WorldBounds();
  CastsSkipStart skipOwn;
  // The ray starts at the centre, so half the box's width is added: with a half of 0.5 and a
  // distance of 0.3 it is 0.8 long.
  return Raycast(box.center, {0, -1}, m_groundCheckDistance + box.half.x).has_value();
}

Task GrowthPickup::IFlyToPlayer() {
  co_await Seconds(kGroundTime);
  Get<BoxCollider>()->SetTrigger(true);
  object->SetLayer(LayerNamed("trigger"));  // what flies behind the ball is no ground to jump from
  // May be null when there is no hero; the item then stays where it is.
  m_target = FindTarget();
  // From here Frame sets the position, so physics must no longer move the body, nor its old speed
  // carry it on.
  Get<Body>()->SetType(BodyType::Kinematic);
  Get<Body>()->SetVelocity({});
}

void GrowthPickup::Touched(Object* other) {
  // Both kinds of contact can arrive before the object is really gone; without the Doomed test the
  // hero would grow twice.
  if (!IsHero(other) || object->Doomed()) return;
  SoundManager::PlaySound(object->id, m_audioEaten);
  collector = other;
  GrowHero();
  Destroy(object);
}

Object* ObjectZazEror::FindTarget() const {
  auto* ball = ClassicHero::Find();
  return ball ? ball->object : nullptr;
}

void ObjectZazEror::GrowHero() { GameController::EatZazErorObject(duration, keyTrigger, secondKeyTrigger, hasAds); }
