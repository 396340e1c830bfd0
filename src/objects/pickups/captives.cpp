/*
 * Frees captive balls in three ways that share the dressing and the farewell. A touched cage opens
 * at once, a monster's captive waits for the call of Rescue, and a hanging cage must first be cut
 * loose and then hit the ground. The first two are guarded by m_dead, the third by its State.
 * Cages end in OpenCage, and all of them in SayThanks.
 */
#include "objects/pickups/captives.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "enemies/object_base.h"
#include "objects/flow/people/farewell.h"

COMPONENT(CaptiveBall, Component) { FIELDS(m_skin, m_fxExplosion, m_audioHelp); }
COMPONENT(CagedBall, CaptiveBall) { FIELDS(m_spine, m_ball, m_audioSave); }
COMPONENT(ObjectSaveBall, CagedBall) { FIELDS(m_fakeRescue); }
COMPONENT(ObjectSaveBall2, CaptiveBall) {
  FIELDS(m_spine);
  METHODS(Rescue);
}
COMPONENT(ObjectRescueImmediate, CagedBall) { FIELDS(m_baseJoint2D); }

namespace {
constexpr float kFarHearing = 10, kNearHearing = 5;

void PlayAt(const Object* from, const Sound& sound, float distance) {
  SoundManager::PlaySound3D(from->id, sound, distance, false, from->Position());
}
}  // namespace

void CaptiveBall::Dress(FigureView* ball) const { GameExtension::SetSkin(ball, std::to_string(m_skin)); }

void CaptiveBall::SayThanks(FigureView* ball, std::function<void()> parting) {
  ball->Play("3_laugh", true);
  SayFarewell(ball->object, object, m_fxExplosion, std::move(parting));
}

void CagedBall::Started() {
  m_spine->Play("help", true);
  Dress(m_ball);
}

void CagedBall::OpenCage(std::function<void()> parting) {
  PlayAt(object, m_audioSave, kNearHearing);
  // An opened cage no longer stands in the way or takes touches.
  Get<BoxCollider>()->SwitchOn(false);
  m_spine->Play("hit", false);
  SayThanks(m_ball, std::move(parting));
}

void ObjectSaveBall::Started() {
  CagedBall::Started();
  PlayAt(object, m_audioHelp, kFarHearing);
}

void ObjectSaveBall::AreaEntered(Collider*) {
  if (std::exchange(m_dead, true)) return;
  PlayAt(object, m_audioHelp, kFarHearing);
  // A fake rescue looks and sounds the same but reports no skin.
  if (!m_fakeRescue) GameController::SaveBall(m_skin);
  // The push, if there is one, ends with the rescue.
  if (auto* push = Get<AreaPush>()) push->SwitchOn(false);
  OpenCage();
}

void ObjectSaveBall2::Started() { Dress(m_spine); }

void ObjectSaveBall2::Rescue() {
  if (std::exchange(m_dead, true)) return;
  // It outlives the monster that carries it.
  if (auto* monster = object->GetInParents<ObjectBase>()) object->SetParent(monster->object->Parent());
  PlayAt(object, m_audioHelp, kNearHearing);
  GameController::SaveBall(m_skin);
  SayThanks(m_spine);
}

void ObjectRescueImmediate::AreaEntered(Collider* other) {
  if (m_state != State::First || !IsHero(other)) return;
  m_state = State::Second;
  m_baseJoint2D->SwitchOn(false);
  auto* box = Get<BoxCollider>();
  // Comes before the box turns solid, so the cage and the ball that cut it loose don't collide.
  IgnorePair(other, box);
  // A trigger passes through the ground; only a solid box gets the collision that breaks the cage.
  box->SetTrigger(false);
}

void ObjectRescueImmediate::CollisionBegan(const Collision& collision) {
  // Bumps while it still hangs, and anything but ground during the fall, change nothing.
  if (m_state != State::Second || collision.object->tag != "ground") return;
  m_state = State::Done;
  // The skin is granted in the parting callback, which is handed on to SayFarewell.
  OpenCage([this] { GameController::BuySkinIngame(std::to_string(m_skin), m_ball->object->Position()); });
}
