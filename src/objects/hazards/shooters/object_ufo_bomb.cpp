/*
 * Comes down to its height, then switches its hit boxes on and repeats a rest and an attack until
 * it dies. m_hitted makes death happen once, whether the ball or another caller brings it.
 * m_collid is shared by the bombs of a level and blocks them for one step, so one landing can't
 * set off two.
 */
#include "objects/hazards/shooters/object_ufo_bomb.h"

#include "core/sound_manager.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "play/hero/ball_movement.h"

COMPONENT(ObjectUFOBomb, Component) {
  FIELDS(m_moveTime, m_force, m_spine, m_topHitBox, m_bottomHitBox, m_bullet, m_shotDuration, m_audioExplode);
  METHODS(TopOnHit, Dead);
}

namespace {
constexpr auto ANIM_IDLE = "idle", ANIM_ATTACK = "attack", ANIM_DEAD = "dead";
constexpr float kBulletSpeed = 10;
}  // namespace

void ObjectUFOBomb::Init(Vec2 endPos, float moveTime) {
  m_moveTime = moveTime;
  m_spine->Play(ANIM_IDLE, true);
  MoveYTo(object, endPos.y, m_moveTime).OnComplete([this] {
    // A bomb that died on its way down must not get its hit boxes back or start to shoot.
    if (m_hitted) return;
    SwitchHitBoxes(true);
    Run(ScheduleShot());
  });
}

Task ObjectUFOBomb::ScheduleShot() {
  for (;;) {
    m_spine->Play(ANIM_IDLE, true);
    co_await Seconds(m_shotDuration);
    // The event's name isn't looked at: each event in this clip fires a bullet.
    co_await m_spine->Play(ANIM_ATTACK, false).OnEvent([this](std::string_view) { Shoot(); });
  }
}

void ObjectUFOBomb::Shoot() {
  Object* bullet = Instantiate(m_bullet.Shared(), object->Position(), object->Parent());
  bullet->Get<ObjectEnemyBullet>()->Init({0, -1}, kBulletSpeed);
}

void ObjectUFOBomb::TopOnHit(Collider* other) {
  auto* ball = other->Get<BallMovement>();
  if (*m_collid || m_hitted || !ball) return;
  ball->AddSpringForce(object->Up() * m_force);
  Dead();
  *m_collid = true;
  // Has to come after Dead, which stops the tasks: started earlier, it would never clear m_collid,
  // and no other bomb could be hit.
  Run(IFreeOthers());
}

// The area on top is gone, and with the next step the ball is on its way.
Task ObjectUFOBomb::IFreeOthers() {
  co_await NextStep();
  *m_collid = false;
}

void ObjectUFOBomb::Dead() {
  if (m_hitted) return;
  m_hitted = true;
  StopTasks();
  SwitchHitBoxes(false);
  SoundManager::PlaySound(object->id, m_audioExplode);
  m_spine->ClearAll();
  m_spine->Play(ANIM_DEAD, false).OnComplete([this] { Destroy(object); });
}

void ObjectUFOBomb::SwitchHitBoxes(bool on) {
  m_topHitBox->SetActive(on);
  m_bottomHitBox->SetActive(on);
}
