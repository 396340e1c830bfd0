/*
 * Gives tests two weightless heroes, parked 100 units apart, that they move and put in control by
 * hand.
 */
#pragma once
// Both heroes of the game among level objects: they float where they are put, Red in control.
#include "core/main_model.h"
#include "modes/redblue/red_blue_hero.h"
#include "objects/level_objects.h"

class TwoHeroesTest : public LevelObjectTest {
 protected:
  TwoHeroesTest() {
    MainModel::InitGameInfo(3, 0, PlayMode::RedBlue);
    // Long past, so that the first hit already counts.
    MainModel::gameInfo->startImmortalTime = -100;
    red = PutHero("hero-red", {-50, 20});
    blue = PutHero("hero-blue", {50, 20});
    Control(PlayerType::Red);
  }

  Object* PutHero(const char* address, Vec2 position) {
    Object* hero = Put(address, position);
    hero->Get<Body>()->SetGravityScale(0);
    return hero;
  }
  // Without gravity a hero would keep its old speed and drift off, so it is cleared; two steps let
  // contacts arise.
  void Move(Object* hero, Vec2 position) {
    hero->SetPosition(position);
    hero->Get<Body>()->SetVelocity({});
    Steps(2);
  }
  void Control(PlayerType type) { GameController::ChangePlayer(type, type == PlayerType::Red ? red : blue); }

  Object *red = nullptr, *blue = nullptr;
};
