#pragma once
#include "engine/engine.h"

// A pickup that can be dropped. What its effect does with these is its own matter.
class Dropable : public Component {
 public:
  std::string keyTrigger;        // fired when the effect starts
  std::string secondKeyTrigger;  // fired when it starts again while it runs
  bool hasAds = true;            // a video may extend it
  Ref<Object> collector;

  void SetKey(std::string key, std::string secondKey);
};

struct ItemToDrop {
  TemplateAsset itemPrefab;      // a Dropable
  int amount = 1;                // of level data; one is dropped in any case
  float xForce = 0, yForce = 0;  // at most
  std::string keyTrigger, secondKeyTrigger;
  bool hasAds = false;
  RECORD(itemPrefab, amount, xForce, yForce, keyTrigger, secondKeyTrigger, hasAds)
};

// What an enemy or a bubble leaves behind.
class ItemDropper : public Component {
 public:
  std::vector<ItemToDrop> itemList;

  void Drop(const Vec3& startPos, Object* collector = nullptr);
};
