/*
 * Repeats a roll into a wall, a leap to a point above the ball, and a stun, with a round of spores
 * in front once health is low. The steps are tasks awaited in turn by IFight, so a blow can drop
 * them at any await and begin again. The leap is a tween kept in m_leap, outside the task, which
 * is why death has to kill it separately.
 */
#include "enemies/bosses/object_boss_mushroom_daddy.h"

#include "core/game_controller.h"
#include "objects/hazards/shooters/object_bullet_mushroom.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossMushroomDaddy, ObjectBossMushroom) {
  FIELDS(m_jumpEase, m_jumpDuration, m_bulletPrefab, m_shotPoints);
}

namespace {
constexpr float kLeapHeight = 10;
constexpr float kAboveBall = 2;       // where the leap ends, and the fall begins
constexpr float kGroundReach = 0.5f;  // below its feet
}  // namespace

Task ObjectBossMushroomDaddy::IFight() {
  while (true) {
    // Ends the stun both when its time has run out and when a blow restarted the fight.
    m_stunned = false;
    // Whole numbers: with 5 health the half is 2, so the spores begin at 2 left, not at 3.
    if (currentHp() <= health / 2) co_await IShoot();
    co_await IRoll();
    co_await ILeap();
    co_await IStun();
  }
}

Task ObjectBossMushroomDaddy::IRoll() {
  FaceBall();
  co_await spine->Play("skill_1_1", false);
  spine->Play("skill_1_2", true);
  do co_await NextStep();
  while (!RolledIntoWall());
  // The step that met the wall left it rolling the other way; without this it would slide off
  // during the closing clip.
  m_rigidbody->SetVelocity({});
  co_await spine->Play("skill_1_3", false);
}

// --- Onto the ball ---

Task ObjectBossMushroomDaddy::ILeap() {
  co_await spine->Play("skill_2_1", false);
  m_rigidbody->SetVelocity({});
  // The target is taken once, at the start, so the ball can still roll out from under the leap.
  m_leap = JumpTo(object, Vec3(AboveBall()), kLeapHeight, 1, m_jumpDuration).Ease(m_jumpEase);
  co_await spine->Play("skill_2_2", false);
  spine->Play("skill_2_3", true);
  co_await m_leap;
  m_rigidbody->SetVelocity({});  // gravity pulled at it all the way
  auto landing = [this] { return Landing(); };
  co_await WaitUntil(landing);
  GameController::ShakeCamera();
  for (const char* clip : {"skill_2_4", "skill_2_5", "skill_2_6"}) co_await spine->Play(clip, false);
}

// Beside a wall it comes down as near to the ball as it has room.
Vec2 ObjectBossMushroomDaddy::AboveBall() const {
  Vec2 place = Vec2(m_playerMovement->object->Position()) + Vec2{0, kAboveBall};
  float radius = m_collider->WorldBounds().half.x;
  // With a radius of 1 and a wall 0.4 to the right of x = 10, the place moves to 10.4 - 1 = 9.4.
  // The right side is probed from wherever the left one moved it, so in a gap that is too narrow
  // the right wall decides.
  for (float side : {-1.0f, 1.0f})
    if (auto wall = Raycast(place, {side, 0}, radius, {m_groundLayer, false})) place.x = wall->point.x - side * radius;
  return place;
}

bool ObjectBossMushroomDaddy::Landing() const {
  float reach = m_collider->WorldBounds().half.y + kGroundReach;
  return Raycast(m_rigidbody->Position(), {0, -1}, reach, {m_groundLayer, false}).has_value();
}

Task ObjectBossMushroomDaddy::IStun() {
  m_stunned = true;
  spine->Play("stun", true);
  co_await Seconds(m_stunTime);
}

// --- Spores ---

Task ObjectBossMushroomDaddy::IShoot() {
  // The event's name is ignored, so an event of any name in this clip sends a full round.
  co_await spine->Play("skill_3", false).OnEvent([this](std::string_view) { Shoot(); });
}

void ObjectBossMushroomDaddy::Shoot() {
  for (auto& point : m_shotPoints)
    Instantiate(m_bulletPrefab.Shared(), object->Parent())->Get<ObjectBulletMushroom>()->Init(point, object);
}

void ObjectBossMushroomDaddy::LeaveFight() {
  // CanHit reads this alone, so clearing it keeps a touch from hurting the boss again while it
  // dies.
  m_stunned = false;
  m_leap.Kill();
}
