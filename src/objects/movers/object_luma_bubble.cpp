/*
 * Runs a rising bubble from SetReady to Explode. A touch by the ball leads through Meet to
 * Capture, which takes the item and pulls the ball in; from then on the control events set a
 * direction and a boost, and PhysicsStep turns them into velocity. The spawner is told of each
 * item once, when it is eaten or when the bubble goes with it.
 */
#include "objects/movers/object_luma_bubble.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "play/display/input_controller.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectLumaBubble, BallHolder) {
  FIELDS(m_collider, m_rigidbody, m_bubbleSpine, m_explodeEff, m_moveUpSpeed, m_horizontalMoveSpeed, m_ballMoveSpeed,
         m_layerMask, m_coinPrefab, m_starPrefab, m_speedMultiply, m_audioPlayerIn, m_audioExplode);
}

namespace {
constexpr float kTakeTime = 0.5f;
constexpr float kPopTime = 1;
constexpr float kPush = 2;       // how far the target runs ahead of the speed
constexpr float kSmoothing = 3;  // physics steps
constexpr float kLeanLimit = 0.1f, kLeanRest = 0.5f;
}  // namespace

void ObjectLumaBubble::Created() {
  // The override replaces the base method, so the base's own setup has to be called here.
  BallHolder::Created();
  InputController::leftAction.Listen(this, &ObjectLumaBubble::OnMoveLeft);
  InputController::rightAction.Listen(this, &ObjectLumaBubble::OnMoveRight);
  InputController::releaseMove.Listen(this, &ObjectLumaBubble::OnReleaseMove);
  InputController::jumpAction.Listen(this, &ObjectLumaBubble::OnJump);
  GameController::activeZazErorEvent.Listen(
      this, [this](bool isActive, const std::string&, const std::string&) { OnPlayerActiveZazEror(isActive); });
  // Nothing can touch the bubble until SetReady switches this on.
  m_collider->SwitchOn(false);
}

void ObjectLumaBubble::SetReady() {
  m_ready = true;
  m_collider->SwitchOn(true);
}

void ObjectLumaBubble::AddItem(LumaItemType type) {
  m_itemType = type;
  m_item = Instantiate((type == LumaItemType::Star ? m_starPrefab : m_coinPrefab).Shared(), object);
}

void ObjectLumaBubble::PlayerEatItem() {
  if (m_itemType == LumaItemType::None || !m_spawner) return;
  // The spawner's counters are returned by reference and raised in place.
  ++(m_itemType == LumaItemType::Star ? m_spawner->TakenStar() : m_spawner->TakenCoin());
  m_spawner->ItemGone(m_itemType);
  // Keeps Destroyed from reporting the same item as gone a second time.
  m_itemType = LumaItemType::None;
}

void ObjectLumaBubble::Destroyed() {
  if (m_spawner && m_itemType != LumaItemType::None) m_spawner->ItemGone(m_itemType);
}

void ObjectLumaBubble::AreaEntered(Collider* other) {
  if (!m_ready || !m_layerMask.Has(other->object->Layer())) return;
  // The mask decides what counts at all; of that, anything but the hero bursts the bubble.
  IsHero(other) ? Meet(LivingBall(other)) : Explode();
}

// A big ball bursts the bubble, and one that already rides in another is not taken over.
void ObjectLumaBubble::Meet(BallMovement* ball) {
  if (!ball) return;
  if (ball->BigForm()) return Explode();
  if (!ball->IsInLuma()) Capture(ball);
}

void ObjectLumaBubble::Capture(BallMovement* ball) {
  PlayerEatItem();
  m_soundPlayerIn = SoundManager::PlaySound(object->id, m_audioPlayerIn);
  Take(ball);
  ball->object->SetParent(object);
  ball->SetIsInLuma(true);
  m_moveBallTween = LocalMoveTo(ball->object, Vec2(), kTakeTime).OnComplete([this] {
    m_player->ActiveMove(true);
    // The ball's own jump stays off during the ride, as OnJump uses the press to boost the bubble.
    m_player->ActiveJump(false);
  });
}

