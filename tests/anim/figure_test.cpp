/*
 * Plays JSON figures in a test world and checks what their clips report, where their parts end up
 * and how damaged data is met. Most tests put the puppet below on a new view, start clips on
 * numbered tracks, run simulated time and compare the collected words or the parts' positions.
 * Callbacks and tasks write to the same list, which makes their order visible. The last two tests
 * load the game's own figures and compare them with the names that the game uses.
 */
#include "support/world.h"

namespace {

// "step" is short, with an event at its middle, and "long" outlasts the tests that use it. "lean"
// leaves the body at (2, 1), while "lift" has a key for y alone, which shows that a covering track
// leaves x to the one below.
const char* const kPuppet = R"({
  "parts": {
    "body": {},
    "aim": {"position": [1, 0]},
    "gun": {"parent": "body", "position": [0, 1], "pointsAt": "aim"},
    "muzzle": {"parent": "gun", "position": [1, 0]},
    "face": {"parent": "body", "upright": true},
    "nose": {"parent": "face", "position": [1, 0]}
  },
  "skins": {"red": {"body": ""}},
  "clips": {
    "step": {"length": 0.2, "events": {"0.1": "foot"}},
    "long": {"length": 10},
    "lean": {"keys": {"body": {"0": {"x": 0}, "1": {"x": 2, "y": 1, "ease": "Linear"}}}},
    "lift": {"keys": {"body": {"0": {"y": 5}}}}
  }
})";

class FigureTest : public WorldTest {
 protected:
  // The file name given here is the one that the log has to mention when the data is damaged.
  static Figure Read(std::string_view json) {
    return Figure("puppet", std::make_shared<FigureData>(Json::parse(json), "puppet.json"));
  }
  FigureView* MakeFigure(std::string_view json = kPuppet) {
    auto* view = NewObject("puppet")->Add<FigureView>();
    view->figure = Read(json);
    return view;
  }
  void Note(std::string what) { (heard += heard.empty() ? "" : " ") += what; }
  std::string TakeHeard() { return std::exchange(heard, {}); }

  // Waits either for a time equal to the clip's length or for the clip itself. The clip is passed
  // by value, so the task keeps its own handle across the wait.
  Task NoteAfter(PlayingClip clip, bool itsLength) {
    if (itsLength)
      co_await Seconds(clip.Length());
    else
      co_await clip;
    Note(itsLength ? "waited" : "awaited");
  }

  std::string heard;
};

TEST_F(FigureTest, ClipsTellEventsAndEveryLoopEndUntilTheyAreReplaced) {
  FigureView* view = MakeFigure();
  view->completeEvent.Listen(view, [&](std::string_view clip) { Note("any:" + std::string(clip)); });
  view->Play("step", true).OnComplete([&] { Note("end"); }).OnEvent([&](std::string_view name) {
    Note(std::string(name));
  });
  // Two loops of 0.2 s fit in, with "foot" at 0.1 and 0.3 s. At each loop's end the clip's own
  // callback comes before the view's event, which stays connected when the clip is replaced.
  RunSeconds(0.42f);
  EXPECT_EQ(TakeHeard(), "foot end any:step foot end any:step");

  view->Play("step", false);  // the same clip anew: the old one's callbacks are gone
  RunSeconds(1);
  EXPECT_EQ(TakeHeard(), "any:step");
  EXPECT_EQ(view->ClipOn(0), "step");  // its last pose stands
}

TEST_F(FigureTest, AMissingClipCompletesOnceInTheNextFrame) {
  FigureView* view = MakeFigure();
  // Though asked to loop, a clip that doesn't exist has length 0 and ends once. The callback can
  // still be attached, because the end comes a frame later and not inside Play.
  PlayingClip clip = view->Play("nonsense", true).OnComplete([&] { Note("end"); });
  EXPECT_EQ(clip.Length(), 0);
  EXPECT_EQ(TakeHeard(), "");
  Steps(1);
  EXPECT_EQ(TakeHeard(), "end");
  Steps(5);
  EXPECT_EQ(TakeHeard(), "");
  EXPECT_NE(TakeLog().find("nonsense"), std::string::npos);
}

// A hurt routine that waits as long as the clip lasts must have the last word over "hurt, then idle".
TEST_F(FigureTest, CallbacksComeBeforeTasksThatWaitedForTheSameLength) {
  FigureView* view = MakeFigure();
  // The clip's 0.2 s are 10 frames of 0.02 s and 12 of 1/60 s, but no whole number of 0.03 s:
  // there the end falls into the seventh frame, at 0.21 s.
  for (float frame : {0.02f, 1 / 60.0f, 0.03f}) {
    PlayingClip clip = view->Play("step", false).OnComplete([&] { Note("end"); });
    view->Run(NoteAfter(clip, true));
    view->Run(NoteAfter(clip, false));
    Steps(20, frame);
    EXPECT_EQ(TakeHeard(), "end waited awaited") << "frames of " << frame;
  }
  // The handle is of a clip that is replaced at once. "long" lasts 10 s, so a word within 1 s
  // can't come from its end.
  view->Run(NoteAfter(view->Play("step", false), false));
  view->Play("long", false);
  RunSeconds(1);
  EXPECT_EQ(TakeHeard(), "awaited") << "the wait lasts as long as the clip would have";
  EXPECT_EQ(view->ClipOn(0), "long");
}

