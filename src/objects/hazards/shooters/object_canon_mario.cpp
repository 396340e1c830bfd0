/*
 * Aims once each time it is enabled and keeps that direction, so later shots don't follow a target
 * that moves. Without a key a task repeats the attack; with one, the trigger event starts it. Both
 * ways play the same clip, whose event makes the bullet.
 */
#include "objects/hazards/shooters/object_canon_mario.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "objects/hazards/shooters/object_canon_bullet_jumpable.h"
#include "objects/hazards/shooters/turns.h"

COMPONENT(ObjectCanonMario, Component) {
  FIELDS(m_key, m_bulletSpeed, m_shotDuration, m_firstDelayAttackTime, m_spine, m_bullet, m_target, m_audioShoot,
         m_audioReload);
}

namespace {
constexpr float kReloadTime = 0.5f;
constexpr auto kMuzzle = "base_2";
}  // namespace

void ObjectCanonMario::Created() { GameController::triggerEvent.Listen(this, &ObjectCanonMario::OnTrigger); }

Task ObjectCanonMario::ITakeAim() {
  co_await NextFrame();
  m_spine->Play(1, "aim", false);
  AimAt(m_spine, m_target->Position());
  co_await NextFrame();  // the barrel has turned
  m_direction = (Vec2(m_target->Position()) - m_spine->BonePosition(kMuzzle)).Normalized();
  // With a key the task ends here, and with neither a key nor a duration the cannon only aims.
  if (m_key.empty() && m_shotDuration > 0) co_await ScheduleShot();
}

Task ObjectCanonMario::ScheduleShot() {
  for (float more = m_firstDelayAttackTime;; more = 0) {
    // The reload sound takes the last half second of the rest: a duration of 5 waits 4.5, then
    // 0.5, and a first delay of 2 makes the first wait 6.5. The clip's own length comes on top.
    co_await Seconds(m_shotDuration + more - kReloadTime);
    m_soundReload = PlayHere(m_audioReload);
    co_await Seconds(kReloadTime);
    co_await PlayAttack();
  }
}

void ObjectCanonMario::OnTrigger(std::string key, bool status, Object*) {
  // The first check keeps a cannon that runs by the clock from answering an event with an empty
  // key.
  if (!m_key.empty() && key == m_key && status) PlayAttack();
}

PlayingClip ObjectCanonMario::PlayAttack() {
  return m_spine->Play("attack", false).OnEvent([this](std::string_view event) {
    if (event == "attack") Fire();
  });
}

void ObjectCanonMario::Fire() {
  m_soundShoot = PlayHere(m_audioShoot);
  Object* bullet = Instantiate(m_bullet.Shared(), Vec3(m_spine->BonePosition(kMuzzle)), object->Parent());
  bullet->SetRotation(AngleOf(m_direction));
  bullet->Get<ObjectCanonBulletJumpable>()->Init(m_direction, m_bulletSpeed);
}

HeldSound ObjectCanonMario::PlayHere(const Sound& clip) const {
  return SoundManager::PlaySound3D(object->id, clip, kHearing, false, object->Position());
}
