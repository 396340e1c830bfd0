/*
 * Turns a walker into a bomb whose fuse is lit by the first sighting. OnVision starts the ticking
 * and the task IActive, which ends in Explode; a death by Hurt, or a scene transition, puts the
 * fuse out through PutOut. m_active stays set after that, so it is lit at most once.
 */
#include "enemies/object_monster_ground_boom.h"

#include "core/game_controller.h"
#include "core/main_controller.h"
#include "enemies/monster_bomb.h"
#include "enemies/monster_parts.h"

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
  // A hit clip would break into "danger" or "dead", which the fuse waits for.
  ignoreHit = true;
  MainController::sceneTransitionEvent.Listen(this, [this](bool isOpen, const MainController::Callback&) {
    if (!isOpen) PutOut();
  });
}

void ObjectMonsterGroundBoom::StartBehaviour() {
  GroundWalker::StartBehaviour();
  // After the base has woken it, so that it can't see anything while it is still held.
  if (vision) vision->SetActive(true);
}

void ObjectMonsterGroundBoom::UpdateVision(float range) {
  auto* box = vision->Get<BoxCollider>();
  // Only the width follows the range; the height stays as it is.
  box->SetSize({range, box->Size().y});
}

// --- The fuse ---

void ObjectMonsterGroundBoom::OnVision(std::shared_ptr<SharedRecord> seen) {
  // The cast is unchecked: whoever sends OnVision must send a MonsterVisionData.
  auto data = std::static_pointer_cast<MonsterVisionData>(seen);
  if (m_active || IsDead() || !data->isTrigger) return;
  m_active = true;
  m_direction = data->direction;
  Get<Body>()->Freeze(Constraints::None);
  if (!m_isGold) spine->Play("walk", true);
  m_tiktok = SoundManager::PlaySound(object->id, m_soundTiktok, true);
  // With a time of 0 or less it walks and ticks but doesn't explode by itself.
  if (m_explosionTime > 0) m_activeRoutine.Run(this, IActive());
}

// With a time of 3 it explodes 3 seconds plus the length of both clips after the sighting; the
// ticking ends between the clips.
Task ObjectMonsterGroundBoom::IActive() {
  co_await Seconds(m_explosionTime);
  m_tiktok = SoundManager::PlaySound(object->id, m_soundTiktokFast, true);
  co_await spine->Play("danger", false);
  m_tiktok.Release();
  co_await spine->Play("dead", false);
  Explode();
}

void ObjectMonsterGroundBoom::Explode() {
  // This runs inside IActive, so the points are set directly: Hurt would call PutOut and stop the
  // very task that is running. The report and the triggers of a death therefore follow here by
  // hand.
  m_currentHp = 0;
  GameController::MonsterDead(object);
  TriggerDead();
  SoundManager::PlaySound(object->id, m_soundExplode);
  if (bomb) bomb->Explode();
  Destroy(object);
}

void ObjectMonsterGroundBoom::Hurt(int hpToReduce) {
  GroundWalker::Hurt(hpToReduce);
  if (IsDead()) PutOut();
}

void ObjectMonsterGroundBoom::PutOut() {
  m_activeRoutine.Stop();
  m_tiktok.Release();
}