TEST_F(FigureTest, AFigureWithoutTheLoopingClipGoesOn) {
  FigureView* view = MakeFigure();
  view->Play("step", true);
  Steps(2);
  // The exchange keeps the full figure while the view shows one that lacks "step", so the loop has
  // to survive frames without its clip.
  Figure full = std::exchange(view->figure, FigureWith({{"wait", 1}}));
  Steps(2);
  view->figure = full;
  int ends = 0;
  view->completeEvent.Listen(view, [&](std::string_view) { ++ends; });
  RunSeconds(1);
  // A second holds about five loops of 0.2 s. Asking for four leaves room for where in the clip
  // the loop is taken up.
  EXPECT_GE(ends, 4) << "it loops again";
}

TEST_F(FigureTest, WhatACallbackPlaysOrDestroysWins) {
  FigureView* view = MakeFigure();
  view->Queue(0, "step", false);
  view->Queue(0, "long", true);
  // Called when "step" ends, just as "long" is due from the queue, so the two compete for track 0.
  view->completeEvent.Listen(view, [&](std::string_view) { view->Play("lean", true); });
  RunSeconds(0.3f);
  EXPECT_EQ(view->ClipOn(0), "lean") << "not what was queued";

  // The clip loops and would end several times within the second. A single "end" shows that
  // nothing more is called once the callback has destroyed the object.
  view->Play(1, "step", true).OnComplete([&] {
    Note("end");
    Destroy(view->object);
  });
  RunSeconds(1);
  EXPECT_EQ(TakeHeard(), "end");
}

TEST_F(FigureTest, TracksCoverEachOtherAndFadeOut) {
  FigureView* view = MakeFigure();
  auto body = [&] { return view->BonePosition("body"); };
  view->Play(0, "lean", false);
  RunSeconds(0.5f);
  EXPECT_NEAR(body().x, 1, 0.01f);
  view->Play(1, "lift", true);
  RunSeconds(1);
  EXPECT_NEAR(body().x, 2, 0.01f);
  EXPECT_NEAR(body().y, 5, 0.01f);
  // Fades track 1 out over one second. After half of it, y is midway between the lift's 5 and the
  // lean's 1: (5 + 1) / 2 = 3.
  view->Empty(1, 1);
  RunSeconds(0.5f);
  EXPECT_NEAR(body().y, 3, 0.05f) << "half way from 5 down to 1";
  view->ClearAll();
  RunSeconds(1);
  EXPECT_NEAR(body().x, 2, 0.01f) << "the pose stands";
}

TEST_F(FigureTest, QueuedClipsFollowTheEndOfALoop) {
  FigureView* view = MakeFigure();
  view->Play("step", true);
  RunSeconds(0.3f);
  // Queued at 0.3 s, in the second loop, which ends at 0.4 s; with the delay the next clip is due
  // at 0.5 s. Were the delay counted from this call, "lean" would already be on at 0.44 s.
  view->Queue(0, "lean", true, 0.1f);
  RunSeconds(0.14f);  // 0.44 s: the loop ended at 0.4 s
  EXPECT_EQ(view->ClipOn(0), "step");
  RunSeconds(0.1f);
  EXPECT_EQ(view->ClipOn(0), "lean");
}

TEST_F(FigureTest, JointsFollowTheObjectAndTheAim) {
  FigureView* view = MakeFigure();
  // The aim is in the figure's own coordinates, the expected places in the world's. In the last
  // case the gun at (0, 1) points up to (0, 5), so the muzzle is at (0, 2); scaled that is (0, 4),
  // and turned by 90 degrees (-4, 0). The upright nose ignores the turn but keeps scale and
  // mirroring: (1, 0) becomes (-2, 0).
  struct Case {
    float rotation;
    Vec2 scale;
    bool flip;
    Vec2 aim, nose, muzzle;
  };
  const Case cases[] = {
      {0, {1, 1}, false, {5, 1}, {1, 0}, {1, 1}},
      {0, {1, 1}, true, {5, 1}, {-1, 0}, {-1, 1}},
      {90, {1, 1}, false, {0, 5}, {1, 0}, {-2, 0}},
      {90, {-2, 2}, false, {0, 5}, {-2, 0}, {-4, 0}},
  };
  for (const Case& c : cases) {
    view->object->SetRotation(c.rotation);
    view->object->SetLocalScale(c.scale);
    view->flipX = c.flip;
    view->Aim(c.aim);
    Steps(1);
    EXPECT_NEAR(Distance(view->BonePosition("nose"), c.nose), 0, 0.001f) << c.rotation << " upright";
    EXPECT_NEAR(Distance(view->BonePosition("muzzle"), c.muzzle), 0, 0.001f) << c.rotation << " aimed";
  }
}

