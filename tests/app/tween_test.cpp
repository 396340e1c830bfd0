/*
 * Runs tweens on one object, mostly in steps of 0.02 s, and compares its position with values
 * worked out by hand. Callbacks append words to a log, which shows their order and that none comes
 * twice or too late. Nearly all moves are linear, so the expected place follows from the share of
 * time passed. Later tests cover kept tweens, which can be played back, paths, and sequences that
 * join several tweens into one.
 */
#include "support/world.h"

class TweenTest : public WorldTest {
 protected:
  float X() const { return object->Position().x; }
  Tween Across(float x, float seconds) { return MoveXTo(object, x, seconds).Ease(Ease::Linear); }
  // The returned function uses the fixture's log, so it must not be called once the test is over.
  std::function<void()> Log(const char* word) {
    return [this, word] { (log += word) += ' '; };
  }

  Object* object = NewObject("target");
  std::string log;
};

TEST_F(TweenTest, StartsAfterItsDelayFromWhereTheTargetThenIs) {
  Across(10, 0.1f).Delay(0.1f).OnStart(Log("start"));
  Steps(4);
  object->SetPosition({5, 3});
  EXPECT_EQ(log, "");
  // Now at 0.16 s: 0.06 s into a run of 0.1 s that began at 5 and not at 0, hence 5 + 5 * 0.6 = 8.
  Steps(4);
  EXPECT_EQ(log, "start ");
  EXPECT_NEAR(X(), 8, 0.001f);
  EXPECT_EQ(object->Position().y, 3);
}

TEST_F(TweenTest, EndsInTimeAndExactly) {
  for (float frame : {0.02f, 1 / 60.0f, 0.1f}) {
    object->SetPosition({0.1f, 0});
    log.clear();
    auto tween = Across(0.7f, 0.5f).OnStep(Log("s")).OnComplete([this] { log += X() == 0.7f ? "exact " : "off "; });
    // 25, 30 or 5 frames. Added frame times may miss 0.5 slightly, yet the tween has to end in the
    // last of them, neither sooner nor later.
    int frames = int(std::lround(0.5f / frame));
    Steps(frames - 1, frame);
    EXPECT_TRUE(tween.Running());
    Steps(1, frame);
    EXPECT_FALSE(tween.Running());
    EXPECT_TRUE(log.ends_with("s exact ")) << log;
  }
}

TEST_F(TweenTest, WithoutDurationItCompletesInTheNextPassNotInTheCall) {
  Across(4, 0).OnComplete(Log("done"));
  EXPECT_EQ(X(), 0);
  EXPECT_EQ(log, "");
  Steps(2);
  EXPECT_EQ(X(), 4);
  EXPECT_EQ(log, "done ");
}

TEST_F(TweenTest, TheLaterOfTwoWinsAndLeavesTheOtherRunning) {
  Across(10, 1);
  // Writes after the first, so it wins while it runs. When it ends at 0.1 s, the first one shows
  // again and reaches 10.
  Across(-10, 0.1f);
  Steps(3);
  EXPECT_LT(X(), 0);
  RunSeconds(1);
  EXPECT_EQ(X(), 10);
}

TEST_F(TweenTest, LoopsGoOnAsTheirKindSays) {
  // A frame is a quarter of the run. Incremental starts each run where the last one ended: 0 to 4,
  // 4 to 8, 8 to 12. Yoyo's third run goes forward again and so ends at 4.
  struct {
    Loop loop;
    float quarter[9];  // x after each quarter of a run of 0.08 s from 0 to 4
    float end;
  } cases[] = {{Loop::Restart, {1, 2, 3, 4, 1, 2, 3, 4, 1}, 4},
               {Loop::Yoyo, {1, 2, 3, 4, 3, 2, 1, 0, 1}, 4},
               {Loop::Incremental, {1, 2, 3, 4, 5, 6, 7, 8, 9}, 12}};
  for (auto& c : cases) {
    object->SetPosition({0, 0});
    Across(4, 0.08f).Loops(3, c.loop);
    for (float x : c.quarter) {
      Steps(1);
      EXPECT_NEAR(X(), x, 0.001f) << int(c.loop);
    }
    Steps(10);
    EXPECT_EQ(X(), c.end) << int(c.loop);
  }
}

