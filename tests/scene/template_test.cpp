/*
 * Reads object trees from JSON, saves and copies them, and breaks them on purpose to see what is
 * logged. TestPart has fields of many kinds, from plain numbers to references, records and calls.
 * kGate holds references by name and by number, and its own calls run when Make builds the tree
 * but not when it is copied.
 */
#include "support/world.h"

namespace {
enum class Mood { Calm, Wild };

struct Wave {
  float delay = 0;
  Ref<Object> gate;
  RECORD(delay, gate)
};
}  // namespace

class TestPart : public Component {
 public:
  float force = 3;
  std::string key;
  Mood mood = Mood::Calm;
  Ref<Object> goal;
  Ref<TestPart> friendly;
  std::vector<Wave> waves;
  BoundCalls calls;

  int Size() const { return m_size; }
  void SetSize(int size) { m_size = size; }
  void Grow(int by) { m_size += by; }

 private:
  int m_size = 1;
};
COMPONENT(TestPart, Component) {
  FIELDS(force, key, mood, goal, friendly, waves, calls);
  builder.Property("size", &TestPart::Size, &TestPart::SetSize);
  METHODS(Grow);
}

class TemplateTest : public WorldTest {};

// Numbers count from 0: "#1" is the second child, "#1:#1" the second component on it. Both
// children are called wing, and the name finds the first.
constexpr const char* kGate =
    R"({"name": "gate", "tag": "Gate", "position": [1, 2, -3], "rotation": 30, "scale": [-1, 2],
  "children": [
    {"name": "wing", "components": [{"class": "TestPart", "force": 0.1, "mood": "Wild", "goal": "", "size": 7}]},
    {"name": "wing", "active": false, "components": [
      {"class": "TestPart", "on": false},
      {"class": "TestPart", "friendly": "wing:TestPart", "waves": [{"delay": 1, "gate": "#1"}],
       "calls": [{"target": "#1:#1", "method": "Grow", "argument": 2}]}]}],
  "calls": [{"target": "wing:TestPart", "method": "Grow", "argument": 10}]})";

TEST_F(TemplateTest, SavingAndLoadingGivesTheSameTree) {
  Json saved = Template::Parse(kGate, "gate")->Write();
  // Values may change their form when written, as "Wild" becomes 1, so the saved tree, not kGate,
  // is what has to come back the same.
  EXPECT_EQ(Template::Read(saved, "gate")->Write(), saved);
  EXPECT_EQ(saved["children"][0]["components"][0],
            Json::parse(R"({"class": "TestPart", "force": 0.1, "mood": 1, "goal": "", "size": 7})"));
  EXPECT_EQ(saved["children"][1]["components"][1]["waves"][0]["gate"], "#1");
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(TemplateTest, ReferencesFollowEachCopy) {
  Object* gate = Make(kGate);
  Object* outside = NewObject("outside");
  gate->Find("wing")->Get<TestPart>()->goal = outside;
  Object* copy = Copy(gate);
  EXPECT_EQ(copy->Find("wing")->Get<TestPart>()->goal, outside);
  // 7 from the JSON and 10 from the call of the gate; a copy that ran the call again would have
  // 27.
  EXPECT_EQ(copy->Find("wing")->Get<TestPart>()->Size(), 17);  // grown once, before it was copied

  auto* second = copy->Child(1)->GetAll<TestPart>()[1];
  // References into the tree point into the copy, while outside, which isn't part of it, stayed
  // the same object.
  EXPECT_EQ(second->friendly, copy->Find("wing")->Get<TestPart>());
  EXPECT_EQ(second->waves[0].gate, copy->Child(1));
  CallAll(second->calls);  // inactive objects hear these
  EXPECT_EQ(second->Size(), 3);
  EXPECT_EQ(gate->Child(1)->GetAll<TestPart>()[1]->Size(), 1);
}

TEST_F(TemplateTest, DamageNamesItsPlaceAndTheRestIsUsed) {
  const std::pair<const char*, const char*> cases[] = {
      {R"("tag": 5)", "top, tag - a text is needed, not 5"},
      {R"("colour": 5)", "top, colour"},
      {R"("position": [1])", "top, position"},
      {R"("layer": {})", "top, layer"},
      {R"("components": {})", "top, components"},
      {R"("components": [{"class": "Ghost"}])", "\"Ghost\""},
      {R"("components": ["TestPart"])", "top, components"},
      {R"("components": [{"class": "TestPart", "goal": "nowhere"}])", "top, TestPart.goal"},
      {R"("components": [{"class": "TestPart", "speed": 1}])", "top, TestPart.speed"},
      {R"("components": [{"class": "TestPart", "waves": [{"delay": "x"}]}])", "top, TestPart.waves/0/delay"},
      {R"("components": [{"class": "TestPart", "friendly": "good"}])", "top, TestPart.friendly"},
      {R"("calls": [{"target": "good", "method": "Fly"}])", "top, calls"},
      {R"("template": "no-such-template")", "no-such-template"},
      {R"("overrides": {"bad": {}})", "top, overrides"},
      {R"("components": [{"class": "TestPart", "insteadOf": "Ghost"}])", "top, components"},
  };
  for (auto [damage, place] : cases) {
    // Doubled braces stand for single ones in the format. Each damage sits beside a sound child,
    // which must still be there after the bad entry was reported.
    Object* top = Make(fmt::format(R"({{"name": "top", {}, "children": [{{"name": "good"}}]}})", damage));
    std::string log = TakeLog();
    EXPECT_TRUE(log.find("Template test") != std::string::npos && log.find(place) != std::string::npos) << log;
    EXPECT_TRUE(top && top->Find("good")) << damage;
  }
  EXPECT_TRUE(Make(R"({"name": "top", "children": [7, {"name": "good"}]})")->Find("good"));
  EXPECT_NE(TakeLog().find("top, children"), std::string::npos);
  // Without a whole JSON object there is nothing to keep, so no tree comes back, but a word in the
  // log does.
  for (const char* useless : {"", "[]", R"({"name": "to)"}) {
    EXPECT_EQ(Make(useless), nullptr);
    EXPECT_NE(TakeLog(), "") << useless;
  }
}
