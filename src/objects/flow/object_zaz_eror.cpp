/*
 * An item that lands, rests, then drifts to the ball and takes effect on touch. Frame looks for
 * the ground until it is found once; IFlyToPlayer then sets m_target, which Frame follows from
 * there on. Derived items can replace the target and the effect.
 */
#include "objects/flow/object_zaz_eror.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "play/hero/player_view.h"

COMPONENT(ObjectZazEror, Dropable) { FIELDS(duration, m_groundCheckDistance, m_canFly, m_audioEaten); }

namespace {
constexpr float kRestTime = 2;
constexpr float kPullShare = 0.1f;  // of the way, per frame
}  // namespace

void ObjectZazEror::Frame() {
  if (!m_canFly) return;
  // A tenth of the remaining way: from 10 units to 9, then 8.1.
  if (m_target) object->SetPosition(object->Position() + (m_target->Position() - object->Position()) * kPullShare);
  if (m_onGround || !IsOverGround()) return;
  m_onGround = true;
  Run(IFlyToPlayer(), Until::Destroyed);
}

bool ObjectZazEror::IsOverGround() const {
  const Bounds box = Get<BoxCollider>()->WorldBounds();
  // The ray starts inside the item's own box, which would otherwise count as ground.
  CastsSkipStart skipOwn;
  return Raycast(box.center, {0, -1}, m_groundCheckDistance + box.half.x).has_value();
}

Task ObjectZazEror::IFlyToPlayer() {
  co_await Seconds(kRestTime);
  Get<BoxCollider>()->SetTrigger(true);
  m_target = FindTarget();
  Get<Body>()->SetType(BodyType::Kinematic);
  Get<Body>()->SetVelocity({});
}

Object* ObjectZazEror::FindTarget() const {
  auto* ball = FindFirst<PlayerView>();
  return ball ? ball->object : nullptr;
}

void ObjectZazEror::Touched(const Object* other) {
  // Collisions and areas both lead here, so an item already on its way out must not be eaten
  // again.
  if (!IsHero(other) || object->Doomed()) return;
  SoundManager::PlaySound(object->id, m_audioEaten);
  GrowHero();
  Destroy(object);
}

void ObjectZazEror::GrowHero() { GameController::EatZazErorObject(duration, keyTrigger, secondKeyTrigger, hasAds); }
