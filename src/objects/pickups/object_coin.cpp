/*
 * Collects a coin when the ball touches it or a script calls DoTrigger, and pays one unit. A
 * magnet only sets the target; Frame then draws the coin in until the ball's touch ends it.
 */
#include "objects/pickups/object_coin.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "objects/movers/object_luma_bubble.h"
#include "play/effects/coin_single_effect.h"

COMPONENT(ObjectCoin, Component) {
  FIELDS(m_audioCollect);
  METHODS(DoTrigger);
}

namespace {
constexpr float kPullShare = 0.2f;  // of the way, per frame
}

void ObjectCoin::Created() { GameController::activeCoinEvent.Listen(this, &ObjectCoin::OnActive); }

void ObjectCoin::Frame() {
  if (!m_target || m_stop) return;
  // Slows as it nears: a distance of 10 becomes 8, then 6.4.
  object->SetPosition(object->Position() + (m_target->Position() - object->Position()) * kPullShare);
}

void ObjectCoin::AreaEntered(Collider* other) {
  if (m_stop) return;
  if (other->object->tag == "magnet" && !m_target) Follow(other->object);
  if (IsHero(other)) DoTrigger();
}

void ObjectCoin::Follow(Object* magnet) {
  m_target = magnet;
  Object* bubble = object->Parent();
  // Taken out of the bubble, the coin no longer moves or vanishes with it.
  if (bubble && bubble->Get<ObjectLumaBubble>() && bubble->Parent()) object->SetParent(bubble->Parent());
}

void ObjectCoin::DoTrigger() {
  if (m_stop) return;
  // Set before anything is paid, so a second touch pays nothing.
  m_stop = true;
  SoundManager::PlaySound(object->id, m_audioCollect);
  ShowCoinGain(1, object->Position(), object->Parent());
  GameController::UpdateCoin(1);
  GameController::UpdateCoinLeaderBoard(1);
  GameController::ObjectDestroyed(object);
  Destroy(object);
}
