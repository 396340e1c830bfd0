#pragma once
#include "modes/redblue/red_blue_hero.h"
#include "objects/flow/doors/key_of.h"
#include "objects/pickups/object_coin_physic.h"
#include "objects/pickups/object_zaz_eror.h"
#include "objects/pickups/star_of.h"

class ObjectStarRedBlue : public StarOf<RedBlueHero> {};

// Trails behind the hero in control, whichever took it. All keys of one name are used together, also those that still
// lie about.
class ObjectKeyRedBlue : public KeyOf<RedBlueHero> {
 public:
  void Created() override;

 private:
  bool FliesFromWhereItLies() const override { return true; }
  void OnPlayerChanged(PlayerType targetPlayer, Object* playerObject);
};

// Both heroes collect the coins they touch; by themselves coins fly to Red.
class ObjectCoinPhysicsRedBlue : public CoinReward {
  Object* FindPlayer() const override;
};

class ObjectCoinPhysicsSpawnerRedBlue : public KeyedCoins {
  Object* FindPlayer() const override;
};

// Flies to Red if Red touched its advertisement, else to Blue. Whoever eats it grows.
class ObjectZazErorRedBlue : public GrowthPickup {
  Object* FindTarget() const override;
  void GrowHero() override;
};
