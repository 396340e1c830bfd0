#pragma once
#include "objects/pickups/object_collectibles.h"

struct PreTreasure;

// A chest lies in one level, its key in a later one: PreTreasureConfig says where. What the player has opened already
// isn't there any more, and neither lies where the table has no row.
class ObjectPreTreasure : public BurstingPickup {
 public:
  void Started() override;

 protected:
  const PreTreasure* m_treasure = nullptr;  // of this level
};

class ObjectPreTreasureChest : public ObjectPreTreasure {
 public:
  int m_skin = 1;  // its look
  Ref<FigureView> m_spine;

  void Created() override;

 private:
  void Collect() override;
};

class ObjectPreTreasureKey : public ObjectPreTreasure {
 public:
  int m_type = 1;  // its look
  Ref<Sprite> m_spriteRenderer;
  std::vector<Image> m_sprites;

  void Created() override;

 private:
  void Collect() override;
};
