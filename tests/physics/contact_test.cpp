/*
 * Checks which contacts are reported, to whom, and when they begin, go on and end. Reports are
 * compared as text: the object named first is the one that hears, and "+", "=" and "-" stand for
 * begin, stay and end. Solid contacts are written in capitals, those with a trigger in small
 * letters. A scene is usually stepped until its pair is known, then something changes, and Heard
 * returns what the following steps reported.
 */
#include "physics/bodies.h"

namespace {
using enum BodyType;
constexpr std::optional<BodyType> kBare;

std::string Name(std::optional<BodyType> type, bool trigger) {
  std::string name = !type ? "bare" : *type == Static ? "static" : *type == Kinematic ? "kinematic" : "dynamic";
  return name + (trigger ? " trigger" : "");
}

class ContactTest : public PhysicsTest {};

// --- Which pairs report, and how often ---

TEST_F(ContactTest, EveryPairThatCanMeetReportsOnceBothWays) {
  const std::optional<BodyType> kinds[] = {kBare, Static, Kinematic, Dynamic};
  for (auto first : kinds) {
    for (auto second : kinds) {
      // Bit 1 makes the first ball a trigger and bit 2 the second, so 0 is the one case where both
      // are solid.
      for (int triggers = 0; triggers < 4; ++triggers) {
        SCOPED_TRACE(Name(first, triggers & 1) + " against " + Name(second, triggers & 2));
        auto still = [](auto type) { return !type || *type == Static; };
        bool solid = triggers == 0;
        // A solid pair needs a dynamic body on one side. With a trigger it is enough that one side
        // isn't still, so a static ball and a kinematic one meet only if either is a trigger.
        bool meets = solid ? first == Dynamic || second == Dynamic : !(still(first) && still(second));
        std::string expected = !meets  ? ""
                               : solid ? "A+B B+A | A=B B=A A=B B=A | A-B B-A"
                                       : "a+b b+a | a=b b=a a=b b=a | a-b b-a";

        Object* a = Ball("a", {}, first);
        Object* b = Ball("b", {0.6f, 0}, second);
        a->Get<Collider>()->SetTrigger(triggers & 1);
        b->Get<Collider>()->SetTrigger(triggers & 2);
        std::string heard = Heard(1);
        heard += " | " + Heard(2);
        b->SetPosition(Vec2{50, 0});
        // The end must come in the first step after the move, and the three steps after that must
        // add nothing.
        heard += " | " + Heard(1) + Heard(3);
        EXPECT_EQ(heard, meets ? expected : " |  | ");
        Destroy(a);
        Destroy(b);
        Steps(1);
        EXPECT_EQ(Witness::heard, "");
      }
    }
  }
}

// --- What a pair survives ---

TEST_F(ContactTest, APairSurvivesAllChangesWhileItOverlaps) {
  Object* ball = Ball("ball", {});
  ball->Get<Collider>()->SetTrigger(true);
  Object* zone = Block("zone", {0.2f, 0}, {4, 4}, Kinematic);
  Object* parent = NewObject("parent");
  ASSERT_EQ(Heard(1), "ball+zone zone+ball");

  // The changes pile up: each one starts from what those before it have left.
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"scale", [&] { ball->SetLocalScale(1.7f); }},
      {"mirror",
       [&] {
         ball->SetLocalScale({-1, 1});
       }},
      {"mirrored zone",
       [&] {
         zone->SetLocalScale({-1.2f, 1});
       }},
      {"radius", [&] { ball->Get<CircleCollider>()->SetRadius(0.8f); }},
      {"solid", [&] { ball->Get<Collider>()->SetTrigger(false); }},
      {"trigger", [&] { ball->Get<Collider>()->SetTrigger(true); }},
      {"kinematic", [&] { ball->Get<Body>()->SetType(Kinematic); }},
      {"static", [&] { ball->Get<Body>()->SetType(Static); }},
      {"dynamic", [&] { ball->Get<Body>()->SetType(Dynamic); }},
      {"mass", [&] { ball->Get<Body>()->SetMass(40); }},
      {"parent", [&] { ball->SetParent(parent); }},
      {"no body", [&] { Destroy(zone->Get<Body>()); }},
  };
  for (const auto& [name, change] : changes) {
    SCOPED_TRACE(name);
    change();
    // The small letters hold even while both colliders are solid: a pair goes on reporting in the
    // way it began. The second step would show an end or a new start that comes late.
    EXPECT_EQ(Heard(1), "ball=zone zone=ball");
    EXPECT_EQ(Heard(1), "ball=zone zone=ball");
  }
  ball->SetPosition(Vec2{50, 0});
  EXPECT_EQ(Heard(3), "ball-zone zone-ball");
}

