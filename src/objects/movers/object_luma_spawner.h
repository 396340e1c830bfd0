#pragma once
#include "engine/engine.h"

class ObjectLumaBubble;

enum class LumaItemType { None, Coin, Star };

// Makes a rising bubble every few seconds and shares out what is inside.
class ObjectLumaSpawner : public Component {
 public:
  struct Item {
    LumaItemType itemType = LumaItemType::None;  // None: no such item
    int maxAppearAtATime = 0, maxGetable = 0;
    RECORD(itemType, maxAppearAtATime, maxGetable)
  };

  float m_spawnDuration = 5;
  TemplateAsset m_lumaPrefab;
  float m_startSpeed = 0;  // how fast the bubbles rise
  Item m_coinItem, m_starItem;

  void SpawnLuma();
  int& TakenCoin() { return m_coin.taken; }
  int& TakenStar() { return m_star.taken; }
  void ItemGone(LumaItemType type) { --CountOf(type).appear; }  // its place is free again

  void Frame() override;

 private:
  struct Count {
    int appear = 0, taken = 0;
  };
  Count& CountOf(LumaItemType type) { return type == LumaItemType::Star ? m_star : m_coin; }
  bool AddItem(ObjectLumaBubble* bubble, const Item& rule, LumaItemType type);

  Count m_coin, m_star;
  float m_timer = 0;
};
