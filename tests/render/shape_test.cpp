/*
 * Lets a box fall on a curved ground, and looks up which part of a ribbon's picture lies along its
 * path. The ground test runs in a world with physics; the ribbon test needs none and searches the
 * triangles of the band itself with HeightInPicture.
 */
#include "engine/render/ribbon.h"
#include "support/world.h"

// A slope whose mesh and ground are the same curve.
TEST_F(WorldTest, AShapeCarriesWhatFallsOnItFromItsFirstStep) {
  Object* ground = Make(R"({"name": "ground", "components": [{"class": "ShapeView", "spline": [
    {"position": [-10, -3]}, {"position": [-10, 0]},
    {"position": [0, 2], "leftTangent": [-3, 0], "rightTangent": [3, 0], "mode": "Continuous"},
    {"position": [10, 0]}, {"position": [10, -3]}]}]})");
  Object* box = Make(R"({"name": "box", "position": [0, 2.6],
    "components": [{"class": "Body"}, {"class": "BoxCollider"}]})");
  RunSeconds(1);
  // The crest is at 2, and the box rests with its centre half a side above it.
  EXPECT_NEAR(box->Position().y, 2.5f, 0.03f);
  EXPECT_EQ(ground->GetAll<PolygonCollider>().size(), 1u);
}

// The share of the picture's height that a band shows at this place; -1 beside it.
static float HeightInPicture(const std::vector<MeshPiece>& band, Vec2 at) {
  for (const MeshPiece& piece : band)
    for (std::size_t i = 0; i < piece.indices.size(); i += 3) {
      auto corner = [&](std::size_t k) -> const Corner& { return piece.corners[piece.indices[i + k]]; };
      const Corner &a = corner(0), &b = corner(1), &c = corner(2);
      float area = Cross(b.position - a.position, c.position - a.position);
      // The shares of the corners b and c at this place; a has the rest. A share below zero means
      // outside, with a little slack for points on an edge.
      float ofB = Cross(at - a.position, c.position - a.position) / area,
            ofC = Cross(b.position - a.position, at - a.position) / area;
      if (std::min({ofB, ofC, 1 - ofB - ofC}) < -1e-3f) continue;
      return a.picture.y * (1 - ofB - ofC) + b.picture.y * ofB + c.picture.y * ofC;
    }
  return -1;
}

TEST(Ribbon, TheMiddleOfItsPictureFollowsTheWayThroughSharpJoints) {
  const RibbonPoint way[] = {{{0, 0}, 1, {}}, {{2, 0}, 1, {}}, {{1.6f, -1}, 1, {}}, {{0, -1.2f}, 1, {}}};
  auto band = MakeRibbon(way, {});
  // A hole in the band would give -1 and fail as well.
  for (int side = 0; side < 3; ++side)
    for (float part : {0.2f, 0.5f, 0.8f})
      EXPECT_NEAR(HeightInPicture(band, Lerp(way[side].place, way[side + 1].place, part)), 0.5f, 0.01f)
          << "side " << side << " at " << part;
}
