/*
 * Pays out coins as a series of texts: Init() moves the object under the given parent, starts
 * ICoins() and reports the whole sum at once, so the total doesn't wait for the texts.
 */
#include "play/effects/coin_effect.h"

#include "core/game_controller.h"
#include "play/effects/coin_single_effect.h"

COMPONENT(CoinEffect, Component) { FIELDS(timeDelay, m_audioCollect); }

namespace {
constexpr int kMostInText = 20;  // coins; shown as +100
}

void CoinEffect::Init(int coins, Object* parent) {
  if (coins <= 0) return Destroy(object);
  object->SetParent(parent);
  object->SetActive(true);
  Run(ICoins(coins, parent));
  GameController::UpdatePointMonster(coins);
}

Task CoinEffect::ICoins(int coins, Ref<Object> parent) {
  // 45 coins give three texts, for 20, 20 and 5.
  for (; coins > 0; coins -= kMostInText) {
    SoundManager::PlaySound(object->id, m_audioCollect);
    if (auto* text = As<CoinSingleEffect>(GameEffectManager::Get("single-coin-effect")))
      text->Init(std::min(coins, kMostInText), object->Position(), parent.Get());
    co_await Seconds(timeDelay);
  }
  Destroy(object);
}
