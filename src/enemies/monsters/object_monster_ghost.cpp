/*
 * Runs on three states. FollowPlayer takes it from Idle to Following, Frame then moves it and
 * drops it back to Idle when the ball is too far off, and Cry holds it until DelayResume sends it
 * after the ball again. Area events keep track of the ball that touches it: while following, that
 * touch costs the ball hearts, while crying it hurts the ghost instead.
 */
#include "enemies/monsters/object_monster_ghost.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "enemies/enemy_moves.h"
#include "enemies/trigger_controller.h"
#include "play/hero/hero_view.h"

COMPONENT(ObjectMonsterGhost, ObjectBase) {
  FIELDS(m_movementSpeed, m_followRange, m_unfollowRange, m_deadMoveRange, m_fadeOutTime, m_resumeDelayTime,
         m_activeRangeCollider, m_light, m_audioFollow, m_audioDead);
  METHODS(FollowPlayer);
}

namespace {
constexpr float kNearEnough = 0.5f;
constexpr float kHurtsEvery = 1;
}  // namespace

void ObjectMonsterGhost::Created() {
  ObjectBase::Created();
  ExpectHealthBar(*this);
  ignoreHit = true;
  // The sign of x is dropped, so Face starts from the same base even if the level placed it
  // mirrored.
  m_monsterScale = {std::abs(object->LocalScale().x), object->LocalScale().y};
  m_activeRangeCollider->SetRadius(m_followRange);
}

void ObjectMonsterGhost::Started() {
  m_player = FindFirst<HeroView>();
  spine->Play("idle", true);
}

void ObjectMonsterGhost::Become(BodyState state) {
  m_state = state;
  bool cries = state == BodyState::Cry;
  // Speed 0 holds the crying clip still. The other states must set it back to 1, or their clip
  // would stand still too.
  spine->speed = cries ? 0 : 1;
  spine->Play(cries ? "idle_cry" : "idle", true);
}

// --- After the ball ---

void ObjectMonsterGhost::FollowPlayer(Collider* other) {
  // Only an idle ghost can be woken, so a ball that comes near doesn't end its crying.
  if (!IsHero(other) || IsDead() || m_state != BodyState::Idle) return;
  m_player = HeroOf(other);
  m_soundFollow = SoundManager::PlaySound(object->id, m_audioFollow);
  Become(BodyState::Following);
}

void ObjectMonsterGhost::Frame() {
  m_light->object->SetPosition(spine->BonePosition("bone"));
  if (m_state != BodyState::Following || IsDead() || !m_player) return;
  // Not a lost one: it is elsewhere when it comes back.
  if (m_touching && Touching(Get<Collider>(), m_touching) && !m_damage.Running())
    m_damage.Run(this, ScheduleDealDamage());
  Vec2 way = m_player->object->Position() - object->Position();
  // With the default ranges, a ball 4 away doesn't wake it, but one it already follows is still
  // followed until 6.
  if (way.Length() >= m_unfollowRange) return Become(BodyState::Idle);
  // This close it neither moves nor turns, which keeps it from jittering across the ball.
  if (way.Length() < kNearEnough) return;
  Face(object, m_monsterScale, way.x > 0 ? 1 : -1);
  object->SetPosition(object->Position() + Vec3(way.Normalized() * m_movementSpeed * Time::Delta()));
}

// Runs once for each heart, and Frame starts it anew when it has ended. It isn't stopped when the
// ball leaves, so a ball back within the second isn't hurt early.
Task ObjectMonsterGhost::ScheduleDealDamage() {
  GameController::UpdateHealth(-1);
  co_await Seconds(kHurtsEvery);
}

void ObjectMonsterGhost::AreaEntered(Collider* other) {
  if (!IsHero(other) || IsDead()) return;
  // Noted before the state is checked: a ball that came in during the crying must be known to
  // Frame once the ghost follows again.
  m_touching = other;
  if (m_state != BodyState::Cry) return;
  // Set before Hurt, since Dead drifts along it. A ghost at x 5 touched by a ball at x 3 on its
  // level gets (1, 0).
  m_collisionDir = Vec2(object->Position() - other->object->Position()).Normalized();
  Hurt(1);
}

void ObjectMonsterGhost::AreaLeft(Collider* other) {
  if (m_touching == other) m_touching = nullptr;
}

// --- In the light ---

void ObjectMonsterGhost::Cry(bool autoResume) {
  if (IsDead()) return;
  // A delay left from earlier light would otherwise end the new crying too soon.
  m_resumeRoutine.Stop();
  m_soundFollow.Release();
  Become(BodyState::Cry);
  if (autoResume) Resume();
}

void ObjectMonsterGhost::Resume() {
  if (m_state == BodyState::Cry && !IsDead()) m_resumeRoutine.Run(this, DelayResume(), Until::Destroyed);
}

Task ObjectMonsterGhost::DelayResume() {
  co_await Seconds(m_resumeDelayTime);
  // Goes straight to Following, wherever the ball is. If that is out of range, the next Frame
  // returns it to Idle.
  Become(BodyState::Following);
}

void ObjectMonsterGhost::Dead() {
  // A pending resume would start the idle clip again during the fade.
  m_resumeRoutine.Stop();
  SoundManager::PlaySound(object->id, m_audioDead);
  if (auto* keys = Get<TriggerController>()) keys->TriggerDead();
  DeadEffect();
  // Drift, light and fade all take m_fadeOutTime, and the end of the fade destroys the object.
  // Until then the body is out of the simulation.
  Get<Body>()->SetSimulated(false);
  MoveTo(object, object->Position() + Vec3(m_collisionDir * m_deadMoveRange), m_fadeOutTime);
  TweenValue(this, m_light->intensity, 0, m_fadeOutTime, [this](float intensity) { m_light->intensity = intensity; });
  FadeTo(spine, 0, m_fadeOutTime).OnComplete([this] { Destroy(object); });
}
