/*
 * Checks the order in which looks are drawn and when objects learn that they came into view or
 * left it. Two small components write to one shared string, a look its name when drawn and a
 * recorder its notices, so a test reads the events in the order they happened. Drawing needs a
 * whole frame of the app, which Drawn runs; the notices must come from plain steps too.
 */
#include "engine/render/draw.h"
#include "support/world.h"

namespace {
// Outlives the tests, so each clears it before it starts to look.
std::string s_drawn;
}

class NamedLook : public Look {
 public:
  float width = 1;
  // Centre and half size: the look reaches width / 2 to each side and half a unit up and down.
  // Whether it is in view depends on this box.
  Bounds WorldBounds() const override { return {object->Position(), {width / 2, 0.5f}}; }
  void Draw(const Painter&) override { s_drawn += object->name + " "; }
};
COMPONENT(NamedLook, Look) { FIELDS(width); }

class SeenRecorder : public Component {
 public:
  void Seen() override { s_drawn += "seen "; }
  void Unseen() override { s_drawn += "unseen "; }
};
COMPONENT(SeenRecorder, Component) {}

class DrawOrderTest : public WorldTest {
 protected:
  std::string Drawn() {
    // Cleared first, so the result is what this one frame drew, from back to front.
    s_drawn.clear();
    app.Step(kPhysicsStep);
    return s_drawn;
  }
};

TEST_F(DrawOrderTest, GroupsThenOrdersThenPlacesInTheTree) {
  Object* root = Make(R"({"name": "root", "children": [
    {"name": "front", "components": [{"class": "NamedLook", "order": 3}]},
    {"name": "group", "components": [{"class": "SortingGroup", "order": 1}, {"class": "NamedLook"}], "children": [
      {"name": "high", "components": [{"class": "NamedLook", "order": 99}]},
      {"name": "low", "components": [{"class": "NamedLook", "order": -99}]}]},
    {"name": "a", "components": [{"class": "NamedLook"}], "children": [
      {"name": "b", "components": [{"class": "NamedLook"}]}]},
    {"name": "c", "components": [{"class": "NamedLook"}]},
    {"name": "hidden", "components": [{"class": "NamedLook", "visible": false}]},
    {"name": "far", "position": [50, 0], "components": [{"class": "NamedLook"}]},
    {"name": "back", "components": [{"class": "NamedLook", "order": -1}]}]})");
  // Orders run -1, 0, 1, 3, and a, b and c, which share 0, follow the tree. The group counts as
  // one item of order 1: its -99 and 99 sort only inside it, so high stays behind front. The
  // invisible look and the one 50 units away are not drawn.
  EXPECT_EQ(Drawn(), "back a b c low group high front ");

  // Moved to the end of its siblings, a now comes after c and takes its child b along. The group
  // at -2 goes before back at -1, with its inner order unchanged.
  root->Find("a")->SetLast();
  root->Find("group")->Get<SortingGroup>()->order = -2;
  EXPECT_EQ(Drawn(), "low group high back c a b front ");
}

TEST_F(DrawOrderTest, SeenAndUnseenComeOncePerChangeAndAlsoUndrawn) {
  Object* ball = Make(R"({"name": "ball", "position": [50, 0],
                          "components": [{"class": "NamedLook"}, {"class": "SeenRecorder"}]})");
  auto after = [&](float x) {
    ball->SetPosition({x, 0});
    // Steps doesn't draw, or the ball's own name would turn up in the string. Two steps show that
    // a change is told once and not again in the next step.
    Steps(2);
    return std::exchange(s_drawn, {});
  };
  s_drawn.clear();
  // Starting out of view is no change, so nothing is told until the ball first comes in.
  EXPECT_EQ(after(50), "");
  EXPECT_EQ(after(0), "seen ");
  EXPECT_EQ(after(50), "unseen ");
}
