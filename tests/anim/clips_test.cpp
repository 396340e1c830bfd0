/*
 * Drives clips, timelines and state machines through simulated time in a test world. Each test
 * builds its objects and data from inline JSON, steps the world, and compares both the objects'
 * poses and the words that a listener component collected. The clip, the timeline signals and the
 * machine's events end in that listener, so the order of its words is the order of the calls.
 * Taking the words empties the list, and an expectation therefore covers just the time since the
 * last take.
 */
#include "support/world.h"

namespace {

struct AnimListener : Component {
  std::string heard;
  void Hear(const std::string& what) { (heard += heard.empty() ? "" : " ") += what; }
  void OnClosed() { Hear("closed"); }
  std::string Take() { return std::exchange(heard, {}); }
};
// Clip events and bound calls name their methods as strings, so the methods used that way are
// listed here.
COMPONENT(AnimListener, Component) { METHODS(Hear, OnClosed); }

// Moves the data into a shared constant, so the caller's variable is used up afterwards.
template <class T>
Asset<T> Given(T data) {
  return Asset<T>("test", std::make_shared<const T>(std::move(data)));
}

using ClipsTest = WorldTest;

TEST_F(ClipsTest, AClipMovesChildrenAndCallsAMethodAtItsEnd) {
  Object* object = Make(R"({"name": "mask", "children": [{"name": "door", "position": [1, 1]}]})");
  auto* listener = object->Add<AnimListener>();
  auto* player = object->Add<ClipPlayer>();
  ClipFile file;
  // Both clips are read against the one target list of the file, which grows as a clip names a new
  // target.
  auto add = [&](const char* name, const char* json) {
    file.clips.push_back(ReadClip(name, Json::parse(json), file.targets, NewTargets::Add));
  };
  add("idle", R"({"loop": true, "keys": {"": {"0": {"rotation": 10}}}, "length": 1})");
  // No length is given: the last key and the event at 0.5 s mark the end. The key's x counts from
  // the door's own place, so 1 + 4 = 5.
  add("close", R"({"keys": {"door": {"0": {"x": 0}, "0.5": {"x": 4, "scale": 0}}}, "events": {"0.5": "OnClosed"},
                   "next": "idle"})");
  player->clips = Given(std::move(file));

  Object* door = object->Find("door");
  player->Play("close");
  door->SetLocalPosition(Vec2{1, 3});  // along the other axis it stays free
  // At 0.48 s a straight line would stand at 4.84, outside the tolerance, so the key has to ease
  // into its end.
  RunSeconds(0.48f);
  EXPECT_NEAR(door->LocalPosition().x, 5, 0.1f);
  EXPECT_NEAR(door->LocalPosition().y, 3, 0.01f);
  EXPECT_EQ(listener->Take(), "");
  RunSeconds(0.04f);
  EXPECT_EQ(listener->Take(), "closed");
  EXPECT_EQ(player->Current(), "idle");
  EXPECT_NEAR(door->LocalPosition().x, 1, 0.01f) << "what the next clip doesn't move is back in its place";
  EXPECT_NEAR(door->LocalScale().x, 1, 0.01f);
  EXPECT_NEAR(object->LocalRotation(), 10, 0.01f);
}

// The gate starts inactive and is switched on from 1 s to 3 s, while the fox moves one unit per
// second. The marker of kind "note" carries the signal "one" too, but must not be heard.
class TimelineTest : public WorldTest {
 protected:
  TimelineTest() {
    stage = Make(R"({"name": "stage", "children": [{"name": "fox"}, {"name": "gate", "active": false}]})");
    listener = stage->Add<AnimListener>();
    timeline = stage->Add<Timeline>();
    TimelineData data;
    ReadJson(Json::parse(R"({"length": 4, "tracks": [
      {"name": "main", "markers": [{"time": 1, "signal": "one"}, {"time": 1.5, "kind": "note", "signal": "one"},
                                   {"time": 2, "signal": "two"}]},
      {"name": "yes", "tracks": [
        {"target": "fox", "keys": {"0": {"x": 0}, "4": {"x": 4, "ease": "Linear"}},
         "markers": [{"time": 1, "signal": "fox"}]},
        {"target": "gate", "active": {"1": true, "3": false}}]}
    ]})"),
             data);
    timeline->timeline = Given(std::move(data));
    for (const char* signal : {"one", "two", "fox"})
      timeline->signals.push_back({signal, {BoundCall{listener, "Hear", std::string(signal)}}});
    timeline->stoppedEvent.Listen(listener, [this] { listener->Hear("stopped"); });
  }
  Object* stage;
  AnimListener* listener;
  Timeline* timeline;
};

