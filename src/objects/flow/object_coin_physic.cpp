/*
 * Scatters copies of a coin template around a collider and pays for each one a hero touches.
 * PrepareCoins fills m_coins, Show places a coin, and ISettle switches the collider off and may
 * start the pull that Frame carries out. ObjectCoinPhysic does this when enabled; the spawner
 * waits for its key and shows the coins in portions. m_coins holds the coins not yet caught, and
 * leaving that list is what lets a coin pay.
 */
#include "objects/flow/object_coin_physic.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/level_coins.h"
#include "core/sound_manager.h"
#include "play/effects/coin_single_effect.h"
#include "play/hero/hero_view.h"
#include "play/level/trigger2d_helper.h"

COMPONENT(CoinBurst, Component) {
  FIELDS(m_valueCoins, m_numberCoin, m_autoCollect, m_coinObject, m_collider, m_audioCollect);
  METHODS(OnCoinTriggerEnter);
}
COMPONENT(ObjectCoinPhysic, CoinBurst) {}
COMPONENT(ObjectCoinPhysicsSpawner, CoinBurst) { FIELDS(m_key); }

namespace {
constexpr float kRestTime = 2;      // before they fly
constexpr float kPullShare = 0.2f;  // of the way, per frame
}  // namespace

Object* CoinBurst::FindPlayer() const {
  auto* hero = FindFirst<HeroView>();
  return hero ? hero->object : nullptr;
}

void CoinBurst::PrepareCoins() {
  m_coins.clear();
  for (int i = 0; i < m_numberCoin; ++i) m_coins.emplace_back(Copy(m_coinObject.Get(), object));
}

// Only the upper half of the box is used: a box 4 wide and 2 high at (10, 5) gives x from 8 to 12
// and y from 5 to 6.
void CoinBurst::Show(Object* coin) {
  const Vec2 area = m_collider->Size();
  const Vec3 place = object->Position();
  float x = place.x + Random::Between(-area.x / 2, area.x / 2);
  coin->SetParent(object->Parent(), Keep::Local);
  coin->SetPosition(Vec3(x, place.y + Random::Between(0.f, area.y / 2), 0));
  coin->SetActive(true);
}

Task CoinBurst::ISettle() {
  m_player = FindPlayer();
  co_await Frames(3);
  m_collider->SwitchOn(false);
  if (!m_autoCollect) co_return;
  co_await Seconds(kRestTime);
  m_activeCollect = true;
  // Without their bodies the coins are moved by Frame alone, not by physics as well.
  for (Object* coin : m_coins)
    if (auto* body = coin ? coin->Get<Body>() : nullptr) Destroy(body);
}

void CoinBurst::Frame() {
  if (!m_activeCollect || !m_player) return;
  // Each frame covers a fifth of what is left: from 10 units away to 8, then 6.4.
  for (Object* coin : m_coins)
    if (coin) coin->SetPosition(coin->Position() + (m_player->Position() - coin->Position()) * kPullShare);
}

void CoinBurst::OnCoinTriggerEnter(std::shared_ptr<CollisionData> data) {
  auto* toucher = std::get_if<Ref<Component>>(&data->data);
  Object* coin = data->sender;
  // The erase comes last and counts what it removed, so a second touch of the same coin finds
  // nothing and pays nothing.
  if (!toucher || !IsHero(toucher->Get()) || !coin || !std::erase(m_coins, coin)) return;
  SoundManager::PlaySound(object->id, m_audioCollect);
  ShowCoinGain(m_valueCoins / kCoinsPerUnit, coin->Position(), object->Parent());
  GameController::UpdateCoinLeaderBoard(m_valueCoins / kCoinsPerUnit);
  Destroy(coin);
}

void ObjectCoinPhysic::Enabled() {
  PrepareCoins();
  for (Object* coin : m_coins) Show(coin);
  Run(ISettle());
}

void ObjectCoinPhysicsSpawner::Created() {
  m_collider->SwitchOn(false);
  if (!m_coinObject) {
    LogError("{} - cannot instantiate coins", object->name);
    return object->SetActive(false);
  }
  PrepareCoins();
  // The template may go only now that the copies exist.
  Destroy(m_coinObject);
  GameController::triggerEvent.Listen(this, &ObjectCoinPhysicsSpawner::OnTrigger);
}

void ObjectCoinPhysicsSpawner::OnTrigger(std::string key, bool toActive, Object*) {
  // The exchange runs only for the right key switched on, so other signals don't use up the single
  // release.
  if (key != m_key || !toActive || std::exchange(m_dropped, true)) return;
  m_collider->SwitchOn(true);
  Run(IRelease());
}

Task ObjectCoinPhysicsSpawner::IRelease() {
  int shown = 0;
  const auto coins = m_coins;  // those that are out already may be caught meanwhile
  for (auto coin = coins.rbegin(); coin != coins.rend(); ++coin) {
    if (*coin) Show(*coin);
    // The pause follows one coin more than the limit: with a limit of 4, after the 5th and the
    // 10th.
    if (++shown % (S_COIN_AMOUNT_SPAWN_LIMIT + 1) == 0) co_await Seconds(S_COIN_SPAWN_DELAY);
  }
  co_await ISettle();
}
