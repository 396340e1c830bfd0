/*
 * Holds the states that stick fighters share, and their moves. Trigger parts drive it: the outer
 * range calls Move while the ball is inside and Idle when it leaves, the inner one calls Attack
 * and StopAttack, which the subclasses fill in with a task in m_fight. Each state sets its own
 * body constraints along with its clip, so a change of state has to go through these methods.
 */
#include "enemies/monsters/stick_figure.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "play/hero/hurt_flash_effect.h"

COMPONENT(StickFigure, ObjectBase) {
  FIELDS(m_healthReduce, m_moveSpeed, m_rangeMoveAuto, m_rangeFollow, m_rangeAttack, m_body, m_boxFollow, m_boxAttack,
         m_audioHurt);
  METHODS(Hurt, OnKilled);
}
COMPONENT(StickPart, Component) { FIELDS(m_monster); }
COMPONENT(StickRange, StickPart) {}
COMPONENT(StickAttackRange, StickPart) {}
COMPONENT(StickTouch, StickPart) {}

namespace {
constexpr float kBlow = 2000;
constexpr float kMix = 0.1f;  // from a strike back to the standing pose
}  // namespace

void StickFigure::Created() {
  ObjectBase::Created();
  m_basePos = object->Position();
  m_baseSpeed = m_moveSpeed;
}

void StickFigure::Started() {
  ExpectHealthBar(*this);
  UpdateFollow();
  UpdateAttack();
  Idle();
}

// The box begins at its back.
void StickFigure::Reach(BoxCollider* box, float range) const {
  box->SetSize({range, box->Size().y});
  // For range 6 and a body 1 wide the middle lies 2.5 ahead, so the box reaches from -0.5, the
  // body's back, to 5.5.
  box->SetOffset({(range - m_body->Size().x) / 2, box->Offset().y});
}

// --- Its ways ---

void StickFigure::PhysicsStep() {
  ObjectBase::PhysicsStep();
  if (!IsDead() && m_state == State::Idle && m_rangeMoveAuto != 0) Patrol();
}

void StickFigure::Patrol() {
  float away = object->Position().x - m_basePos.x;
  // With m_rangeMoveAuto at 4 it turns 2 away from its start. The side gives the direction, so it
  // keeps heading home until it is back within the span, even if a chase took it far off.
  if (std::abs(away) > m_rangeMoveAuto / 2) m_direction = away > 0 ? -1 : 1;
  Go(m_moveSpeed / 2);
}

void StickFigure::Go(float speed) {
  Face(object, m_direction);
  auto* body = Get<Body>();
  // The vertical speed is kept, so it can still fall.
  body->SetVelocity({speed * static_cast<float>(m_direction), body->Velocity().y});
}

void StickFigure::Idle() {
  // Already idle, it must not start its clip over.
  if (IsDead() || m_state == State::Idle) return;
  m_state = State::Idle;
  // One that patrols needs x free; one that doesn't is held in its place.
  Get<Body>()->Freeze(m_rangeMoveAuto != 0 ? Constraints::Rotation : Constraints::XAndRotation);
  PlayState();
}

void StickFigure::PlayState() {
  bool patrols = m_state == State::Idle && m_rangeMoveAuto != 0;
  // Attack and Hit get a standing loop here, over which strikes are played.
  spine->Play(m_state == State::Run ? "run" : patrols ? Moves().walk : "idle", true);
}

void StickFigure::DoResumeSpeed() {
  m_moveSpeed = m_baseSpeed;
  PlayState();
}

void StickFigure::Move(const Object* ball) {
  if (IsDead()) return;
  // It turns to the ball even in a strike or a stagger, but walks in neither.
  FaceBall(ball);
  if (m_state == State::Attack || m_state == State::Hit) return;
  // Move comes again and again while the ball stays in range, so the clip starts only on the
  // change from Idle.
  if (m_state == State::Idle) {
    m_state = State::Run;
    Get<Body>()->Freeze(Constraints::Rotation);
    PlayState();
  }
  Go(m_moveSpeed);
}

void StickFigure::FaceBall(const Object* ball) {
  m_direction = object->Position().x < ball->Position().x ? 1 : -1;
  Face(object, m_direction);
}

// --- The fight ---

void StickFigure::Stand() {
  m_state = State::Attack;
  // Holds x, so it can't slide or be pushed during the strike.
  Get<Body>()->Freeze(Constraints::XAndRotation);
  PlayState();
}

PlayingClip StickFigure::Stagger(int direction) {
  m_state = State::Hit;
  // Stand may have frozen x, and the shove needs it free. Direction -1 gives a force of (-2000,
  // 2000).
  Get<Body>()->Freeze(Constraints::Rotation);
  Get<Body>()->AddForce({kBlow * static_cast<float>(direction), kBlow});
  return spine->Play("hit", false);
}

PlayingClip StickFigure::PlayOver(const char* clip) {
  // The strike lies on track 1, above the looping pose on the base track. Emptying it blends back
  // to that pose within 0.1 seconds.
  return spine->Play(1, clip, false).OnComplete([this] { spine->Empty(1, kMix); });
}

void StickFigure::PlayNear(const Sound& sound) const {
  SoundManager::PlaySound3D(object->id, sound, kHearing, false, object->Position());
}

void StickFigure::HurtBall() const {
  // Checked here for all who call it, the body's collisions as well as the StickTouch parts.
  if (!IsDead()) GameController::UpdateHealth(-1);
}

void StickFigure::CollisionBegan(const Collision& collision) {
  if (IsHero(collision.object)) HurtBall();
}

void StickFigure::Dead() {
  // First of all, since a fight still running would call Stand and play over the death clip.
  m_fight.Stop();
  m_body->object->SetActive(false);
  Get<Body>()->SetSimulated(false);
  PlayNear(m_audioHurt);
  Run(IDead());
}

Task StickFigure::IDead() {
  // What is left of a strike on track 1 would cover the fall.
  spine->Empty(1, kMix);
  auto falls = spine->Play(Moves().dead, false);
  // The flash fades for as long as the fall takes, and the object is destroyed only after that.
  if (auto* flash = spine->Get<HurtFlashEffect>()) flash->Fade(falls.Length());
  co_await falls;
  Destroy(object);
}

// --- Its parts ---

void StickRange::AreaStayed(Collider* other) {
  if (IsHero(other)) m_monster->Move(other->object);
}

void StickRange::AreaLeft(Collider* other) {
  if (IsHero(other)) m_monster->Idle();
}

void StickAttackRange::AreaEntered(Collider* other) {
  // Comes once for each entry, so the subclass has to repeat its attack by itself until AreaLeft.
  if (IsHero(other)) m_monster->Attack(other->object);
}

void StickAttackRange::AreaLeft(Collider* other) {
  if (IsHero(other)) m_monster->StopAttack();
}

void StickTouch::AreaEntered(Collider* other) {
  if (IsHero(other)) m_monster->HurtBall();
}