TEST_F(TimelineTest, PlaysItsTracksAndSendsSignalsOnce) {
  timeline->Play();
  RunSeconds(1.1f);
  timeline->Play();  // nothing while playing
  EXPECT_EQ(listener->Take(), "one fox");
  EXPECT_TRUE(stage->Find("gate")->Active());
  EXPECT_NEAR(stage->Find("fox")->LocalPosition().x, 1.1f, 0.05f);
  // 1.1 s at triple speed covers 3.3 s, from 1.1 to 4.4: past the signal at 2, the gate's end at 3
  // and the length of 4.
  timeline->SetSpeed(3);
  RunSeconds(1.1f);
  EXPECT_EQ(listener->Take(), "two stopped");
  EXPECT_FALSE(stage->Find("gate")->Active());
  EXPECT_FALSE(timeline->Playing());
}

TEST_F(TimelineTest, SettingTheTimeJumpsOverSignals) {
  timeline->SetTime(1.4f);  // before it ever played
  timeline->Play();
  RunSeconds(0.2f);
  timeline->Pause();
  RunSeconds(1);
  EXPECT_NEAR(timeline->Time(), 1.6f, 0.03f);
  EXPECT_EQ(listener->Take(), "");
  // Going back before 1 s lets the same markers be passed, and sent, again.
  timeline->SetTime(0.9f);
  timeline->Play();
  RunSeconds(0.2f);
  EXPECT_EQ(listener->Take(), "one fox");
}

TEST_F(TimelineTest, ASignalMayPauseItAtItsVeryEnd) {
  timeline->signals = {{"two", {BoundCall{timeline, "Pause", {}}}}};
  // The asset holds constant data, so a copy is changed and given anew. With length 2 the marker
  // "two" falls exactly on the end.
  TimelineData data = *timeline->timeline.Get();
  data.length = 2;
  timeline->timeline = Given(std::move(data));
  timeline->Play();
  RunSeconds(3);
  EXPECT_EQ(listener->Take(), "") << "paused at 2 s";
  timeline->Play();
  RunSeconds(0.1f);
  EXPECT_EQ(listener->Take(), "stopped") << "it ends, and doesn't begin anew";
}

TEST_F(TimelineTest, MutedChildrenStandStillAndAreSilent) {
  timeline->MuteChildren("yes", true);
  timeline->Play();
  RunSeconds(1.5f);
  EXPECT_EQ(listener->Take(), "one");
  EXPECT_EQ(stage->Find("fox")->LocalPosition().x, 0);
  // No step runs before the next check, so unmuting itself has to apply the pose of the current
  // time.
  timeline->MuteChildren("yes", false);
  EXPECT_NEAR(stage->Find("fox")->LocalPosition().x, 1.5f, 0.05f) << "at once, without a jump in time";
}

TEST_F(ClipsTest, TheStateMachineFollowsItsGraph) {
  Object* object = NewObject("hero");
  auto* listener = object->Add<AnimListener>();
  auto* machine = object->Add<StateMachine>();
  // "Nowhere" is no state of the layer. Its transition has no condition, so if it were kept the
  // machine would leave Idle by itself.
  machine->graph = Given(StateGraph::Read(Json::parse(R"({
    "parameters": {"Speed": "Float", "IsGround": "Bool", "Jump": "Trigger", "Index": "Int"},
    "layers": [{
      "start": "Idle",
      "states": {
        "Idle": [{"to": "Run", "when": ["Speed > 0.5", "IsGround"]}, {"to": "Nowhere"}],
        "Run": [{"to": "Idle", "when": ["Speed <= 0.5"]}],
        "Air": [{"to": "Idle", "when": ["IsGround", "Index == 2"], "after": 0.2}]
      },
      "any": [{"to": "Air", "when": ["Jump"]}]
    }]})"),
                                          "hero.json"));
  EXPECT_NE(TakeLog().find("Nowhere"), std::string::npos);
  machine->exitEvent.Listen(listener, [&](std::string_view state, int) { listener->Hear("-" + std::string(state)); });
  machine->enterEvent.Listen(listener, [&](std::string_view state, int) { listener->Hear("+" + std::string(state)); });

  Steps(3);
  EXPECT_EQ(listener->Take(), "+Idle");
  machine->SetFloat("Speed", 1);
  Steps(3);
  EXPECT_EQ(listener->Take(), "") << "only one of two conditions holds";
  machine->SetBool("IsGround", true);
  Steps(3);
  EXPECT_EQ(listener->Take(), "-Idle +Run");
  // Set before the jump, so that in Air both conditions already hold and just the 0.2 s of "after"
  // keep the state for the next three steps.
  machine->SetInt("Index", 2);
  machine->SetTrigger("Jump");
  Steps(3);
  EXPECT_EQ(listener->Take(), "-Run +Air");
  // Speed and IsGround still hold, so Idle leads straight on to Run. A trigger left set would
  // throw the machine back into Air.
  RunSeconds(0.3f);
  EXPECT_EQ(listener->Take(), "-Air +Idle -Idle +Run") << "the trigger was used up";
  EXPECT_EQ(machine->Parameters(ParameterKind::Trigger), std::vector<std::string>{"Jump"});
}

}  // namespace
