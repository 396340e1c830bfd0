#pragma once
// Small steps that many enemies share.
#include "engine/engine.h"

class HeroView;
class ObjectBase;

constexpr float kBallForce = 3000;   // of the push that a touch gives the ball
constexpr float kKnockForce = 6000;  // of the big ball's knock

void PushAway(Body* body, Vec2 from, float force);        // straight
void KnockAway(Body* enemy, Vec2 from, float force);      // up and to the side, at 45 degrees
void Face(Object* enemy, Vec2 baseScale, int direction);  // mirrors it to look left
void Face(Object* enemy, int direction);                  // the same at its present size, also while it grows

int DrawAnother(int last, int count);  // a random one of so many; the last one only where it is the only one

// Who touched: the hero of that collider, none for anything else. A message without a collider comes from the ball.
HeroView* HeroOf(const Collider* touching);

// Of the ball, while the enemy pushes it ahead; else 0. It would hold the enemy off from a wall, and from its turn.
float PushedBallWidth(const Body* enemy, const Component* ball);

void HangLamp(Object* lamp, Object* holder, const TemplateAsset& smoke);  // where a boss shall find it next

bool OnGround(const BoxCollider& walker, LayerMask ground);  // right below its feet

// A ball that holds it up is ground as well: it would never come down.
bool Landed(const Body& body, const BoxCollider& box, LayerMask ground);

void ExpectHealthBar(const ObjectBase& enemy);  // for those that die only through it

// What a walker feels for before it goes on, from its middle; 1 is to the right, -1 to the left.
struct WalkProbe {
  Bounds walker;
  float margin;  // how far beyond its sides
  LayerMask ground;

  bool Wall(int direction) const;
  bool Edge(int direction) const;  // no ground below that side
};
