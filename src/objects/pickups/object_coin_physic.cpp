/*
 * Scatters copies of a coin with bodies of their own, and may later draw them to the ball. Spray
 * makes and shows its coins at once; KeyedCoins makes them at creation and releases them in
 * batches when its key is fired. Both end in ISettle, which finds the player and, with
 * m_autoCollect, takes the bodies away. Frame moves the coins that have lost theirs, and a touch
 * by the ball removes them from m_coins.
 */
#include "objects/pickups/object_coin_physic.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/running_level.h"
#include "core/sound_manager.h"
#include "play/effects/coin_single_effect.h"
#include "play/hero/hero_trait.h"
#include "play/level/trigger2d_helper.h"

COMPONENT(CoinBurst, Component) {
  FIELDS(m_valueCoins, m_numberCoin, m_autoCollect, m_coinObject, m_collider, m_audioCollect);
  METHODS(OnCoinTriggerEnter);
}
COMPONENT(CoinReward, CoinBurst) {}
COMPONENT(KeyedCoins, CoinBurst) { FIELDS(m_key); }
COMPONENT(ObjectCoinPhysic, CoinReward) {}
COMPONENT(ObjectCoinPhysicsSpawner, KeyedCoins) {}

namespace {
constexpr float kRestTime = 2;        // before they fly
constexpr float kGatherShare = 0.2f;  // of the way, per frame
constexpr float kBatchDelay = 0.1f;

Object* FindBall() {
  auto* ball = ClassicHero::Find();
  return ball ? ball->object : nullptr;
}
}  // namespace

void CoinBurst::PrepareCoins() {
  for (int i = 0; i < m_numberCoin; ++i) m_coins.emplace_back(Copy(m_coinObject.Get(), object));
}

void CoinBurst::Show(Object* coin) {
  const Vec2 area = m_collider->Size();
  const Vec3 place = object->Position();
  // Spreads over the full width but only the upper half: a 4 by 2 area at height 5 gives 2 to
  // either side and heights from 5 to 6.
  float x = place.x + Random::Between(-area.x / 2, area.x / 2);
  coin->SetParent(object->Parent(), Keep::Local);
  coin->SetPosition(Vec3(x, place.y + Random::Between(0.f, area.y / 2), 0));
  coin->SetActive(true);
}

void CoinBurst::Spray() {
  // Coins of earlier bursts may still be in the list; only the new ones are to be placed.
  const std::size_t earlier = m_coins.size();
  PrepareCoins();
  for (std::size_t i = earlier; i < m_coins.size(); ++i) Show(m_coins[i]);
  Run(ISettle());
}

Task CoinBurst::ISettle() {
  const auto coins = m_coins;  // those of a later burst rest as long as these
  m_player = FindPlayer();
  co_await Frames(3);
  m_collider->SwitchOn(false);
  // Without collecting, the coins keep their bodies and wait to be touched.
  if (!m_autoCollect) co_return;
  co_await Seconds(kRestTime);
  // Losing the body is the sign for Frame to move the coin. Those caught during the rest are gone
  // by now.
  for (Object* coin : coins)
    if (auto* body = coin ? coin->Get<Body>() : nullptr) Destroy(body);
}

// Those without a body fly.
void CoinBurst::Frame() {
  if (!m_autoCollect || !m_player) return;
  for (Object* coin : m_coins)
    if (coin && !coin->Get<Body>())
      coin->SetPosition(coin->Position() + (m_player->Position() - coin->Position()) * kGatherShare);
}

void CoinBurst::OnCoinTriggerEnter(std::shared_ptr<CollisionData> data) {
  auto* toucher = std::get_if<Ref<Component>>(&data->data);
  Object* coin = data->sender;
  // The erase comes last and finds a coin only once, so a repeated touch or a coin of another
  // burst pays nothing.
  if (!toucher || !IsHero(toucher->Get()) || !coin || !std::erase(m_coins, coin)) return;
  SoundManager::PlaySound(object->id, m_audioCollect);
  ShowCoinGain(m_valueCoins / kCoinsPerUnit, coin->Position(), object->Parent());
  GameController::UpdateCoinLeaderBoard(m_valueCoins / kCoinsPerUnit);
  Destroy(coin);
}

void KeyedCoins::Created() {
  m_collider->SwitchOn(false);
  if (!m_coinObject) {
    LogError("{} - cannot instantiate coins", object->name);
    return object->SetActive(false);
  }
  PrepareCoins();
  // Only after the copies are made, as they are taken from it.
  Destroy(m_coinObject);
  GameController::triggerEvent.Listen(this, &KeyedCoins::OnTrigger);
}

void KeyedCoins::OnTrigger(std::string key, bool toActive, Object*) {
  // The once-only mark is tested last, so other keys and switching off don't use it up.
  if (key != m_key || !toActive || std::exchange(m_dropped, true)) return;
  m_collider->SwitchOn(true);
  Run(IRelease());
}

Task KeyedCoins::IRelease() {
  int shown = 0;
  const auto coins = m_coins;  // those that are out already may be caught meanwhile
  for (auto coin = coins.rbegin(); coin != coins.rend(); ++coin) {
    if (*coin) Show(*coin);
    // With a batch of 3, seven coins pause after the third and the sixth. BatchSize must not be
    // zero.
    if (++shown % BatchSize() == 0) co_await Seconds(kBatchDelay);
  }
  co_await ISettle();
}

Object* ObjectCoinPhysic::FindPlayer() const { return FindBall(); }
Object* ObjectCoinPhysicsSpawner::FindPlayer() const { return FindBall(); }