TEST_F(TweenTest, AHiddenTargetMovesOnAndADestroyedOneEndsItSilently) {
  auto tween = Across(1, 0.1f).OnComplete(Log("done"));
  object->SetActive(false);
  RunSeconds(0.1f);
  EXPECT_EQ(log, "done ");

  tween = Across(2, 0.1f).OnComplete(Log("never"));
  Destroy(object);
  EXPECT_FALSE(tween.Running());
  RunSeconds(0.2f);
  EXPECT_EQ(log, "done ");
}

TEST_F(TweenTest, CallbacksMayStartKillAndDestroy) {
  Across(1, 0.02f)
      .OnStart([this] {
        // Kills the tween whose start this is, and the one to 9 as well. The one begun next is not
        // affected, and its end destroys the object.
        KillTweens(object);
        Across(5, 0.02f).OnComplete([this] {
          Log("second")();
          Destroy(object);
        });
      })
      .OnComplete(Log("never"));
  Across(9, 0.02f).OnComplete(Log("never"));
  Steps(3);
  EXPECT_EQ(log, "second ");
}

// A press that falls and rises again, as maces do.
TEST_F(TweenTest, AKeptTweenPlaysBothWaysFromWhereItStands) {
  // Being kept, it stays usable after its end. OnComplete tells of reaching 10, OnRewound of being
  // back at 0.
  auto tween = Across(10, 0.2f).Kept().OnComplete(Log("down")).OnRewound(Log("up"));
  RunSeconds(0.4f);
  EXPECT_EQ(log, "down ");
  tween.PlayForwards();
  RunSeconds(0.1f);
  EXPECT_EQ(log, "down ") << "already there";

  tween.PlayBackwards();
  RunSeconds(0.1f);
  EXPECT_NEAR(X(), 5, 0.001f);
  // From 5 it goes forward for 0.04 of 0.2 s, which adds 2; the next flip takes it down to 0.
  tween.Flip();
  RunSeconds(0.04f);
  EXPECT_NEAR(X(), 7, 0.001f);
  tween.Flip();
  RunSeconds(0.4f);
  EXPECT_EQ(X(), 0);
  EXPECT_EQ(log, "down up ");
  tween.PlayForwards();
  RunSeconds(0.2f);
  EXPECT_EQ(log, "down up down ");

  KillTweens(object);
  // After the kill the handle moves nothing, so x stays at 10.
  tween.PlayBackwards();
  RunSeconds(0.2f);
  EXPECT_EQ(X(), 10);
}

TEST_F(TweenTest, HeldTimeStopsAllButRealTimeTweens) {
  Object* notice = NewObject("notice");
  Across(10, 0.1f).OnStep(Log("step"));
  MoveXTo(notice, 10, 0.1f).RealTime();
  TimeHold hold = TimeHold::Now();
  RunSeconds(0.2f);
  EXPECT_EQ(log, "");
  EXPECT_EQ(notice->Position().x, 10);
}

TEST_F(TweenTest, TurnsTheShorterWayUnlessToldOtherwise) {
  // 350 to 10 crosses zero, so its half is 0. The full turn from 90 to -360 covers 450 degrees: 90
  // - 225 = -135, the same angle as 225.
  struct {
    float from, to;
    Turn turn;
    float half;
  } cases[] = {{350, 10, Turn::ShorterWay, 0},
               {10, 350, Turn::ShorterWay, 0},
               {0, 360, Turn::Full, 180},
               {90, -360, Turn::Full, 225}};
  for (auto& c : cases) {
    object->SetRotation(c.from);
    RotateTo(object, c.to, 0.2f, c.turn).Ease(Ease::Linear);
    RunSeconds(0.1f);
    EXPECT_NEAR(DeltaAngle(object->Rotation(), c.half), 0, 0.01f) << c.from << " to " << c.to;
    // Finishes this turn, so it can't interfere with the next case.
    RunSeconds(0.1f);
  }
}