TEST_F(ContactTest, ARestingBallKeepsItsGroundThroughEveryChange) {
  Block("ground", {0, -1}, {20, 1});
  Object* ball = Ball("ball", {0, 0.02f});
  ball->Get<Body>()->SetGravityScale(1);
  Steps(30);
  Heard(1);
  const std::function<void()> changes[] = {
      [&] { ball->Get<Body>()->SetType(Kinematic); },  // carried: it goes on reporting
      [&] { ball->Get<Body>()->SetType(Dynamic); },
      [&] {
        ball->Get<Collider>()->SetTrigger(true);
        // As a trigger the ball is no longer held up, so without this it would start to fall
        // through the ground.
        ball->Get<Body>()->SetGravityScale(0);
      },
      [&] { ball->Get<Collider>()->SetTrigger(false); },
      [&] { ball->Get<CircleCollider>()->SetRadius(0.55f); },
      [&] {
        ball->SetLocalScale({-1, 1});
      },
  };
  for (std::size_t i = 0; i < std::size(changes); ++i) {
    SCOPED_TRACE(i);
    changes[i]();
    EXPECT_EQ(Heard(1), "GROUND=BALL BALL=GROUND");
  }
  // Three seconds of rest let the ball fall asleep. The reports of that time are dropped, and the
  // next step must still bring its stay.
  Heard(150);
  EXPECT_EQ(Heard(1), "GROUND=BALL BALL=GROUND");  // asleep by now
}

// --- Ends that are forced ---

TEST_F(ContactTest, SwitchingOffEndsThePairForBothAndDestroyingForTheOther) {
  struct Case {
    const char* name;
    std::function<void(Object*)> end;
    // What the first step after the change reports, and then the second. If b or its collider is
    // destroyed, only a hears of the end. If b loses just its body, the pair stays, as a is
    // kinematic and b is a trigger.
    const char* atOnce;
    const char* afterwards;
  } cases[] = {
      {"collider off", [](Object* o) { o->Get<Collider>()->SwitchOn(false); }, "a-b b-a", ""},
      {"deactivated", [](Object* o) { o->SetActive(false); }, "a-b b-a", ""},
      {"destroyed", [](Object* o) { Destroy(o); }, "a-b", ""},
      {"collider destroyed", [](Object* o) { Destroy(o->Get<Collider>()); }, "a-b", ""},
      {"body removed", [](Object* o) { Destroy(o->Get<Body>()); }, "a=b b=a", "a=b b=a"},
      {"off and on",
       [](Object* o) {
         o->SetActive(false);
         o->SetActive(true);
       },
       "a-b b-a a+b b+a", "a=b b=a"},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    Object* a = Ball("a", {}, Kinematic);
    Ref<Object> b = Area("b", {}, {3, 3}, Dynamic);
    Heard(2);
    c.end(b);
    EXPECT_EQ(Heard(1), c.atOnce);
    EXPECT_EQ(Heard(1), c.afterwards);
    Destroy(a);
    Destroy(b);
    Heard(1);
  }
}

