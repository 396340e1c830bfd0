/*
 * Sets places, angles and scales in the world and reads them back through parents that turn,
 * stretch and mirror. Each case moves a child out of its parent and in again, which must not
 * change what is seen unless Keep::Local asks for the local numbers.
 */
#include "support/world.h"

class TransformTest : public WorldTest {
 protected:
  static void ExpectNear(Vec2 a, Vec2 b, const char* what) { EXPECT_LT(Distance(a, b), 1e-4f) << what; }
};

TEST_F(TransformTest, WorldAndLocalAgreeUnderEveryParent) {
  struct Case {
    const char* what;
    float rotation;
    Vec2 scale;
  };
  const Case cases[] = {{"plain", 0, {1, 1}},
                        {"turned", 90, {2, 2}},
                        {"mirrored", 30, {-1, 1}},
                        {"upside down", 300, {1, -3}},
                        {"both", 45, {-2, -2}}};
  for (auto [what, rotation, scale] : cases) {
    Object* parent = NewObject("parent");
    parent->SetPosition(Vec3(5, -3, 2));
    parent->SetRotation(rotation);
    parent->SetLocalScale(scale);
    Object* child = NewObject("child", parent);
    child->SetPosition(Vec3(1, 2, 7));
    child->SetRotation(-20);

    ExpectNear(child->Position(), Vec2{1, 2}, what);
    // Depth is shifted but not scaled: 7 - 2 = 5.
    EXPECT_EQ(child->LocalPosition().z, 5) << what;
    // An angle of -20 reads as 340.
    EXPECT_NEAR(child->Rotation(), 340, 1e-3f) << what;
    ExpectNear(parent->ToWorld(Vec2(child->LocalPosition())), Vec2{1, 2}, what);
    ExpectNear(child->ToLocal(child->ToWorld(Vec2{3, 4})), Vec2{3, 4}, what);
    ExpectNear(child->Right(), FromAngle(-20), what);

    child->SetParent(nullptr);
    ExpectNear(child->Position(), Vec2{1, 2}, what);
    // Set free, the child takes on the scale it had from its parent; put back, it returns to 1.
    ExpectNear(child->LocalScale(), scale, what);
    child->SetParent(parent);
    ExpectNear(child->LocalScale(), Vec2{1, 1}, what);
    EXPECT_NEAR(child->Rotation(), 340, 1e-3f) << what;
    Vec3 local = child->LocalPosition();
    child->SetParent(nullptr, Keep::Local);
    EXPECT_EQ(child->Position(), local) << what;
  }
}

TEST_F(TransformTest, AParentOfNoSizeLosesNothing) {
  Object* parent = NewObject("parent");
  Object* child = NewObject("child", parent);
  child->SetPosition(Vec2{3, 4});
  parent->SetLocalScale(0);
  EXPECT_EQ(Vec2(child->Position()), Vec2{});
  // At scale 0 the whole inside falls on one point, and a place there can't be turned back into a
  // local one; setting it must leave (3, 4) alone.
  child->SetPosition(child->Position());
  parent->SetLocalScale(1);
  EXPECT_EQ(Vec2(child->Position()), (Vec2{3, 4}));
}
