/*
 * Sets up a silent-free base for object tests: sounds, fresh game records and a "level" object
 * that becomes the parent of all that Put creates.
 */
#pragma once
// The game's own ball among level objects, with a level's records and sounds.
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "play/display/input_controller.h"
#include "play/hero/player_movement.h"
#include "support/game.h"

class LevelObjectTest : public GameTest {
 protected:
  LevelObjectTest() {
    Make(R"({"components": [{"class": "SoundManager", "m_audioPrefab": "sound-source"}]})");
    MainModel::InitGameInfo(0, 1, PlayMode::Normal);
    MainModel::gameInfo->levelCoin = 0;
    MainModel::inCutscene = false;
    // Puts the last invulnerability far in the past, so the first hit counts.
    MainModel::gameInfo->startImmortalTime = -100;
    level = NewObject("level");
  }

  Object* Put(const std::string& address, Vec2 position) {
    return Instantiate(Load<Template>(address).Shared(), Vec3(position), level);
  }
  // Without gravity the ball stays where it is put; tests about falling switch it on again.
  void PutBall(Vec2 position) {
    ball = Put("ball", position)->Get<PlayerMovement>();
    ball->Get<Body>()->SetGravityScale(0);
  }
  // Velocity is kept. The two steps let the contacts at the new place take effect.
  void MoveBall(Vec2 position) {
    ball->object->SetPosition(position);
    Steps(2);
  }

  Object* level;
  PlayerMovement* ball = nullptr;
};
