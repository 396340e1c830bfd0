/*
 * Lends out effects by id and takes them back when they end or when the level's container is
 * disposed of. Opening the game scene starts InitPool(), which loads each template, makes copies
 * in advance and then creates the pool; leaving that scene destroys all of it. GetEffect() takes
 * an item, prepares it and enters it in the container, while ReleaseItem() is the one way back for
 * all kinds.
 */
#include "play/effects/game_effect_manager.h"

#include "core/main_controller.h"
#include "play/level/level_manager.h"

COMPONENT(PooledParticleEffect, IPooledItem) {}
COMPONENT(PooledSpineEffect, IPooledItem) { FIELDS(m_animation); }
COMPONENT(PooledTextEffect, IPooledItem) {}
COMPONENT(GameEffectManager, Component) { FIELDS(m_effectPools); }

// --- Effects ---

void IPooledItem::OnItemGet() {
  // Drops the callback of the former use, so anyone who wants to hear of the release must
  // subscribe after this.
  m_releaseCallback = nullptr;
  m_active = true;
}

void IPooledItem::ReleaseItem() {
  // Particles, animation, timer and container may all try to release the same item; only the first
  // gets past this, so it isn't given back twice.
  if (!m_active || !m_pool) return;
  m_active = false;
  if (auto callback = std::exchange(m_releaseCallback, nullptr)) callback(this);
  m_delayReleaseTask.Stop();
  m_pool->GiveBack(this);
}

IPooledItem* IPooledItem::SetDelayRelease(float duration) {
  // A second request while the timer runs is refused and doesn't change its duration.
  if (!m_active || m_delayReleaseTask.Running()) return nullptr;
  m_delayReleaseTask.Run(this, IRelease(duration), Until::Destroyed);
  return this;
}

Task IPooledItem::IRelease(float duration) {
  co_await Seconds(duration);
  ReleaseItem();
}

void PooledParticleEffect::Created() {
  IPooledItem::Created();
  Get<Particles>()->stoppedEvent.Listen(this, &PooledParticleEffect::ReleaseItem);
}

void PooledParticleEffect::OnItemGet() {
  IPooledItem::OnItemGet();
  Get<Particles>()->Play();
}

void PooledSpineEffect::OnItemGet() {
  IPooledItem::OnItemGet();
  object->GetInChildren<FigureView>()->Play(m_animation, false).OnComplete([this] { ReleaseItem(); });
}

// --- What a level has taken ---

void PooledItemContainer::AddItem(IPooledItem* item) {
  item->SubscribeReleaseEvent([this](IPooledItem* released) { std::erase(m_spawnedPooledItem, released); });
  m_spawnedPooledItem.emplace_back(item);
}

void PooledItemContainer::Dispose() {
  // The list is moved out first, because each release calls back into the erase above, which would
  // otherwise change the vector during the walk.
  auto items = std::exchange(m_spawnedPooledItem, {});
  for (auto item = items.rbegin(); item != items.rend(); ++item)
    if (*item) (*item)->ReleaseItem();
}

// --- The pools ---

void GameEffectManager::Created() {
  Instance = this;
  MainController::openSceneEvent.Listen(this, &GameEffectManager::OnOpenScene);
}

void GameEffectManager::OnOpenScene(SceneType sceneType) {
  SceneType former = std::exchange(m_sceneType, sceneType);
  // Going from one level straight to the next keeps the pools.
  if (sceneType == former) return;
  if (sceneType == SceneType::Game) {
    m_building.Run(this, InitPool(), Until::Destroyed);
    return;
  }
  // A build still under way would go on filling the maps that are emptied below.
  m_building.Stop();
  for (auto& [id, pool] : m_pools) pool->Clear();
  // These copies were never handed to a pool, so clearing the pools doesn't reach them.
  for (auto& [id, items] : m_prewarmed)
    for (auto* item : items) Destroy(item->object);
  m_pools.clear();
  m_prewarmed.clear();
}

Pool<IPooledItem>::Hooks GameEffectManager::HooksOf(const std::string& id, const TemplateAsset& prefab) {
  auto create = [this, id, prefab]() -> IPooledItem* {
    // Copies made in advance are used up first; after that each new item is instantiated on the
    // spot.
    auto& ready = m_prewarmed[id];
    if (!ready.empty()) {
      auto* item = ready.back();
      ready.pop_back();
      return item;
    }
    return Instantiate(prefab.Shared(), object)->Get<IPooledItem>();
  };
  auto rest = [this](IPooledItem* item) {
    item->object->SetActive(false);
    // Back under the manager, so a resting item doesn't depend on the parent it was lent to.
    item->object->SetParent(object);
  };
  return {.create = create,
          .take = [](IPooledItem* item) { item->object->SetActive(true); },
          .giveBack = rest,
          .discard = [](IPooledItem* item) { Destroy(item->object); }};
}

Task GameEffectManager::InitPool() {
  for (auto& config : m_effectPools) {
    auto prefab = co_await LoadLater<Template>(config.assetRef);
    if (!prefab) continue;  // the others don't wait for it
    auto copies = co_await InstantiateLater(prefab.Shared(), config.prewarmCount, object);
    for (Object* copy : copies) {
      copy->SetActive(false);
      m_prewarmed[config.id].push_back(copy->Get<IPooledItem>());
    }
    // The pool appears only after its copies are ready; until then GetEffect() returns null for
    // this id.
    m_pools[config.id] = std::make_unique<Pool<IPooledItem>>(HooksOf(config.id, prefab), config.maxCount);
  }
}

IPooledItem* GameEffectManager::GetEffect(const std::string& id) {
  auto pool = m_pools.find(id);
  if (pool == m_pools.end()) {
    if (m_missing.insert(id).second) LogWarning("GameEffectManager - there is no effect \"{}\"", id);
    return nullptr;
  }
  IPooledItem* effect = pool->second->Take();
  effect->InitAsPooledItem(pool->second.get());
  effect->OnItemGet();
  // Must follow OnItemGet(), which would wipe the callback that AddItem() sets.
  LevelManager::PooledItemContainer.AddItem(effect);
  return effect;
}
