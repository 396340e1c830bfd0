/*
 * Destroys objects in many ways and checks what can still reach them, who is told and what
 * remains. Destroy marks an object at once, so that references and searches miss it, but its
 * Destroyed hook comes with the next step. TestCoin shows this through counters and a bell that
 * the coins listen to, TestHolder through a child it lets go in time.
 */
#include "support/world.h"

namespace {
Event<> s_bell;
}

// Pays when touched, and may take another one with it.
class TestCoin : public Component {
 public:
  Ref<TestCoin> partner;
  std::string replacement;
  bool rings = false;  // at its end
  static inline int paid = 0, rung = 0;

  void Created() override { s_bell.Listen(this, &TestCoin::OnBell); }
  void Destroyed() override {
    if (rings) s_bell();
    if (!replacement.empty() && !LevelIsLeaving(object)) NewObject(replacement, object->Parent());
  }
  void Touch() {
    ++paid;
    Destroy(object);
    // a and b name each other as partner, so touching one removes both but pays once.
    if (partner) Destroy(partner->object);
  }
  void OnBell() { ++rung; }
};
COMPONENT(TestCoin, Component) {
  FIELDS(partner, replacement);
  METHODS(Touch);
}

class DestroyTest : public WorldTest {
 protected:
  // The counters are static and outlive a test.
  DestroyTest() { TestCoin::paid = TestCoin::rung = 0; }
  Object* level = Make(R"({"name": "level", "children": [
    {"name": "a", "tag": "Coin", "components": [{"class": "TestCoin", "partner": "b"}]},
    {"name": "b", "tag": "Coin", "components": [{"class": "TestCoin", "partner": "a"}]},
    {"name": "c", "tag": "Coin", "components": [{"class": "TestCoin", "replacement": "dust"}]}]})");
};

TEST_F(DestroyTest, NothingReachesADestroyedObject) {
  Object *a = level->Find("a"), *b = level->Find("b");
  Ref<Object> handle = b;
  std::map<Ref<Object>, int> hits{{handle, 1}};
  Send(a, "Touch");
  EXPECT_FALSE(Send(b, "Touch"));
  EXPECT_FALSE(Send(a, "Touch"));
  EXPECT_EQ(TestCoin::paid, 1);

  EXPECT_FALSE(handle);
  EXPECT_EQ(handle->name, "b");  // running code may finish with it
  EXPECT_EQ(level->Children().size(), 1u);
  EXPECT_EQ(FindAllTagged("Coin").size(), 1u);
  EXPECT_EQ(FindAll<TestCoin>().size(), 1u);
  EXPECT_EQ(FindObject("a"), nullptr);

  s_bell();  // their listeners leave with Destroyed
  // a, b and c still listen before the step, which makes 3; after it c alone makes it 4.
  EXPECT_EQ(TestCoin::rung, 3);
  Steps(1);
  s_bell();
  EXPECT_EQ(TestCoin::rung, 4);
  // The key must keep its place in the map although its object is gone.
  EXPECT_EQ(hits[handle], 1);
  // Before the step the name could still be read; now there is no object behind the handle.
  EXPECT_THROW(handle->SetActive(false), NoTarget);
}

TEST_F(DestroyTest, WhoGoesTogetherHearsNothingOfIt) {
  // a rings in its Destroyed, while b and c, which leave in the same step, must not hear it.
  level->Find("a")->Get<TestCoin>()->rings = true;
  Destroy(level);
  Steps(1);
  EXPECT_EQ(TestCoin::rung, 0);
}

TEST_F(DestroyTest, AReplacementComesUnlessTheLevelGoes) {
  Destroy(level->Find("c"));
  Steps(1);
  ASSERT_TRUE(level->Find("dust"));

  Object* other = Copy(level->Find("a"), level);
  other->Get<TestCoin>()->replacement = "dust of the level";
  Destroy(level);
  Steps(1);
  EXPECT_EQ(FindObject("dust of the level"), nullptr);
}

TEST_F(DestroyTest, ADelayCountsGameTime) {
  Ref<Object> a = level->Find("a");
  Destroy(a, 0.1f);
  {
    // The held second doesn't count: at the Touch 0.08 of 0.1 seconds have passed. For c, 0.08
    // leaves it alive and 0.12 doesn't.
    TimeHold hold = TimeHold::Now();
    RunSeconds(1);
  }
  RunSeconds(0.08f);
  EXPECT_TRUE(Send(a, "Touch"));
  Ref<Object> c = level->Find("c");
  Destroy(c, 0.1f);
  RunSeconds(0.08f);
  EXPECT_TRUE(c);
  RunSeconds(0.04f);
  EXPECT_FALSE(c);
}

TEST_F(DestroyTest, WhatIsMadeUnderADestroyedParentNeverWakes) {
  Destroy(level);
  Ref<Object> late = Make(R"({"components": [{"class": "TestCoin"}]})", level);
  EXPECT_FALSE(late);
  s_bell();
  // The three coins of the level still listen until the step; a fourth ring would show that the
  // late one had woken.
  EXPECT_EQ(TestCoin::rung, 3);
  Steps(1);
}

TEST_F(DestroyTest, KeptObjectsSurviveTheirScene) {
  Ref<Object> kept = level->Find("a"), left = level->Find("b");
  KeepAcrossScenes(kept);
  ReplaceScene(Template::Parse(R"({"name": "main"})", "main"));
  EXPECT_TRUE(left);
  Steps(1);
  EXPECT_TRUE(kept);
  EXPECT_FALSE(left);
  EXPECT_TRUE(FindObject("main"));
}

// Holds a child that isn't its own.
class TestHolder : public Component {
 public:
  Ref<Object> held;
  void Leaving() override {
    // Let go before the holder leaves, the child isn't taken along.
    if (held) held->SetParent(nullptr);
    Destroy(object);  // asked for again from inside
  }
};
COMPONENT(TestHolder, Component) {}

TEST_F(DestroyTest, WhatAnObjectHoldsOutlivesIt) {
  const std::pair<const char*, std::function<void(Object*)>> ends[] = {
      {"destroyed", [](Object* holder) { Destroy(holder); }},
      {"hidden", [](Object* holder) { holder->SetActive(false); }},
      {"destroyed with its room", [](Object* holder) { Destroy(holder->Parent()); }},
      {"hidden with its room", [](Object* holder) { holder->Parent()->SetActive(false); }},
      {"without its component", [](Object* holder) { Destroy(holder->Get<TestHolder>()); }},
  };
  for (const auto& [name, end] : ends) {
    Object* holder = NewObject("holder", NewObject("room"));
    Ref<Object> ball = NewObject("ball", holder);
    holder->Add<TestHolder>()->held = ball;
    end(holder);
    Steps(1);
    ASSERT_TRUE(ball) << name;
    EXPECT_TRUE(ball->ActiveInHierarchy()) << name;
  }
  Object* holder = NewObject("holder");
  Ref<Object> ball = NewObject("ball", holder);
  holder->Add<TestHolder>()->held = ball;
  // The ball is set free into the old scene, so it goes with that scene.
  ReplaceScene(Template::Parse("{}", "next"));
  Steps(1);
  EXPECT_FALSE(ball) << "stayed behind in the next scene";
}
