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
  EXPECT_NEAR(box->Position().y, 2.5f, 0.03f);
  EXPECT_EQ(ground->GetAll<PolygonCollider>().size(), 1u);
}
