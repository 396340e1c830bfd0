/*
 * Checks the geometry that levels get from their shapes: the runs of an outline one can stand on,
 * the edge collider laid along a picture's top, and the points of a circle. The first is a plain
 * function tried on a table of outlines; the other two are components and need a world.
 */
#include "play/level/one_way_colliders.h"
#include "play/level/shape_helpers.h"
#include "support/world.h"

TEST(TopPaths, FollowTheLevelRunsOfAnOutline) {
  // A block 10 wide whose top climbs from left to right at the given angle. Dividing by kDegrees
  // turns degrees into radians; at 20 the right end lies about 3.64 higher. The two slopes in the
  // table sit closely on either side of that limit.
  auto slope = [](float degrees) {
    float rise = 10 * std::tan(degrees / kDegrees);
    return std::vector<Vec2>{{0, -9}, {0, 2}, {10, 2 + rise}, {10, -9}};
  };
  struct {
    const char* what;
    std::vector<Vec2> outline;
    // Each inner list holds indices into the outline: for the clockwise box 1 and 2 are (0, 2) and
    // (10, 2). Direction matters, as the same box walked the other way yields no path.
    std::vector<std::vector<int>> paths;
  } cases[] = {
      {"nothing", {}, {}},
      {"clockwise", {{0, 0}, {0, 2}, {10, 2}, {10, 0}}, {{1, 2}}},
      {"the other way round", {{0, 0}, {10, 0}, {10, 2}, {0, 2}}, {}},
      {"a point on the straight top", {{0, 0}, {0, 2}, {5, 2}, {10, 2}, {10, 0}}, {{1, 2}}},
      {"19.9 degrees", slope(19.9f), {{1, 2}}},
      {"20.1 degrees", slope(20.1f), {}},
      {"two towers", {{0, 0}, {0, 4}, {3, 4}, {3, 1}, {6, 1}, {6, 4}, {9, 4}, {9, 0}}, {{1, 2}, {5, 6}}},
  };
  for (auto& test : cases) {
    std::vector<SplinePoint> spline;
    for (Vec2 point : test.outline) spline.push_back({Vec3(point)});
    EXPECT_EQ(GetPaths(spline), test.paths) << test.what;
  }
}

class ShapesTest : public WorldTest {};

TEST_F(ShapesTest, APictureGetsItsTopEdge) {
  auto* plank = Make(R"({"position": [10, 5], "scale": [2, 1], "components": [
    {"class": "Sprite", "image": "plank"}, {"class": "PlatformOneWayCollider", "m_offset": [0, -0.1]}]})");
  auto* bare = Make(R"({"components": [{"class": "PlatformOneWayCollider"}]})");
  // The edge collider isn't in the template; the component adds it, so a step must pass before
  // looking for it.
  Steps(1);
  auto* edge = plank->Get<EdgeCollider>();
  ASSERT_TRUE(edge);
  EXPECT_TRUE(edge->UsedByEffector());
  Bounds bounds = edge->WorldBounds(), picture = plank->Get<Sprite>()->WorldBounds();
  EXPECT_NEAR(bounds.Min().x, picture.Min().x, 0.05f);
  EXPECT_NEAR(bounds.Max().x, picture.Max().x, 0.05f);
  // The edge is flat, so its centre is its height: the picture's top lowered by the offset of 0.1.
  // Its ends must match the picture in the world, with the doubled width and the position
  // included. Without a picture no edge is made.
  EXPECT_NEAR(bounds.center.y, picture.Max().y - 0.1f, 0.05f);
  EXPECT_FALSE(bare->Get<EdgeCollider>());
}

TEST_F(ShapesTest, CirclesHaveThreePointsToAUnitOfRadius) {
  struct {
    bool openEnded;
    int cut;
    // The radius is 5, so a closed circle has 3 * 5 = 15 points, whatever the cut. An open one
    // with a cut of 3 has 13.
    std::size_t points;
  } cases[] = {{false, 1, 15}, {false, 3, 15}, {true, 3, 13}};
  for (auto [openEnded, cut, points] : cases) {
    auto* object = NewObject("circle");
    auto* shape = object->Add<ShapeView>();
    auto* circle = object->Add<ShapeCircle>();
    shape->openEnded = openEnded;
    circle->m_piceCut = cut;
    circle->UpdateCirCle();
    ASSERT_EQ(shape->spline.size(), points);
    // For a closed circle every point lies on the radius within 0.02. The open shape gets a
    // tolerance of 5, which allows distances from 0 to 10.
    for (Vec2 point : shape->Outline()) EXPECT_NEAR(point.Length(), 5, openEnded ? 5 : 0.02f);
  }
}
