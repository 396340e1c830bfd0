/*
 * Runs the boss as rounds of teleport, wait and volley in m_acting, while m_flash scales the
 * teleport effect beside it. Events of the animation clips, not the coroutine, switch the
 * colliders and fire the bolts. A touch stops the rounds, and IFlinch starts them again with a
 * teleport. BossDetectPlayer feeds m_isPlayerNearby, which the rounds read at two points only.
 */
#include "enemies/bosses/object_boss_wizard.h"

#include "core/is_hero.h"
#include "objects/hazards/shooters/object_enemy_bullet.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossWizard, ObjectBoss) {
  FIELDS(m_maxShotAngle, m_maxShotBeforeTp, m_bulletSpeed, m_ballForce, m_delayTeleAfterHurt, m_delayTeleAfterAtk,
         m_delayTeleAfterAppear, m_delayAtkAfterAppear, m_shotPoints, m_colliderWeakness, m_colliderBody, m_bullet,
         m_teleportFX, m_audioShot, m_audioTeleportIn, m_audioTeleportOut, m_audioBookFly, teleportPositions);
  METHODS(UpdatePlayerIsNearby, UpdateVisibleRange);
}
COMPONENT(BossDetectPlayer, Component) { FIELDS(m_bossWizard); }

BossAppearance ObjectBossWizard::Appearance() const {
  return {.portalWait = 1, .body = BossAppearance::Shows, .entrance = ANIM_TELE_ENTRY, .idle = ANIM_IDLE};
}

void ObjectBossWizard::Init() {
  spine->clipEvent.Listen(this, [this](std::string_view clip, std::string_view) { OnAnimEvent(clip); });
}

void ObjectBossWizard::StartBoss() { m_acting.Run(this, IRounds()); }

void ObjectBossWizard::UpdateVisibleRange() { visibleCollider->SetRadius(visibleRange); }

void ObjectBossWizard::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  if (!FightBegan() || IsDead()) return;
  // Turned in every step of the fight, even during clips; scale 1 looks to the left.
  Face(object, object->Position().x > m_playerMovement->object->Position().x ? 1 : -1);
}

// --- Its rounds ---

Task ObjectBossWizard::IRounds() {
  for (;;) {
    co_await ITeleport();
    spine->Play(ANIM_IDLE, true);
    co_await Seconds(m_delayTeleAfterAppear);
    if (m_isPlayerNearby) continue;
    // Both delays count from its arrival: with 1 and 2 it looks for the ball after 1 s and attacks
    // 1 s later. The max keeps the wait from going negative when they are set the other way round.
    co_await Seconds(std::max(m_delayAtkAfterAppear - m_delayTeleAfterAppear, 0.0f));
    co_await spine->Play(ANIM_ATTACK, false);
    spine->Play(ANIM_IDLE, true);
    // ITeleport sets the counter to 0 and an attack with one event makes it 1. With a limit of 1
    // it therefore waits and teleports; with 2 the rounds end here, and CollisionBegan starts them
    // again.
    if (m_firstStateShotCounter < m_maxShotBeforeTp && !m_isPlayerNearby) co_return;  // until it is touched
    co_await Seconds(m_delayTeleAfterAtk);
  }
}

Task ObjectBossWizard::ITeleport() {
  SoundManager::PlaySound(object->id, m_audioTeleportOut);
  PlayingClip exit = spine->Play(ANIM_TELE_EXIT, false);
  // Runs in its own slot so that it keeps time with the clip without delaying it; a hit that stops
  // m_acting lets it finish.
  m_flash.Run(this, IFlash(exit.Length()));
  co_await exit;

  m_firstStateShotCounter = 0;
  if (!teleportPositions.empty()) {
    m_previousAppearPosIndex = DrawAnother(m_previousAppearPosIndex, static_cast<int>(teleportPositions.size()));
    // Moved between the two clips, after the exit clip's event has switched the colliders off.
    object->SetPosition(Vec3(teleportPositions[m_previousAppearPosIndex]));
  }
  SoundManager::PlaySound(object->id, m_audioBookFly);
  SoundManager::PlaySound(object->id, m_audioTeleportIn);
  PlayingClip entry = spine->Play(ANIM_TELE_ENTRY, false);
  m_flash.Run(this, IFlash(entry.Length()));
  co_await entry;
}

Task ObjectBossWizard::IFlash(float seconds) {
  m_teleportFX->SetActive(true);
  co_await ScaleTo(m_teleportFX, 1, seconds / 2);
  co_await ScaleTo(m_teleportFX, 0, seconds / 2);
  m_teleportFX->SetActive(false);
}

void ObjectBossWizard::OnAnimEvent(std::string_view clip) {
  if (IsDead()) return;
  // Only the clip's name is compared, so any event in it counts; a second one in the attack clip
  // would fire and count another volley.
  if (clip == ANIM_TELE_ENTRY) BecomeSolid(true);
  if (clip == ANIM_TELE_EXIT) BecomeSolid(false);
  if (clip == ANIM_ATTACK) ShootTriangle();
}

void ObjectBossWizard::BecomeSolid(bool solid) {
  m_colliderWeakness->SwitchOn(solid);
  m_colliderBody->SwitchOn(solid);
}

void ObjectBossWizard::ShootTriangle() {
  ++m_firstStateShotCounter;
  Vec2 from = m_shotPoints.front()->Position();
  Vec2 way = m_playerMovement->object->Position() - Vec3(from);
  // With 90 degrees set, the bolts leave at -30, 0 and 30 degrees from the line to the ball.
  for (float side : {-1.0f, 0.0f, 1.0f})
    ObjectEnemyBullet::Fire(m_bullet, from, Rotated(way, side * m_maxShotAngle / 3), m_bulletSpeed, object->Parent(),
                            this);
  SoundManager::PlaySound(object->id, m_audioShot);
}

// --- Hits ---

void ObjectBossWizard::CollisionBegan(const Collision& collision) {
  if (IsDead() || !IsHero(collision.object) || !m_colliderWeakness->SwitchedOn()) return;
  if (collision.body) PushAway(collision.body, m_colliderWeakness->WorldBounds().center, m_ballForce);
  if (!FightBegan()) return;
  // The colliders stay off through the flinch and the teleport until the entry clip's event, so
  // one touch costs one health.
  BecomeSolid(false);
  m_acting.Stop();
  Hurt(1);
  if (!IsDead()) m_acting.Run(this, IFlinch());
}

Task ObjectBossWizard::IFlinch() {
  co_await spine->Play(ANIM_HIT, false);
  spine->Play(ANIM_IDLE, true);
  co_await Seconds(m_delayTeleAfterHurt);
  // Awaited inside m_acting, so the next touch or its death stops the new rounds too.
  co_await IRounds();
}

void ObjectBossWizard::Dead() {
  m_acting.Stop();
  BecomeSolid(false);
  EndWith(ANIM_DEAD);
}

void BossDetectPlayer::Tell(const Collider* other, bool isInZone) {
  if (m_bossWizard && IsHero(other)) m_bossWizard->UpdatePlayerIsNearby(isInZone);
}