void ObjectLumaBubble::PhysicsStep() {
  if (!Holding()) return;
  Vec2 velocity = m_rigidbody->Velocity();
  float limit = m_horizontalMoveSpeed * m_bonusSpeed;
  // The target runs ahead of the present speed but stays within the limit. From rest, steering
  // right with a limit of 1, 0 + 2 is cut to 1; a boost of 2 doubles both push and limit. With no
  // direction the target is 0 and the bubble slows down.
  float target = m_moveDir == 0 ? 0 : std::clamp(velocity.x + kPush * m_bonusSpeed * m_moveDir, -limit, limit);
  float dt = Time::Delta();
  // Only the sideways part is smoothed, so the rise is left alone. m_velocity carries the
  // smoothing from step to step.
  velocity.x = SmoothDamp(velocity.x, target, m_velocity, kSmoothing * dt, dt);
  m_rigidbody->SetVelocity(velocity);
  Lean();
}

// The ball leans to where the bubble is steered.
void ObjectLumaBubble::Lean() {
  Vec2 place = m_player->object->LocalPosition();
  // Positive when the ball is already on the side steered to. At x = -0.3, steering right gives
  // -0.3 and the ball moves over until it is just past 0.1; after release, a lean of less than 0.5
  // is left as it is.
  float side = place.x * m_moveDir;
  float step = m_ballMoveSpeed * Time::Delta();
  if (m_moveDir != 0 && side <= kLeanLimit)
    place.x += step * m_moveDir;
  else if (m_moveDir == 0 && std::abs(place.x) >= kLeanRest)
    place.x = MoveTowards(place.x, 0, step);
  else
    return;
  m_player->object->SetLocalPosition(place);
}

void ObjectLumaBubble::OnReleaseMove() {
  m_moveDir = 0;
  // The next steering starts without the smoothing left over from the last one.
  m_velocity = 0;
}

void ObjectLumaBubble::OnJump() {
  if (!Holding()) return;
  // The boost lasts as long as the "active" clip, whatever happens to the button. With the
  // defaults the bubble rises at 2 * 2 = 4 and then returns to 2, keeping its sideways speed.
  m_bonusSpeed = m_speedMultiply;
  m_rigidbody->SetVelocity({m_rigidbody->Velocity().x, m_moveUpSpeed * m_bonusSpeed});
  m_bubbleSpine->Play("active", false).OnComplete([this] { OnBoostEnd(); });
}

void ObjectLumaBubble::OnBoostEnd() {
  m_bubbleSpine->Play("idle", true);
  m_bonusSpeed = 1;
  m_rigidbody->SetVelocity({m_rigidbody->Velocity().x, m_moveUpSpeed});
}

void ObjectLumaBubble::OnPlayerActiveZazEror(bool isActive) {
  if (isActive && Holding()) Explode();
}

void ObjectLumaBubble::Explode() {
  if (!m_ready) return;
  // Makes further calls return at once, including one from Lost.
  m_ready = false;
  // The pull's end would otherwise switch controls on a ball that has been given back.
  m_moveBallTween.Kill();
  m_soundExplode = SoundManager::PlaySound3D(object->id, m_audioExplode, kHearingNear, false, object->Position());
  // An item that has been moved to another parent is no longer the bubble's to remove.
  if (m_item && m_item->Parent() == object) Destroy(m_item);
  // Without gravity and speed the burst stays where it happened.
  m_rigidbody->SetGravityScale(0);
  m_rigidbody->SetVelocity({});
  m_collider->SwitchOn(false);
  m_bubbleSpine->object->SetActive(false);
  if (m_explodeEff) m_explodeEff->SetActive(true);
  // The ball is a child of the bubble and has to be out before the object is destroyed a second
  // later.
  GiveBack();
  Destroy(object, kPopTime);
}
