#pragma once
// Short effects of a level come from pools and go back by themselves:
//
//   if (auto* effect = GameEffectManager::Instance->GetEffect("coin-collect")) effect->object->SetPosition(here);
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/types.h"
#include "engine/engine.h"

// The base of every pooled effect.
class IPooledItem : public Component {
 public:
  virtual IPooledItem* InitAsPooledItem(Pool<IPooledItem>* pool);  // and sets up what ends it
  virtual void OnItemGet();
  void ReleaseItem();  // harmless when it rests already
  IPooledItem* SetDelayRelease(float duration);
  void SubscribeReleaseEvent(std::function<void(IPooledItem*)> callback);
  void ClearSubscription();
};

struct EffectPoolConfig {
  std::string id, assetRef;
  int prewarmCount = 0, maxCount = 10;
  RECORD(id, assetRef, prewarmCount, maxCount)
};

class GameEffectManager : public Component {
 public:
  static inline Ref<GameEffectManager> Instance;

  std::vector<EffectPoolConfig> m_effectPools;

  IPooledItem* GetEffect(const std::string& id);  // none, logged once, without a pool for it
  void ReleaseEffect(const std::string& id, IPooledItem* effect);
};
