#pragma once
// Short effects of a level come from pools and go back by themselves:
//
//   if (auto* effect = GameEffectManager::Get("coin-collect")) effect->object->SetPosition(here);
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/types.h"
#include "engine/engine.h"

// The base of every pooled effect. What ends it differs: see the three kinds below.
class IPooledItem : public Component {
 public:
  virtual void InitAsPooledItem(Pool<IPooledItem>* pool) { m_pool = pool; }
  virtual void OnItemGet();
  void ReleaseItem();                            // harmless when it rests already
  IPooledItem* SetDelayRelease(float duration);  // none when it rests or a release is under way
  void SubscribeReleaseEvent(std::function<void(IPooledItem*)> callback) { m_releaseCallback = std::move(callback); }
  void ClearSubscription() { m_releaseCallback = nullptr; }

 private:
  Task IRelease(float duration);
  Pool<IPooledItem>* m_pool = nullptr;
  bool m_active = false;
  std::function<void(IPooledItem*)> m_releaseCallback;
  TaskSlot m_delayReleaseTask;
};

class PooledParticleEffect : public IPooledItem {  // until its particles are gone
 public:
  void Created() override;
  void OnItemGet() override;
};

class PooledSpineEffect : public IPooledItem {  // until its animation is over
 public:
  std::string m_animation = "animation";
  void OnItemGet() override;
};

class PooledTextEffect : public IPooledItem {};  // until somebody releases it

// The effects handed out during the level: all go back when the scene changes.
class PooledItemContainer {
 public:
  void AddItem(IPooledItem* item);
  void Dispose();

 private:
  std::vector<Ref<IPooledItem>> m_spawnedPooledItem;
};

struct EffectPoolConfig {
  std::string id, assetRef;
  int prewarmCount = 0, maxCount = 10;
  RECORD(id, assetRef, prewarmCount, maxCount)
};

// Fills the pools when a level opens after the home screen, and empties them on the way back.
class GameEffectManager : public Component {
 public:
  static inline Ref<GameEffectManager> Instance;

  std::vector<EffectPoolConfig> m_effectPools;

  static IPooledItem* Get(const std::string& id) { return Instance ? Instance->GetEffect(id) : nullptr; }
  IPooledItem* GetEffect(const std::string& id);  // none, logged once, without a pool for it
  void ReleaseEffect(IPooledItem* effect) { effect->ReleaseItem(); }

  void Created() override;
  void OnOpenScene(SceneType sceneType);

 private:
  Task InitPool();
  Pool<IPooledItem>::Hooks HooksOf(const std::string& id, const TemplateAsset& prefab);

  std::map<std::string, std::unique_ptr<Pool<IPooledItem>>> m_pools;
  std::map<std::string, std::vector<IPooledItem*>> m_prewarmed;  // made, not yet taken by their pool
  std::set<std::string> m_missing;                               // ids already complained about
  SceneType m_sceneType = SceneType::Home;
  TaskSlot m_building;
};