TEST_F(TweenTest, TheSettersParameterSaysWhatIsTweened) {
  float share = -1;
  int count = -1;
  TweenValue(object, 0, 1, 0.2f, [&](float v) { share = v; }).Ease(Ease::Linear);
  TweenValue(object, 0, 10, 0.2f, [&](int v) { count = v; }).Ease(Ease::Linear);
  RunSeconds(0.1f);
  EXPECT_NEAR(share, 0.5f, 0.001f);
  EXPECT_EQ(count, 5);
}

TEST_F(TweenTest, AShakeComesBackToItsPlace) {
  object->SetPosition({3, 4});
  ShakePosition(object, 0.2f, {.strength = {0.5f, 0}});
  float furthest = 0;
  // Nine steps are 0.18 s, all within the shake; the tenth ends it and has to restore the place
  // exactly.
  for (int i = 0; i < 9; ++i) {
    Steps(1);
    furthest = std::max(furthest, std::abs(X() - 3));
    EXPECT_EQ(object->Position().y, 4);
  }
  EXPECT_GT(furthest, 0);
  EXPECT_LE(furthest, 0.5f);
  Steps(1);
  EXPECT_EQ(X(), 3);
}

TEST_F(TweenTest, APathRunsAtOneSpeedFromWhereTheTargetStands) {
  Vec3 corners[] = {{3, 0, 0}, {3, 1, 0}};
  // The way is 3 + 1 = 4 long, so half the time leads to x = 2. With equal time for each corner it
  // would already be at 3.
  FollowPath(object, corners, 0.4f).Ease(Ease::Linear);
  RunSeconds(0.2f);
  EXPECT_NEAR(X(), 2, 0.001f);
  RunSeconds(0.2f);
  EXPECT_EQ(object->Position(), corners[1]);
}

TEST_F(TweenTest, ASequenceRunsItsPartsInOrderAndAgainInEachLoop) {
  Sequence sequence(object);
  sequence.AppendWait(0.04f).Append(Across(4, 0.08f)).AppendCall(Log("there")).Append(Across(0, 0.04f));
  // Joins the part appended last, so it starts at 0.12 s. Ending at 0.14 s, it doesn't add to the
  // length: 0.04 + 0.08 + 0.04 = 0.16.
  sequence.Join(TweenValue(object, 0, 1, 0.02f, [this](float v) {
    if (v == 1) Log("joined")();
  }));
  sequence.Loops(2).OnComplete(Log("done"));
  EXPECT_FLOAT_EQ(sequence.Length(), 0.16f);
  Steps(2);
  EXPECT_EQ(X(), 0);
  Steps(4);
  EXPECT_NEAR(X(), 4, 0.001f);
  // 0.2 s in all: the second loop has just finished its wait, and the first part starts again from
  // 0.
  Steps(4);
  EXPECT_NEAR(X(), 0, 0.001f);
  Steps(10);
  EXPECT_EQ(log, "there joined there joined done ");
}

// Platforms of some levels stand where a far time, rounded to single precision, puts them.
TEST_F(TweenTest, SeekingAnEndlessSequenceFarAheadRoundsAsSinglePrecisionDoes) {
  Sequence sequence(object);
  sequence.Append(Across(4, 1)).Append(Across(10, 1));
  sequence.Loops(kEndless, Loop::Yoyo).Kept().OnStep(Log("silent")).Pause();
  // An odd number of whole runs, so the yoyo stands at its far end, 10, and turns back next.
  // Seeking calls no OnStep.
  sequence.Seek(1000001 * sequence.Length());
  EXPECT_NEAR(X(), 10, 0.001f);
  EXPECT_EQ(log, "");
  Steps(5);
  EXPECT_NEAR(X(), 10, 0.001f);
  sequence.Resume();
  // One second leads back from 10 to 4, and the remaining half from 4 to 2.
  RunSeconds(1.5f);  // on its way back
  EXPECT_NEAR(X(), 2, 0.01f);
}
