/*
 * Puts switches in the ball's or a box's way and checks which keys they raise, how often and in
 * what order. The fixture listens on the shared trigger event and gathers the signals as text;
 * each check takes that text and so starts the next one from nothing. Keys are set on the objects
 * right after they are created, before time is stepped.
 */
#include "objects/flow/switches/object_press_group.h"
#include "objects/flow/switches/object_switch.h"
#include "objects/flow/switches/object_switch_press.h"
#include "objects/flow/switches/object_trigger.h"
#include "objects/flow/switches/object_v_press.h"
#include "objects/level_objects.h"

// What the trigger bus hears is noted as "key+" or "key-".
class SwitchesTest : public LevelObjectTest {
 protected:
  SwitchesTest() {
    GameController::triggerEvent.Listen(MainModelListener(), [this](const std::string& key, bool state, Object*) {
      m_raised += key + (state ? "+ " : "- ");
    });
  }
  // Hands over the notes and empties them, so a check sees just what was raised since the last
  // call. Calling it without using the result drops earlier signals.
  std::string Raised() { return std::exchange(m_raised, {}); }

 private:
  static Component* MainModelListener() { return NewObject("listener")->Add<SortingGroup>(); }
  std::string m_raised;
};

TEST_F(SwitchesTest, TheBallPushesALeverOverAndTheOneItTouchedLastLeads) {
  Ground({0, 0});
  auto lever = [this](float x, std::string key) {
    Object* made = Put("lever", {x, 0.23f});
    // Two keys on one lever show that a turn raises the whole list, in order: "a+ aa+ ".
    made->Get<ObjectSwitch>()->m_keys = {key, key + key};
    return made->Find("arm");
  };
  Object *a = lever(0, "a"), *b = lever(30, "b");
  PutBall({-4, 0.5f});
  ball->Get<Body>()->SetGravityScale(3);
  RunSeconds(0.5f);
  EXPECT_EQ(Raised(), "");
  // Rolls right until the ball has passed the lever at 0, with a limit of 60 steps so that a stuck
  // ball can't hang the test.
  for (int i = 0; i < 60 && ball->object->Position().x < 0.3f; ++i) {
    InputController::rightAction();
    Steps(1);
  }
  InputController::releaseMove();
  RunSeconds(0.5f);
  EXPECT_EQ(Raised(), "a+ aa+ ");
  EXPECT_GT(a->LocalRotation(), 300);
  // The other arm copies the angle, yet its own keys were not raised.
  EXPECT_NEAR(b->LocalRotation(), a->LocalRotation(), 0.1f) << "levers of one sync key look alike";

  // Touching b makes it the leader. The ball then leaves without gravity, and what it raised on
  // the way is dropped.
  MoveBall({30, 3});
  MoveBall({30, 1.5f});
  ball->Get<Body>()->SetGravityScale(0);
  MoveBall({30, 9});
  Raised();
  // Turning b by hand to the other side raises b's keys alone, and a follows to below 45 degrees.
  b->SetLocalRotation(40);
  Steps(5);
  EXPECT_EQ(Raised(), "b- bb- ");
  EXPECT_LT(a->LocalRotation(), 45);
}

TEST_F(SwitchesTest, APressureButtonIsOnWhileAnythingIsOnIt) {
  Object* button = Put("press-button", {0, 0});
  button->Get<ObjectSwitchPress>()->m_key = "k";
  Object *first = Put("box", {0, 0.6f}), *second = Put("box", {0, 0.6f});
  for (Object* box : {first, second}) box->Get<Body>()->SetType(BodyType::Kinematic);
  Steps(3);
  EXPECT_EQ(Raised(), "k+ ");
  EXPECT_EQ(button->Get<FigureView>()->ClipOn(0), "down");
  // One box is still on the button, so nothing is raised. Destroying the last one must count as
  // leaving, or the button would stay down.
  first->SetPosition(Vec2{9, 9});
  Steps(3);
  EXPECT_EQ(Raised(), "");
  Destroy(second);
  Steps(3);
  EXPECT_EQ(Raised(), "k- ");
}

TEST_F(SwitchesTest, AStampIsPressedOnceAndSinksAway) {
  Object* stamp = Put("stamp", {0, 0});
  stamp->Get<ObjectVPress>()->m_key = "k";
  PutBall({0, 1.6f});
  ball->Get<Body>()->SetGravityScale(3);
  RunSeconds(0.5f);
  EXPECT_EQ(Raised(), "k+ ");
  Ref<Object> left = stamp;
  RunSeconds(1);
  EXPECT_FALSE(left);
}

TEST_F(SwitchesTest, ButtonsOfAGroupShowAndWorkInTurn) {
  std::vector<Object*> buttons;
  // Created out of order, so the turns can come only from m_priority and not from the order of
  // creation.
  for (int i : {2, 0, 1}) {
    Object* button = Put("group-button", {i * 10.0f, 0});
    button->Get<ObjectPressGroup>()->m_priority = i;
    button->Get<ObjectPressGroup>()->m_key = std::to_string(i);
    buttons.push_back(button);
  }
  PutBall({5, 5});
  RunSeconds(1);
  // The last 0 checks that the turn wraps round after the highest priority.
  for (int turn : {0, 1, 2, 0}) {
    for (Object* button : buttons) EXPECT_EQ(button->Active(), button->Position().x == turn * 10) << turn;
    MoveBall({turn * 10.0f, 0.3f});
    EXPECT_EQ(Raised(), fmt::format("{}+ ", turn));
    MoveBall({5, 5});
    RunSeconds(1);
  }
}

TEST_F(SwitchesTest, TriggerAreasAndEmptiedListsRaiseTheirKey) {
  Object *once = Put("trigger-area", {0, 0}), *again = Put("trigger-area", {10, 0});
  once->Get<ObjectTrigger>()->m_key = "once";
  again->Get<ObjectTrigger>()->m_key = "again";
  again->Get<ObjectTrigger>()->m_persistent = true;
  Object* takeAll = Put("take-all", {0, 0});
  takeAll->Get<ObjectTriggerByChild>()->m_key = "all";
  takeAll->Get<ObjectTriggerByChild>()->m_childs = {Put("coin", {20, 1}), Put("coin", {30, 1})};
  PutBall({-10, 1});
  // The second visits to 0 and 10 raise nothing. The coin at 20 is taken on the way, but the list
  // still holds the one at 30.
  for (float x : {0, 10, 20, 0, 10}) MoveBall({x, 1});
  EXPECT_EQ(Raised(), "once+ again+ ");
  // A persistent area can be switched on again after use. The ball is still inside it, so it fires
  // without a new move.
  again->SetActive(true);
  Steps(2);
  MoveBall({30, 1});
  EXPECT_EQ(Raised(), "again+ all+ ");
}
