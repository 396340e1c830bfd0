/*
 * Raises an event while its listeners change and notes who heard which number, in order. Hear
 * writes to the Scene of the running test through s_scene, which EventTest sets before a listener
 * is made. An onFirst action lets a listener join, leave, raise or destroy in the middle of a
 * raise.
 */
#include "support/world.h"

namespace {
struct Scene {
  Event<int> event;
  std::string heard;
};
Scene* s_scene;
}  // namespace

class TestListener : public Component {
 public:
  std::function<void()> onFirst;

  void Hear(int number) {
    s_scene->heard += object->name + std::to_string(number) + " ";
    // Emptied before it is called: the nested raise reaches a again and would otherwise never end.
    if (auto act = std::exchange(onFirst, {})) act();
  }
};
COMPONENT(TestListener, Component) {}

class EventTest : public WorldTest {
 protected:
  EventTest() { s_scene = &scene; }
  TestListener* Listener(std::string name) {
    auto* listener = NewObject(std::move(name))->Add<TestListener>();
    scene.event.Listen(listener, &TestListener::Hear);
    return listener;
  }
  Scene scene;
};

TEST_F(EventTest, ChangesDuringARaiseCountFromTheNextOne) {
  TestListener *a = Listener("a"), *b = Listener("b"), *c = Listener("c");
  struct Case {
    const char* what;
    std::function<void()> act;  // when a hears the first raise
    const char *first, *second;
  };
  // Each case starts with the listeners the last one left. After "twice" the order is a c d a;
  // "once less" drops the first a, but the running raise still serves the other, and c d a remain.
  const Case cases[] = {
      {"join", [&] { Listener("d"); }, "a1 b1 c1 ", "a2 b2 c2 d2 "},
      {"leave", [&] { scene.event.Remove(b, &TestListener::Hear); }, "a1 b1 c1 d1 ", "a2 c2 d2 "},
      {"nested raise", [&] { scene.event(7); }, "a1 a7 c7 d7 c1 d1 ", "a2 c2 d2 "},
      {"twice", [&] { scene.event.Listen(a, &TestListener::Hear); }, "a1 c1 d1 ", "a2 c2 d2 a2 "},
      {"once less", [&] { scene.event.Remove(a, &TestListener::Hear); }, "a1 c1 d1 a1 ", "c2 d2 a2 "},
      {"destroy", [&] { Destroy(c->object); }, "c1 d1 a1 ", "d2 a2 "},
  };
  for (const Case& each : cases) {
    a->onFirst = each.act;
    scene.event(1);
    EXPECT_EQ(std::exchange(scene.heard, {}), each.first) << each.what;
    Steps(1);
    scene.event(2);
    EXPECT_EQ(std::exchange(scene.heard, {}), each.second) << each.what;
  }
}

TEST_F(EventTest, AnExceptionEndsTheRaiseAndReachesTheRaiser) {
  Listener("a")->onFirst = [] { throw std::runtime_error("no"); };
  Listener("b");
  EXPECT_THROW(scene.event(1), std::runtime_error);
  EXPECT_EQ(scene.heard, "a1 ");
}

TEST_F(EventTest, WhatWasTakenInEnabledLeavesWithDisabled) {
  TestListener* a = Listener("a");
  // a now listens twice, but disabling takes back this one alone.
  scene.event.ListenWhileEnabled(a, &TestListener::Hear);
  a->object->SetActive(false);
  scene.event(1);
  EXPECT_EQ(scene.heard, "a1 ");

  a->object->SetActive(true);  // and may be taken again before anybody raised the event
  scene.event.ListenWhileEnabled(a, &TestListener::Hear);
  scene.event(2);
  EXPECT_EQ(scene.heard, "a1 a2 a2 ");
}
