/*
 * Checks ray, shape, line and overlap queries against small scenes whose surfaces lie at round
 * coordinates, so that the expected distances can be worked out by hand. Blocks are centred on
 * their position: the one at y = -1 with height 2 has its top at y = 0. Single casts give an
 * optional hit, while line and overlap queries give a list.
 */
#include "physics/bodies.h"

namespace {
using enum BodyType;
class QueryTest : public PhysicsTest {};

void ExpectNear(Vec2 found, Vec2 expected) {
  EXPECT_NEAR(found.x, expected.x, 0.01f);
  EXPECT_NEAR(found.y, expected.y, 0.01f);
}

TEST_F(QueryTest, CastsHitWhatTheirFilterAllows) {
  Object* ground = Block("ground", {0, -1}, {10, 2});
  Object* zone = Area("zone", {0, 2}, {1, 1});
  auto name = [](const std::optional<Hit>& hit) { return hit ? hit->object->name : ""; };
  // The zone's top is at 2.5 and the ground's at 0, so from y = 5 they are 2.5 and 5 away, and a
  // length of 2 reaches neither.
  Vec2 from{0, 5}, down{0, -1};
  EXPECT_EQ(name(Raycast(from, down, kEndlessRay)), "zone");
  EXPECT_EQ(name(Raycast(from, down, kEndlessRay, {kAllLayers, false})), "ground");
  EXPECT_EQ(name(Raycast(from, down, 2)), "");
  EXPECT_EQ(name(Raycast(from, down, 10, LayerMask{})), "");
  zone->SetLayer(LayerNamed("no-query"));
  EXPECT_EQ(name(Raycast(from, down, 10)), "ground");
  // The default filter passes over this layer, but asking for all layers brings the zone back.
  EXPECT_EQ(name(Raycast(from, down, 10, kAllLayers)), "zone");
  ground->Get<Collider>()->SwitchOn(false);
  EXPECT_EQ(name(Raycast(from, down, 10)), "");
}

TEST_F(QueryTest, EachCastEndsOnTheSurface) {
  Block("ground", {0, -1}, {10, 2});
  // The direction {0, -2} still gives 3, so distances are world units and not multiples of the
  // direction. A shape's distance is the way its centre travels: 3 - 0.5 = 2.5 for the circle, 3 -
  // 0.707 = 2.293 for the unit square that lands on a corner.
  struct Case {
    const char* name;
    std::optional<Hit> hit;
    float distance;
    Vec2 point;
  } cases[] = {
      {"ray", Raycast({1, 3}, {0, -2}, 5), 3, {1, 0}},
      {"slanted ray", Raycast({0, 3}, {1, -1}, 50), 3 * std::sqrt(2.0f), {3, 0}},
      {"circle", CircleCast({1, 3}, 0.5f, {0, -1}, 5), 2.5f, {1, 0}},
      {"box", BoxCast({1, 3}, {1, 1}, 45, {0, -1}, 5), 3 - std::sqrt(0.5f), {1, 0}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    ASSERT_TRUE(c.hit);
    EXPECT_NEAR(c.hit->distance, c.distance, 0.001f);
    ExpectNear(c.hit->point, c.point);
    ExpectNear(c.hit->normal, {0, 1});
    EXPECT_EQ(c.hit->body, nullptr);
  }
}

TEST_F(QueryTest, AStartInsideHitsAtOnceUnlessSwitchedOff) {
  Object* ball = Ball("ball", {});
  auto hit = Raycast({0.4f, 0}, {-1, 0}, 9);
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit->distance, 0);
  EXPECT_EQ(hit->body, ball->Get<Body>());
  ExpectNear(hit->point, {0.4f, 0});
  ExpectNear(hit->normal, {1, 0});
  // Declaring this object turns the same cast into a miss, so the checks of the hit have to come
  // first.
  CastsSkipStart skip;
  EXPECT_FALSE(Raycast({0.4f, 0}, {-1, 0}, 9));
}

// A line just above a platform must see the underside of what rests there.
TEST_F(QueryTest, ALineOverAPlatformFindsTheUndersides) {
  Block("platform", {0, -0.5f}, {10, 1});
  Object* riders[] = {Ball("ball", {-2, 0.51f}), Block("box", {2, 0.51f}, {1, 1}, Dynamic),
                      Block("overhanging", {4.8f, 0.51f}, {1, 1}, Dynamic)};
  for (Object* rider : riders) rider->Get<Body>()->SetGravityScale(3);
  Steps(60);
  // The line enters the boxes through their sides, yet the normals must point down. It ends at x =
  // 5, inside the last box, which covers 4.3 to 5.3.
  std::vector<Hit> hits = LineHits({-5, 0.02f}, {5, 0.02f}, {kAllLayers, false});
  ASSERT_EQ(hits.size(), 3u);
  for (std::size_t i = 0; i < hits.size(); ++i) {
    EXPECT_EQ(hits[i].object, riders[i]);
    EXPECT_GT(Dot(hits[i].normal, {0, -1}), 0.9f) << riders[i]->name;
  }
}

TEST_F(QueryTest, ALineThatGrazesABallNeverMissesIt) {
  Object* ball = Ball("ball", {});
  for (int i = 0; i < 200; ++i) {
    // The ball's lowest point is at about 0.005, so the line at 0.02 cuts barely 0.015 into it;
    // the tiny shifts vary the rounding.
    ball->SetPosition(Vec2{20 + i * 0.0073f, 0.505f + i * 1e-6f});
    EXPECT_EQ(LineHits({17, 0.02f}, {23, 0.02f}).size(), 1u) << i;
  }
}

TEST_F(QueryTest, OverlapsComeInOrderOfCreation) {
  Object* second = Ball("a", {0.9f, 0}, {});
  Object* first = Ball("b", {-0.9f, 0});
  Ball("far", {3, 0});
  std::vector<Collider*> expected{second->Get<Collider>(), first->Get<Collider>()};
  EXPECT_EQ(OverlappingCircle({}, 0.5f), expected);
  EXPECT_EQ(OverlappingBox({}, {1, 1}, 0), expected);
  Object* area = Area("area", {}, {1, 1});
  EXPECT_EQ(Overlapping(*area->Get<Collider>()), expected);
}
}  // namespace