TEST_F(FigureTest, DamageIsNamedWithItsPlaceAndTheRestWorks) {
  // Each damaged text stands beside the place that the log has to name. In the fourth, "b" does
  // exist, but a parent has to come before its child.
  const std::pair<const char*, const char*> cases[] = {
      {R"([])", "puppet.json"},
      {R"({"parts": 7})", "parts"},
      {R"({"pixelsPerUnit": 0})", "pixelsPerUnit"},
      {R"({"parts": {"a": {"parent": "b"}, "b": {}}})", "parts/a/parent"},
      {R"({"parts": {"a": {"position": [1]}}})", "parts/a/position"},
      {R"({"skins": {"red": {"hat": "x"}}})", "skins/red/hat"},
      {R"({"clips": {"c": {"keys": {"hat": {"0": {"x": 1}}}}}})", "clips/c/keys/hat"},
      {R"({"parts": {"a": {}}, "clips": {"c": {"keys": {"a": {"now": {"x": 1}}}}}})", "clips/c/keys/a/now"},
      {R"({"parts": {"a": {}}, "clips": {"c": {"keys": {"a": {"0": {"ease": "Bouncy"}}}}}})", "clips/c/keys/a/0/ease"},
  };
  for (const auto& [json, place] : cases) {
    FigureView* view = MakeFigure(json);
    // Taken before any step, so the damage has to be reported on loading. It also empties the log,
    // so a message from an earlier case can't satisfy a later one.
    std::string log = TakeLog();
    EXPECT_NE(log.find("puppet.json"), std::string::npos) << json;
    EXPECT_NE(log.find(place), std::string::npos) << json << " said " << log;
    // Nothing is expected of the clip; playing it and stepping just have to get through.
    view->Play("c", true);
    app.Step(0.1f);
  }
  FigureView* view = MakeFigure(R"({"parts": {"a": {}, "b": 5}, "clips": {"good": {"length": 1}, "bad": []}})");
  EXPECT_TRUE(view->HasClip("good"));
}

TEST_F(FigureTest, AFigureCanBeSwappedWhileItPlays) {
  FigureView* view = MakeFigure();
  view->Play("lean", false);
  RunSeconds(0.5f);
  // The new figure has a clip and a part of the old names. The running clip has to take up the new
  // data, hence 7 in the next frame.
  view->figure = Read(R"({"parts": {"new": {}, "body": {}}, "clips": {"lean": {"keys": {"body": {"0": {"x": 7}}}}}})");
  app.Step(0.02f);
  EXPECT_NEAR(view->BonePosition("body").x, 7, 0.01f);
  // Neither an empty figure nor a skin set while there is none may stop the frames.
  view->figure = {};
  app.Step(0.02f);
  view->skin = "unknown";
  app.Step(0.02f);
}

// The figures that the game's rules call by name.
TEST_F(FigureTest, TheGamesFiguresHaveTheirClips) {
  const std::pair<const char*, std::vector<const char*>> figures[] = {
      {"ball",
       {"1_idle_ingame", "1_idle_inhome", "2_hurt", "3_laugh", "4_sad", "5_skinbuy", "6_revive", "11_hearteyes"}},
      {"flag", {"idle", "on", "on_loop"}},
      {"door", {"idle", "open", "open2", "close"}},
      {"star", {"idle"}},
      {"coin", {"idle"}},
      {"heart", {"idle"}},
      {"jump-puff", {"animation"}},
      {"death-burst", {"animation"}},
      {"sparkle", {"animation"}},
  };
  for (const auto& [name, clips] : figures) {
    auto* view = NewObject(name)->Add<FigureView>();
    view->figure = Load<FigureData>(name);
    for (const char* clip : clips) EXPECT_TRUE(view->HasClip(clip)) << name << " " << clip;
    // The loop below reads through the figure, so a missing one has to end the test here.
    ASSERT_TRUE(view->figure) << name;
    app.Step(0.02f);
    // Each skin is worn for a frame, so that a complaint about it lands in the log that has to be
    // empty at the end.
    for (const auto& [skin, images] : view->figure->skins) {
      view->skin = skin;
      app.Step(0.02f);
    }
    EXPECT_GT(view->WorldBounds().half.x, 0.1f) << name;
  }
  EXPECT_EQ(TakeLog(), "");
}

// A skin that the shop sells and the figure lacks would be an invisible ball.
TEST_F(FigureTest, EveryBallInTheGameCanBeWorn) {
  Figure ball = Load<FigureData>("ball");
  std::vector<std::string> avatars;
  ReadJson((*LoadConfig("game-config"))["m_playerAvatars"], avatars);
  for (const std::string& avatar : avatars) {
    EXPECT_TRUE(HasAsset<Texture>(avatar)) << avatar;
    // Cuts off the seven characters of "avatar-"; a name shorter than that would make substr
    // throw.
    std::string skin = avatar.substr(std::string("avatar-").size());
    // These two skins need not be in the ball figure.
    bool otherHero = skin == "rb" || skin == "Zero";
    EXPECT_TRUE(otherHero || ball->HasSkin(skin)) << skin;
  }
}

}  // namespace
