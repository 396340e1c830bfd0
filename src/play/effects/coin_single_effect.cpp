/*
 * Shows a gain of coins as a text that rises by one unit, fades and returns to its pool. Init()
 * first resets all that an earlier flight may have changed, since the object is used again and
 * again. ShowCoinGain() adds a burst, and leaves out whichever of the two effects has no pool.
 */
#include "play/effects/coin_single_effect.h"

COMPONENT(CoinSingleEffect, IPooledItem) {}

namespace {
constexpr int kShownPerCoin = 5;
}

void CoinSingleEffect::Init(int coins, const Vec3& position, Object* parent, std::function<void()> completeCallback) {
  object->SetActive(true);
  auto* text = Get<WorldText>();
  KillTweens(object);  // of a flight that the last change of scenes cut short
  KillTweens(text);
  // 3 coins read "+15".
  text->text = fmt::format("+{}", coins * kShownPerCoin);
  text->color.a = 1;
  object->SetParent(parent, Keep::Local);
  object->SetPosition(position);
  object->SetLocalScale(1);
  object->SetLocalRotation(0);
  auto* picture = object->GetInChildren<Sprite>();
  if (picture) picture->color.a = 1;
  MoveYTo(object, position.y + 1, 0.5f).OnComplete([this, text, picture, done = std::move(completeCallback)] {
    if (picture) FadeTo(picture, 0, 0.5f);
    FadeTo(text, 0, 0.5f).OnComplete([this, done] {
      // Released before the callback runs, so the callback finds the text back at rest.
      ReleaseItem();
      if (done) done();
    });
  });
}

void ShowCoinGain(int coins, const Vec3& position, Object* parent) {
  if (auto* burst = GameEffectManager::Get("coin-collect")) {
    burst->object->SetParent(parent, Keep::Local);
    burst->object->SetPosition(position);
  }
  if (auto* text = As<CoinSingleEffect>(GameEffectManager::Get("single-coin-effect")))
    text->Init(coins, position, parent);
}
