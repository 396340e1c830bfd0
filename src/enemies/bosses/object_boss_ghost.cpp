/*
 * Flies the ghost from wall to wall and hurts it through the deaths of its children, not through
 * touches. An energy bean's area stuns it, and leaving the area sets it moving again. Children
 * come in pairs, a new one when the last is dead and the ghost isn't stunned. Beside this runs the
 * lamp's cycle: once its light has spread out, a timed task hangs it on a holder again. m_state is
 * shared by the flight, the light and the choice of clip.
 */
#include "enemies/bosses/object_boss_ghost.h"

#include "core/game_controller.h"
#include "enemies/enemy_moves.h"
#include "objects/movers/object_lamp.h"
#include "objects/pickups/object_energy_bean.h"

COMPONENT(ObjectBossGhost, ObjectBoss) {
  FIELDS(m_moveSpeed, m_activeLampDuration, m_reduceSizePercentage, m_audioLaugh, m_auidoShy, m_collider, m_lamp,
         m_child, m_lampHolder, m_spawnEff, m_smoke);
}

namespace {
constexpr float kWallReach = 0.5f;  // beyond its side
}  // namespace

BossAppearance ObjectBossGhost::Appearance() const {
  return {.waiting = ANIM_APPEARANCE, .wait = 2, .entrance = animIdle, .idle = ANIM_IDLE};
}

void ObjectBossGhost::Init() {
  GameController::monsterDeadEvent.Listen(this, &ObjectBossGhost::OnMonsterDead);
  ObjectLamp::lampSpreadOutComplete.Listen(this, &ObjectBossGhost::OnLampSpreadOutComplete);
}

void ObjectBossGhost::OnAppear() {
  if (!IsDead()) m_soundLaugh = SoundManager::PlaySound(object->id, m_audioLaugh);
  ObjectBoss::OnAppear();
}

void ObjectBossGhost::StartBoss() {
  ActiveLamp(0);
  Become(BodyState::Moving);
  SpawnChildren();
}

void ObjectBossGhost::Become(BodyState state) {
  m_state = state;
  m_rigidbody->SetVelocity({});
  LoopState();
}

void ObjectBossGhost::LoopState() { spine->Play(m_state == BodyState::Stun ? ANIM_IDLE_CRY : ANIM_IDLE, true); }

void ObjectBossGhost::PhysicsStep() {
  ObjectBoss::PhysicsStep();
  if (IsDead() || m_state != BodyState::Moving) return;
  // The sign of its scale is the only record of its direction, so Face also steers it.
  float direction = Sign(object->LocalScale().x);
  if (AtWall(direction)) {
    direction = -direction;
    Face(object, static_cast<int>(direction));
  }
  m_rigidbody->SetVelocity({m_moveSpeed * direction, 0});
}

bool ObjectBossGhost::AtWall(float direction) const {
  return Raycast(object->Position(), {direction, 0}, m_collider->Radius() + kWallReach, {m_wallLayer, false})
      .has_value();
}

// --- Light ---

void ObjectBossGhost::AreaEntered(Collider* other) {
  if (!IsDead() && m_state == BodyState::Moving && other->Get<ObjectEnergyBeanArea>()) Become(BodyState::Stun);
}

void ObjectBossGhost::AreaLeft(Collider* other) {
  if (IsDead() || m_state != BodyState::Stun || !other->Get<ObjectEnergyBeanArea>()) return;
  // A ghost at 3 that leaves a light at 5 gets -1 and flies left, away from it.
  Face(object, object->Position().x < other->object->Position().x ? -1 : 1);  // or it would fly back into it at once
  Become(BodyState::Moving);
  // Children that died during the stun were not replaced then, so it is made up for here.
  if (m_aliveChilds.empty()) SpawnChildren();
}

void ObjectBossGhost::ActiveLamp(int holder) {
  // Without a lamp, or with an index past the last holder, the lamp and m_holder stay as they are.
  if (!m_lamp || holder >= std::ssize(m_lampHolder)) return;
  m_holder = holder;
  HangLamp(m_lamp->object, m_lampHolder[holder], m_smoke);
}

void ObjectBossGhost::OnLampSpreadOutComplete() {
  if (IsDead() || !m_lamp) return;
  Puff(m_smoke, m_lamp->object->Position());
  m_activeLampRoutine.Run(this, IMoveLamp());
}

Task ObjectBossGhost::IMoveLamp() {
  co_await Seconds(m_activeLampDuration);
  ActiveLamp(DrawAnother(m_holder, static_cast<int>(m_lampHolder.size())));
}

void ObjectBossGhost::Puff(const TemplateAsset& effect, Vec2 place) {
  if (effect) Instantiate(effect.Shared(), Vec3(place), object->Parent());
}

// --- Its children ---

void ObjectBossGhost::SpawnChildren() {
  for (float side : {-1.0f, 1.0f}) {
    // From (4, 2) the children start at (3, 1) and (5, 3).
    Vec2 place = object->Position() + Vec3(side, side, 0);
    m_aliveChilds.emplace_back(Instantiate(m_child.Shared(), Vec3(place), object->Parent()));
    Puff(m_spawnEff, place);
  }
}

void ObjectBossGhost::OnMonsterDead(Object* monster) {
  // The event reports other monsters too. Erasing tells its own children apart and lets each count
  // once.
  if (IsDead() || std::erase(m_aliveChilds, monster) == 0) return;
  // The loop is chosen when the clip ends, since the state may have changed meanwhile.
  spine->Play(ANIM_HIT, false).OnComplete([this] { LoopState(); });
  Hurt(1);
  if (IsDead()) return;
  Shrink();
  if (m_aliveChilds.empty() && m_state != BodyState::Stun) SpawnChildren();
}

void ObjectBossGhost::Shrink() {
  // The loss compounds: at 10 percent, the first hit leaves 0.9 of the size and the second 0.81.
  float left = 1 - static_cast<float>(m_reduceSizePercentage) / 100;
  m_collider->SetRadius(m_collider->Radius() * left);
  spine->object->SetLocalScale(spine->object->LocalScale() * left);
}

void ObjectBossGhost::Dead() {
  // Otherwise a pending wait could still hang the lamp elsewhere after its death.
  m_activeLampRoutine.Stop();
  m_rigidbody->SetSimulated(false);
  SoundManager::PlaySound(object->id, m_auidoShy);
  EndWith(ANIM_DIE);
}
