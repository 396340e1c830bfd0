// The whole frame without drawing against Box2D alone, with the same bodies: balls that bounce about in a closed room,
// and a tenth as many triggers among them.
#include <benchmark/benchmark.h>
#include <box2d/box2d.h>

#include "engine/engine.h"

namespace {

// The layout that both benchmarks share. Positions and speeds are worked out from the ball's
// number alone, so the two start from the same picture in each run.
struct Room {
  // With 100 balls half is 9, so the room is 18 by 18 = 324. A hundred balls of radius 0.5 cover
  // about 79 of that, which is 24 %, and the share is the same for other counts.
  explicit Room(int balls) : balls(balls), half(std::sqrt(static_cast<float>(balls)) * 0.9f) {}
  int balls;
  float half;  // of a side: the balls fill about a quarter

  Vec2 Place(int ball) const {
    // Rounding up gives enough columns for counts that aren't squares: 500 balls get 23 columns.
    // The gap is then about 1.75, wider than a ball's diameter of 1, so none overlap at the start.
    // With 100 balls the gap is 1.8 and ball 0 lies at (-8.1, -8.1).
    int columns = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(balls))));
    float gap = 2 * half / static_cast<float>(columns);
    return {(static_cast<float>(ball % columns) + 0.5f) * gap - half,
            (static_cast<float>(ball / columns) + 0.5f) * gap - half};
  }
  // The angle grows by 137.5 from one ball to the next, so neighbours set off in different
  // directions.
  static Vec2 Velocity(int ball) { return FromAngle(static_cast<float>(ball) * 137.5f) * 5; }
  std::array<Bounds, 4> Walls() const {
    // Each wall is a centre and half its size. A centre at half + 1 with a half thickness of 1
    // puts the inner face exactly at half, and the length of half + 2 makes the walls overlap in
    // the corners, leaving no gap.
    return {Bounds{{0, -half - 1}, {half + 2, 1}}, Bounds{{0, half + 1}, {half + 2, 1}},
            Bounds{{-half - 1, 0}, {1, half + 2}}, Bounds{{half + 1, 0}, {1, half + 2}}};
  }
};

void Box2DAlone(benchmark::State& state) {
  Room room(static_cast<int>(state.range(0)));
  b2World world({0, -9.81f});
  b2BodyDef still;
  // A b2BodyDef describes a static body unless told otherwise, so one body can carry all four
  // walls as fixtures.
  b2Body* walls = world.CreateBody(&still);
  for (const Bounds& wall : room.Walls()) {
    b2PolygonShape shape;
    shape.SetAsBox(wall.half.x, wall.half.y, {wall.center.x, wall.center.y}, 0);
    walls->CreateFixture(&shape, 0);
  }
  for (int i = 0; i < room.balls; ++i) {
    b2BodyDef def;
    def.type = b2_dynamicBody;
    def.position = {room.Place(i).x, room.Place(i).y};
    def.linearVelocity = {Room::Velocity(i).x, Room::Velocity(i).y};
    // Cancels the world's gravity for the ball. With no friction and full restitution the balls go
    // on bouncing, so the load doesn't fade during the measurement. Box2D takes the larger
    // restitution of two touching fixtures and the root of the product of their frictions, so the
    // balls' values decide against the walls too.
    def.gravityScale = 0;
    b2CircleShape shape;
    shape.m_radius = 0.5f;
    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.density = 1;
    fixture.friction = 0;
    fixture.restitution = 1;
    // CreateFixture clones the shape, so the local one may go out of scope at the end of the
    // round.
    world.CreateBody(&def)->CreateFixture(&fixture);
  }
  for (auto _ : state) world.Step(kPhysicsStep, 8, 3);
}

void WholeFrame(benchmark::State& state) {
  Room room(static_cast<int>(state.range(0)));
  App app{AppOptions{.window = false, .assets = ASSETS}};
  for (const Bounds& wall : room.Walls()) {
    Object* object = NewObject("wall");
    object->SetPosition(wall.center);
    // SetSize is given the whole size, whereas SetAsBox above takes half of it.
    object->Add<BoxCollider>()->SetSize(wall.half * 2);
  }
  for (int i = 0; i < room.balls; ++i) {
    Object* object = NewObject("ball");
    object->SetPosition(room.Place(i));
    auto* body = object->Add<Body>();
    body->SetGravityScale(0);
    body->SetDamping(0, 0);
    body->SetVelocity(Room::Velocity(i));
    object->Add<CircleCollider>()->SetMaterial(0, 1);
  }
  // Every tenth place gets a trigger without a Body: 100 balls make 10 areas, each starting on top
  // of a ball.
  for (int i = 0; i < room.balls; i += 10) {
    Object* object = NewObject("area");
    object->SetPosition(room.Place(i));
    object->Add<CircleCollider>()->SetTrigger(true);
  }
  for (auto _ : state) app.Step(kPhysicsStep, false);
}

BENCHMARK(Box2DAlone)->Arg(100)->Arg(500)->Arg(2000)->Unit(benchmark::kMicrosecond);
BENCHMARK(WholeFrame)->Arg(100)->Arg(500)->Arg(2000)->Unit(benchmark::kMicrosecond);

// Colliders are solid and have no Body, Coins are triggers without one, and Boxes are solid with
// one. The values travel as plain integers through the benchmark's arguments.
enum Resting { Colliders, Coins, Boxes };

// What a level's resting objects cost a frame.
void RestingLevel(benchmark::State& state) {
  App app{AppOptions{.window = false, .assets = ASSETS}};
  auto kind = static_cast<Resting>(state.range(0));
  for (int i = 0; i < state.range(1); ++i) {
    Object* object = NewObject("resting");
    // Rows of 100, two units apart: object 250 lies at (100, 4).
    object->SetPosition(Vec2{static_cast<float>(i % 100) * 2, static_cast<float>(i / 100) * 2});
    if (kind == Boxes) object->Add<Body>()->SetGravityScale(0);
    object->Add<BoxCollider>()->SetTrigger(kind == Coins);
  }
  // Fifty frames pass unmeasured, so that the one-time work after creating the objects isn't
  // counted as the cost of rest.
  for (int i = 0; i < 50; ++i) app.Step(kPhysicsStep, false);
  for (auto _ : state) app.Step(kPhysicsStep, false);
}
// Runs with 0 objects show the price of an empty frame, to be subtracted from those with 10000.
BENCHMARK(RestingLevel)
    ->ArgNames({"kind", "objects"})
    ->ArgsProduct({{Colliders, Coins, Boxes}, {0, 10000}})
    ->Unit(benchmark::kMicrosecond);

}  // namespace
