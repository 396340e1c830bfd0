/*
 * Moves and scales what a skin puts beside the ball. The trail and the heart stand still until
 * Init has given them the player, and the crown until m_player is set. All three listen to
 * activeZazErorEvent from Created on and change their scale with it; the trail and the crown also
 * change their offset. The heart goes further and changes the state of the game: Broken fades it
 * out, then OnFaded clears the free life and resumes the player.
 */
#include "play/hero/passive_skills.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/cutscene/cut_scene_controller.h"
#include "play/hero/ball_movement.h"
#include "play/hero/hero_view.h"
#include "play/hero/passive_skill_manager.h"

COMPONENT(PassiveSkillTrail, Component) { FIELDS(m_offsetY); }
COMPONENT(PassiveSkillHeart, ObjectFollowable) { FIELDS(m_smoothTime, m_sprite); }
COMPONENT(PassiveSkillCrown, Component) { FIELDS(m_player, m_offsetY); }

// --- Trail ---

void PassiveSkillTrail::Created() {
  GameController::activeZazErorEvent.Listen(this, &PassiveSkillTrail::OnActiveZazEror);
}

void PassiveSkillTrail::Init(BallMovement* player) {
  m_player = player;
  m_particle = Get<Particles>();
  m_trailRenderer = object->GetInChildren<TrailView>();
}

void PassiveSkillTrail::Frame() {
  if (!m_player) return;
  bool rolls = m_player->isGrounded();
  // In the air the position isn't updated, so the trail stays where the ball left the ground until
  // it lands again.
  if (rolls) object->SetDrawnPosition(m_player->object->DrawnPosition() + Vec3(0, m_offsetY, 0));
  // The particles' own playing state serves as the memory of the last frame, so Play, Stop and
  // SwitchOn are called only when the contact with the ground changes.
  if (rolls == m_particle->Playing()) return;
  rolls ? m_particle->Play() : m_particle->Stop();
  if (m_trailRenderer) m_trailRenderer->SwitchOn(rolls);
}

void PassiveSkillTrail::OnActiveZazEror() {
  // This handler takes no arguments, so the form is asked of the player; without one the small
  // form applies.
  bool active = m_player && m_player->BigForm();
  m_offsetY = active ? -2 : -0.5f;
  object->SetLocalScale(active ? kBigScale : 1);
  if (!m_trailRenderer) return;
  m_trailRenderer->startWidth = m_trailRenderer->endWidth = active ? 1.6f : 0.4f;
  m_trailRenderer->seconds = active ? 0.6f : 0.3f;
}

// --- Heart ---

void PassiveSkillHeart::Created() {
  ObjectFollowable::Created();
  GameController::activeZazErorEvent.Listen(this, &PassiveSkillHeart::OnActiveZazEror);
  CutSceneController::transitionEvent.Listen(this, &PassiveSkillHeart::OnCutscene);
}

void PassiveSkillHeart::Init(BallMovement* player) {
  m_player = player;
  player->AddFollowingObject(this);
}

void PassiveSkillHeart::Frame() {
  if (!m_player) return;
  // The index counts from 1: follower 1 aims one unit left of the ball and one above it, follower
  // 2 two units left at the same height.
  Vec3 place = m_player->object->DrawnPosition() + Vec3(static_cast<float>(-index), 1, 0);
  object->SetPosition(SmoothDamp(object->Position(), place, velocity, m_smoothTime, Time::Delta()));
}

void PassiveSkillHeart::Broken() {
  // A second of delay and a second of fading, so the player resumes about two seconds after this
  // call.
  FadeTo(m_sprite, 0, 1).Delay(1).OnComplete([this] { OnFaded(); });
}

void PassiveSkillHeart::OnFaded() {
  // The ball is told to let go of the heart while the heart still exists; Destroy has to stay
  // last.
  m_player->RemoveFollowingObject(this);
  MainModel::freeLiveIngame = 0;
  m_player->Get<PassiveSkillManager>()->ShowHideIcon(true);
  m_player->Get<HeroView>()->ActivateRenderer(true);
  GameController::ResumePlayer();
  Destroy(object);
}

void PassiveSkillHeart::ShowHideIcon(bool toShow) {
  if (m_sprite) m_sprite->color = Color{1, 1, 1, toShow ? 1.f : 0.f};
}

void PassiveSkillHeart::OnActiveZazEror(bool active, std::string firstKey, std::string secondKey) {
  object->SetLocalScale(active ? kBigScale : 1);
}

// --- Crown ---

void PassiveSkillCrown::Created() {
  GameController::activeZazErorEvent.Listen(this, &PassiveSkillCrown::OnActiveZazEror);
}

void PassiveSkillCrown::LateFrame() {
  if (m_player) object->SetDrawnPosition(m_player->object->DrawnPosition() + Vec3(0, m_offsetY, 0));
}

void PassiveSkillCrown::OnActiveZazEror(bool active, std::string firstKey, std::string secondKey) {
  m_offsetY = active ? 4 : 1;
  object->SetLocalScale(active ? kBigScale : 1);
}
