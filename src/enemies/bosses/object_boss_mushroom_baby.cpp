/*
 * Loops through rolling, bouncing and lying stunned, and ties the fight's tasks to the physics
 * callbacks by m_bouncing and m_bounceCounter. Leap sets both, CollisionBegan counts the impacts,
 * IBounce waits for the full count, and Settle ends the bouncing. A blow starts IFight over at any
 * point of the stun, so IRoll begins by undoing what the stun left behind.
 */
#include "enemies/bosses/object_boss_mushroom_baby.h"

#include "core/game_controller.h"

COMPONENT(ObjectBossMushroomBaby, ObjectBossMushroom) {
  FIELDS(m_startFlyingForce, m_maxMoveCount, m_maxBounceCount, m_bounceMaterial, m_maxXVelocity, m_maxYVelocity, m_body,
         m_smoke);
}

namespace {
constexpr float kLeapDelay = 1;
constexpr int kSteepest = 25, kFlattest = 64;  // degrees from straight up
}  // namespace

Task ObjectBossMushroomBaby::IFight() {
  while (true) {
    co_await IRoll();
    co_await IBounce();
    co_await IStun();
    FaceBall();
  }
}

Task ObjectBossMushroomBaby::IRoll() {
  m_stunned = false;
  m_smoke->SetActive(false);
  // Replaces the constraints from Settle, which also held X; with those still in force it could
  // not roll.
  m_rigidbody->Freeze(Constraints::Rotation);
  spine->Play("skill_1", true);
  for (int walls = 0; walls < m_maxMoveCount;) {
    co_await NextStep();
    if (RolledIntoWall()) ++walls;
  }
}

// --- Bouncing ---

Task ObjectBossMushroomBaby::IBounce() {
  m_rigidbody->SetVelocity({});
  m_smoke->SetActive(true);
  co_await spine->Play("skill_2_1", false);
  spine->Play("skill_2_2", true);
  co_await Seconds(kLeapDelay);
  Leap();
  auto spent = [this] { return m_bounceCounter >= m_maxBounceCount; };
  co_await WaitUntil(spent);
}

void ObjectBossMushroomBaby::Leap() {
  // The sign follows its facing: a draw of 30 gives a tilt of -30 degrees when it faces right and
  // 30 when it faces left.
  int tilt = -m_direction * Random::Between(kSteepest, kFlattest + 1);
  m_rigidbody->AddForce(Rotated({0, m_startFlyingForce}, static_cast<float>(tilt)));
  m_collider->SetMaterial(m_bounceMaterial.friction, m_bounceMaterial.bounciness);
  m_bounceCounter = 0;
  m_bouncing = true;
}

void ObjectBossMushroomBaby::PhysicsStep() {
  ObjectBossMushroom::PhysicsStep();
  if (!m_bouncing) return;
  Vec2 velocity = m_rigidbody->Velocity();
  // Each axis is limited by itself, so with the default limits a velocity of (40, -12) becomes
  // (30, -12): the path gets steeper, not just slower.
  m_rigidbody->SetVelocity({std::clamp(velocity.x, -m_maxXVelocity, m_maxXVelocity),
                            std::clamp(velocity.y, -m_maxYVelocity, m_maxYVelocity)});
}

void ObjectBossMushroomBaby::CollisionBegan(const Collision& collision) {
  const std::string& tag = collision.object->tag;
  // Contacts made while rolling or after Settle don't count towards the stun.
  if (!m_bouncing || (tag != "ground" && tag != "wall")) return;
  GameController::ShakeCamera();
  ++m_bounceCounter;
}

// It can only slide down from here.
void ObjectBossMushroomBaby::Settle() {
  m_bouncing = false;
  m_collider->SetMaterial(Material().friction, Material().bounciness);
  m_rigidbody->Freeze(Constraints::XAndRotation);
}

// --- Stunned ---

Task ObjectBossMushroomBaby::IStun() {
  Settle();
  m_stunned = true;
  spine->Play("stun", true);
  co_await Seconds(m_stunTime);
}

bool ObjectBossMushroomBaby::CanHit() const {
  // The stun can begin in the air, so a touch counts only once the ground is near: with a half
  // height of 1 and a check distance of 0.2, the ray reaches 1.2 down. Before that the touch costs
  // the ball health.
  float reach = m_collider->WorldBounds().half.y + m_wallCheckDistance;
  return m_stunned && !IsDead() && Raycast(m_rigidbody->Position(), {0, -1}, reach, {m_groundLayer, false});
}

void ObjectBossMushroomBaby::LeaveFight() {
  Settle();
  m_smoke->SetActive(false);
  m_body->SetActive(false);
}
