/*
 * Checks a pool of objects with room for two, and values that the components of a level share.
 * Take hands out a kept object or makes a new one named by its number; GiveBack keeps it or, when
 * the pool is full, discards it.
 */
#include "support/world.h"

class PoolTest : public WorldTest {
 protected:
  int made = 0, discarded = 0;
  Pool<Object> pool{{.create = [this] { return NewObject(fmt::format("{}", ++made)); },
                     .take = [](Object* object) { object->SetActive(true); },
                     .giveBack = [](Object* object) { object->SetActive(false); },
                     .discard =
                         [this](Object* object) {
                           ++discarded;
                           Destroy(object);
                         }},
                    2};
};

TEST_F(PoolTest, KeepsWhatItCanAndForgetsTheDestroyed) {
  Object *a = pool.Take(), *b = pool.Take(), *c = pool.Take();
  for (Object* object : {a, b, c}) pool.GiveBack(object);
  EXPECT_EQ(discarded, 1);
  pool.GiveBack(a);
  EXPECT_NE(TakeLog().find("twice"), std::string::npos);

  Destroy(b);
  Steps(1);
  EXPECT_EQ(pool.Take(), a);
  EXPECT_TRUE(a->Active());
  // b was destroyed while it lay in the pool and c was discarded, so a fourth has to be made.
  EXPECT_EQ(pool.Take()->name, "4");
}

class TestCounter : public Component {
 public:
  static inline PerLevel<int> s_count;
  static inline PerLevel<Event<>> s_event;
  void Count() { ++*s_count; }
};
COMPONENT(TestCounter, Component) {}

TEST_F(PoolTest, WhatALevelSharesBeginsAnewWithTheNext) {
  auto* counter = NewObject("counter")->Add<TestCounter>();
  TestCounter::s_event->Listen(counter, &TestCounter::Count);
  (*TestCounter::s_event)();
  EXPECT_EQ(*TestCounter::s_count, 1);
  RenewLevelValues();
  (*TestCounter::s_event)();
  // The renewed event has lost its listener, so the new count stays at 0.
  EXPECT_EQ(*TestCounter::s_count, 0);
}
