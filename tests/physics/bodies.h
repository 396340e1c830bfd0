/*
 * Builds the small scenes of the physics tests and collects what their objects report. Ball, Block
 * and Area all go through Place, which gives each object a Witness, and the witnesses write to one
 * shared string that is emptied before each test. Balls are dynamic unless told otherwise, while
 * blocks and areas get no body by default.
 */
#pragma once
// Bodies and colliders for the physics tests.
#include "support/witness.h"

class PhysicsTest : public WorldTest {
 protected:
  PhysicsTest() { Witness::heard.clear(); }

  // Without gravity, and without a body when none is asked for.
  static Object* Place(std::string name, Vec2 position, std::optional<BodyType> body = {}, Object* parent = nullptr) {
    Object* object = NewObject(std::move(name), parent);
    object->SetPosition(position);
    object->Add<Witness>();
    if (!body) return object;
    object->Add<Body>()->SetType(*body);
    object->Get<Body>()->SetGravityScale(0);
    return object;
  }
  static Object* Ball(std::string name, Vec2 position, std::optional<BodyType> body = BodyType::Dynamic,
                      Object* parent = nullptr) {
    Object* object = Place(std::move(name), position, body, parent);
    object->Add<CircleCollider>();
    return object;
  }
  static Object* Block(std::string name, Vec2 position, Vec2 size, std::optional<BodyType> body = {}) {
    Object* object = Place(std::move(name), position, body);
    object->Add<BoxCollider>()->SetSize(size);
    return object;
  }
  static Object* Area(std::string name, Vec2 position, Vec2 size, std::optional<BodyType> body = {}) {
    Object* object = Block(std::move(name), position, size, body);
    object->Get<Collider>()->SetTrigger(true);
    return object;
  }

  // Taking the text also empties it, so each call returns only what came since the last one.
  // Heard(0) takes what is waiting without a step.
  std::string Heard(int steps) {
    Steps(steps);
    return std::exchange(Witness::heard, {});
  }
};
