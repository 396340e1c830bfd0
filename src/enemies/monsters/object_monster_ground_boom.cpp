/*
 * The first sight of the ball sets m_active, which lets the walker walk, and lights the fuse.
 * Death puts the fuse out, and so does a scene transition that reports it isn't open. What it
 * drops and how it walks comes from GroundWalker and kBomb.
 */
#include "enemies/monsters/object_monster_ground_boom.h"

#include "core/main_controller.h"
#include "enemies/monster_parts.h"
#include "enemies/monsters/monster_bomb.h"

COMPONENT(ObjectMonsterGroundBoom, GroundWalker) {
  FIELDS(m_explosionTime, m_soundTiktok, m_soundTiktokFast, m_soundExplode, vision, bomb);
  METHODS(OnVision, UpdateVision);
}

namespace {
constexpr WalkerKind kBomb{.killed = {.drops = true}, .goldOffset = 2};
}

const WalkerKind& ObjectMonsterGroundBoom::Kind() const { return kBomb; }

void ObjectMonsterGroundBoom::Created() {
  GroundWalker::Created();
  ignoreHit = true;
  MainController::sceneTransitionEvent.Listen(this, [this](bool isOpen, const MainController::Callback&) {
    if (!isOpen) m_fuse.PutOut();
  });
}

void ObjectMonsterGroundBoom::StartBehaviour() {
  GroundWalker::StartBehaviour();
  if (vision) vision->SetActive(true);
}

void ObjectMonsterGroundBoom::UpdateVision(float range) {
  auto* box = vision->Get<BoxCollider>();
  // Only the width follows the range; the height stays as it was set in the level.
  box->SetSize({range, box->Size().y});
}

// --- The fuse ---

void ObjectMonsterGroundBoom::OnVision(std::shared_ptr<SharedRecord> seen) {
  auto data = std::static_pointer_cast<MonsterVisionData>(seen);
  // m_active is not cleared again here, so a second sighting can't light the fuse anew and start
  // its time over.
  if (m_active || IsDead() || !data->isTrigger) return;
  m_active = true;
  m_direction = data->direction;
  Get<Body>()->Freeze(Constraints::None);
  if (!m_isGold) spine->Play("walk", true);
  m_fuse.Light(this, {m_explosionTime, m_soundTiktok, m_soundTiktokFast, m_soundExplode, bomb});
}

void ObjectMonsterGroundBoom::Hurt(int hpToReduce) {
  // The base class must take the hp first, or IsDead wouldn't know of this blow yet.
  GroundWalker::Hurt(hpToReduce);
  if (IsDead()) m_fuse.PutOut();
}