TEST_F(ContactTest, ExitsComeByTheEndOfTheFrameEvenWithoutAStep) {
  Ball("a", {}, Kinematic);
  Object* b = Area("b", {}, {3, 3}, Dynamic);
  Heard(2);
  b->SetActive(false);
  // The frame is far shorter than a physics step, so the end can't come from the solver. The text
  // is taken directly, since Heard would run whole steps.
  Steps(1, 0.001f);
  EXPECT_EQ(std::exchange(Witness::heard, {}), "a-b b-a");
}

// Writes its own end into the same text as the contacts, so that one string shows which came
// first.
class Mortal : public Component {
 public:
  void Destroyed() override { Witness::heard += " gone"; }
};
COMPONENT(Mortal, Component) {}

TEST_F(ContactTest, OthersHearOfAnEndByTheClockBeforeTheObjectIsGone) {
  Ball("a", {}, Kinematic);
  Object* b = Area("b", {}, {3, 3}, Dynamic);
  b->Add<Mortal>();
  Heard(2);
  // The delay runs out within the next frame of 0.001 s, which is too short for a physics step.
  // The other object must still hear of the end before this one is gone.
  Destroy(b, 0.0005f);
  Steps(1, 0.001f);
  EXPECT_EQ(std::exchange(Witness::heard, {}), "a-b gone");
}

TEST_F(ContactTest, OutOfTheSimulationContactsAreHeldAndJudgedOnReturn) {
  Object* ball = Ball("ball", {});
  Area("zone", {}, {3, 3});
  Area("far", {50, 0}, {3, 3});
  Body* body = ball->Get<Body>();
  Heard(2);

  body->SetSimulated(false);
  body->AddForce({1000, 0});
  EXPECT_EQ(Heard(3), "");
  EXPECT_FALSE(Touching(ball->Get<Collider>(), FindObject("zone")->Get<Collider>()));
  // The zone lies at the origin as well, so the empty result also shows that this filter leaves
  // triggers out.
  EXPECT_TRUE(OverlappingCircle({}, 0.1f, {kAllLayers, false}).empty());
  body->SetSimulated(true);
  // The ball comes back to where it was, so the pair stays and doesn't end and begin again. The
  // force given in the meantime is lost.
  EXPECT_EQ(Heard(1), "ball=zone zone=ball");
  EXPECT_EQ(body->Velocity(), Vec2());

  body->SetSimulated(false);
  ball->SetPosition(Vec2{50, 0});
  EXPECT_EQ(Heard(2), "");
  body->SetSimulated(true);
  // Moved while it was out, the ball leaves the old zone and enters the new one in the first step
  // after its return.
  EXPECT_EQ(Heard(1), "ball-zone zone-ball ball+far far+ball");

  body->SetSimulated(false);
  Destroy(FindObject("far"));
  // This end doesn't wait for the ball's return, because the other side no longer exists.
  EXPECT_EQ(Heard(1), "ball-far");
}

// --- Handlers ---

class Coin : public Component {
 public:
  static inline int paid = 0;
  Ref<Object> victim;
  void AreaEntered(Collider*) override {
    ++paid;
    // Without a victim the coin takes its own object.
    Destroy(victim ? victim.Get() : object);
  }
};
COMPONENT(Coin, Component) {}

TEST_F(ContactTest, WhatAHandlerDestroysHearsNothingMore) {
  Coin::paid = 0;
  Ball("ball", {});
  Object* coins[3];
  for (Object*& coin : coins) coin = Area("coin", {0.1f, 0}, {1, 1});
  coins[0]->Add<Coin>();                     // takes itself
  coins[1]->Add<Coin>()->victim = coins[2];  // takes the next one, before that hears of the ball
  coins[2]->Add<Coin>();
  Ref<Object> taken = coins[2];
  Steps(1);
  // Coins 0 and 1 are paid. Coin 2 is destroyed by coin 1 before its turn, so its handler must not
  // run. Coin 1 is left over and goes on touching the ball.
  EXPECT_EQ(Coin::paid, 2);
  EXPECT_FALSE(taken);
  Witness::heard.clear();
  EXPECT_EQ(Heard(2), "ball=coin coin=ball ball=coin coin=ball");
}

