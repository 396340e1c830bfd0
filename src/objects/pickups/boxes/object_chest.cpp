/*
 * Pays the whole content at the first hit of a weapon, then lets a task show it as a row of
 * labels. The payment doesn't depend on that task, which only plays sounds and labels and finally
 * removes the chest.
 */
#include "objects/pickups/boxes/object_chest.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "play/effects/coin_single_effect.h"
#include "play/hero/hurt_flash_effect.h"

COMPONENT(ObjectChest, Component) { FIELDS(coins, timeDelay, m_coinEffect, m_spine, m_audioOpen, m_audioCollect); }

namespace {
constexpr float kHearingRange = 10;
constexpr int kMostInLabel = 20;  // coins; shown as +100
}  // namespace

void ObjectChest::AreaEntered(Collider* other) {
  // The tag is tested first, so other touches don't use up the one opening.
  if (other->object->tag != "weapon" || std::exchange(m_opened, true)) return;
  GameController::UpdateCoin(coins);
  GameController::UpdateCoinLeaderBoard(coins);
  SoundManager::PlaySound3D(object->id, m_audioOpen, kHearingRange, false, object->Position());
  if (auto* flash = m_spine->Get<HurtFlashEffect>()) flash->Flash();
  m_spine->Play("open", false);
  Run(IShowCoins());
}

Task ObjectChest::IShowCoins() {
  // With 50 coins the labels stand for 20, 20 and 10.
  for (int left = coins; left > 0; left -= kMostInLabel) {
    SoundManager::PlaySound(object->id, m_audioCollect);
    auto* label = Copy(m_coinEffect.Get(), object->Parent());
    label->Init(std::min(left, kMostInLabel), m_coinEffect->object->Position(), object->Parent(),
                [label] { Destroy(label->object); });
    co_await Seconds(timeDelay);
  }
  Destroy(object);
}
