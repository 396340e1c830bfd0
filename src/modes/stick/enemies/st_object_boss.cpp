/*
 * Ties a boss to the level's events. Created sets the star count, hands the coin amount to the
 * burst and registers the handlers, which subclasses override; Started sizes the sight circle and
 * then calls Init. When the death is finished, the coin burst is released and the stars are paid.
 */
#include "modes/stick/enemies/st_object_boss.h"

#include "core/game_controller.h"
#include "modes/stick/fighter/st_player_controller.h"
#include "objects/pickups/object_coin_physic.h"

COMPONENT(STObjectBoss, STObjectInteractive) {
  FIELDS(m_coinPhysic, visibleRange, animIdle, animWin, visibleCollider, coin);
}

namespace {
constexpr int kStars = 3;
constexpr float kStarDelay = 0.25f;  // from star to star
}  // namespace

void STObjectBoss::Created() {
  STObjectInteractive::Created();
  *GameController::bossStars = kStars;
  if (auto* coins = m_coinPhysic ? m_coinPhysic->Get<CoinBurst>() : nullptr) coins->UpdateCoin(coin);
  GameController::readyEvent.Listen(this, &STObjectBoss::OnReady);
  GameController::bossReadyEvent.Listen(this, &STObjectBoss::OnReadyPlay);
  GameController::stopPlayerEvent.Listen(this, &STObjectBoss::OnFinish);
  GameController::loadSavePointEvent.Listen(this, &STObjectBoss::OnResetSavePoint);
  GameController::bossAppearEvent.Listen(this, &STObjectBoss::OnAppear);
  GameController::onRestartLevel.Listen(this, [this] { m_isRestarting = true; });
}

void STObjectBoss::Started() {
  if (visibleCollider) visibleCollider->SetRadius(visibleRange);
  Init();
}

Task STObjectBoss::IIdle() {
  co_await NextFrame();
  if (spine && !animIdle.empty()) spine->Play(animIdle, true);
}

void STObjectBoss::OnReadyPlay() {
  if (player && !IsDead()) StartBoss();
}

void STObjectBoss::OnDeadFinish() {
  STObjectInteractive::OnDeadFinish();
  if (m_coinPhysic) {
    // Taken out of the boss before it is switched on, so that the coins no longer depend on the
    // boss's object.
    m_coinPhysic->SetParent(object->Parent());
    m_coinPhysic->SetRotation(0);
    m_coinPhysic->SetActive(true);
  }
  // A restart sets the flag for good, so a death finished after it pays no stars.
  if (!m_isRestarting) GameController::UpdatePoint(kStars, object->Position(), 1, kStarDelay);
}