TEST_F(ContactTest, ContactsReachOnlyTheCollidersOwnObject) {
  Object* monster = Place("monster", {}, Dynamic);
  Object* foot = Place("foot", {}, {}, monster);
  foot->Add<CircleCollider>();
  Object* ground = Block("ground", {0, -0.9f}, {20, 1}, Dynamic);
  // The monster has the body and a Witness too, but the collider is on the foot, so only the foot
  // hears. The ground's list of contacts names both.
  ASSERT_EQ(Heard(1), "FOOT+GROUND GROUND+FOOT");
  std::vector<Collision> contacts = ground->Get<Body>()->Contacts();
  ASSERT_EQ(contacts.size(), 1u);
  EXPECT_EQ(contacts[0].object, foot);
  EXPECT_EQ(contacts[0].body, monster->Get<Body>());
  EXPECT_LT(contacts[0].normal.y, -0.99f);
}

TEST_F(ContactTest, IgnoredPairsAndLayersThatDontMeetAreSilent) {
  for (bool trigger : {false, true}) {
    SCOPED_TRACE(trigger);
    Object* a = Ball("a", {});
    Object* b = Ball("b", {0.3f, 0}, Kinematic);
    b->Get<Collider>()->SetTrigger(trigger);
    IgnorePair(a->Get<Collider>(), b->Get<Collider>());
    EXPECT_EQ(Heard(2), "");
    // The pair stays ignored when one side is switched off and on again.
    b->SetActive(false);
    b->SetActive(true);
    EXPECT_EQ(Heard(2), "");
    IgnorePair(a->Get<Collider>(), b->Get<Collider>(), false);
    EXPECT_EQ(Heard(1), trigger ? "a+b b+a" : "A+B B+A");
    a->SetLayer(LayerNamed("pickup"));
    b->SetLayer(LayerNamed("pickup"));
    // Objects on this layer don't meet each other, so the change ends a contact that is already
    // under way.
    EXPECT_EQ(Heard(2), trigger ? "a-b b-a" : "A-B B-A");
    Destroy(a);
    Destroy(b);
    Heard(1);
  }
}

class StayClock : public Component {
 public:
  float seconds = 0;
  // Adds the time that each report stands for, so the sum shows whether that time is right.
  void AreaStayed(Collider*) override { seconds += Time::Delta(); }
};
COMPONENT(StayClock, Component) {}

TEST_F(ContactTest, HandlersCountTrueTimeWhenSolvedPerFrame) {
  SolvePerFrame perFrame;
  auto* clock = Area("area", {}, {1, 1}, Kinematic)->Add<StayClock>();
  Ball("ball", {}, Kinematic);
  for (int perSecond : {60, 30}) {
    clock->seconds = 0;
    Steps(2 * perSecond, 1 / static_cast<float>(perSecond));
    // Two seconds are 120 frames at 60 a second and 60 frames at 30. If the clock gave 0.02 for
    // each, the sums would be 2.4 and 1.2.
    EXPECT_NEAR(clock->seconds, 2, 0.05f) << perSecond;
  }
}

TEST_F(ContactTest, ABodyKnowsWhichCollidersItTouches) {
  Body* ball = Ball("ball", {})->Get<Body>();
  Object* area = Area("area", {0.5f, 0}, {1, 1});
  Object* wall = Block("wall", {-1, 0}, {1, 1});
  Object* far = Block("far", {9, 0}, {1, 1});
  Steps(1);
  // Both kinds of contact count: the area is a trigger, while the wall is solid and its side at x
  // = -0.5 just meets the edge of the ball.
  EXPECT_TRUE(ball->Touches(area->Get<Collider>()));
  EXPECT_TRUE(ball->Touches(wall->Get<Collider>()));
  EXPECT_FALSE(ball->Touches(far->Get<Collider>()));
  Destroy(wall);
  EXPECT_FALSE(ball->Touches(wall->Get<Collider>()));
}
}  // namespace
