/*
 * Shows won coins bursting out, hanging for a moment and flying to the coin counter; the wallet
 * itself isn't touched. CreateCompleteCoin and Rain both lead to the task IRain, which gets its
 * copies from Burst and reports each landing by index. Disabled clears away what is left of them.
 */
#include "home/coin_shower.h"

#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/running_level.h"
#include "home/main_scene.h"
#include "meta/rewards/icon_flight.h"

COMPONENT(CoinShower, Component) {
  FIELDS(m_coinLevelStartPos, m_coinCompleteFinishPos, m_audioCollectCoin, m_audioRainCoin, m_mostCoins);
}

namespace {
constexpr float kBurstTime = 0.1f, kBetweenBursts = 0.05f, kBetweenFlights = 0.1f;
constexpr Vec2 kBend{-1, 1};
constexpr float kArrivalScale = 3;
}  // namespace

void CoinShower::Created() { m_coin = object->Find("coin"); }

void CoinShower::CreateCompleteCoin(int count) {
  // The total already includes the win, so the bar starts lower by what the shown coins stand for.
  // With 30 won and 20 shown, the landing of index 19 brings it exactly to the total.
  const int before = MainModel::totalCoin - std::min(count, m_mostCoins) * kCoinsPerUnit;
  Rain(count, [before](int index) { MainController::SimulateUpdateCoin(before + (index + 1) * kCoinsPerUnit); });
}

void CoinShower::Rain(int count, std::function<void(int)> counted, std::function<void()> allOff) {
  // With no coins or while inactive nothing runs, and `allOff` isn't called either.
  if (count > 0 && ActiveAndOn()) Run(IRain(std::min(count, m_mostCoins), std::move(counted), std::move(allOff)));
}

Task CoinShower::IRain(int coins, std::function<void(int)> counted, std::function<void()> allOff) {
  HeldSound rain = SoundManager::PlaySound(object->id, m_audioRainCoin, true);
  std::vector<Ref<Object>> hanging;
  for (int i = 0; i < coins; ++i) {
    hanging.push_back(Burst());
    // The last coin gets the full burst time, so it has reached its place before the flights
    // begin.
    co_await Seconds(i + 1 < coins ? kBetweenBursts : kBurstTime);
  }
  rain.Release();
  const Ref<Object> target = m_coinCompleteFinishPos ? m_coinCompleteFinishPos : MainScene::m_coinObject;
  for (int i = 0; i < coins; ++i) {
    auto collect = [this] { SoundManager::PlaySound(object->id, m_audioCollectCoin); };
    Sequence flight(hanging[i]);
    // Each flight holds its own copy of `counted`, since coins can land after this task has ended.
    IconFlight{target, kBend, kArrivalScale, collect, [counted, i] { counted(i); }}.Append(flight, hanging[i]);
    co_await Seconds(kBetweenFlights);
  }
  if (allOff) allOff();
}

Object* CoinShower::Burst() {
  Object* coin = Copy(m_coin.Get(), object);
  coin->SetActive(true);
  coin->SetPosition(m_coinLevelStartPos->Position());
  const Bounds area = Get<Rect>()->LocalBounds();
  const Vec2 place{Random::Between(-area.half.x, area.half.x), Random::Between(-area.half.y, area.half.y)};
  LocalMoveTo(coin, area.center + place, kBurstTime);
  return coin;
}

// Coins still in the air would hang there at the next opening, and the coin bar would stay behind the wallet.
void CoinShower::Disabled() {
  bool any = false;
  for (Object* coin : object->Children()) {
    // The template has to survive, as later bursts copy it.
    if (m_coin == coin) continue;
    Destroy(coin);
    any = true;
  }
  // The landings that would have stepped the bar up no longer come, so it is set to the total at
  // once.
  if (any) MainController::SimulateUpdateCoin(MainModel::totalCoin);
}
