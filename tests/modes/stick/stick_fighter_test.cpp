// How the fighter moves, and how its states are shown and told.
#include "modes/stick/stick_fighter.h"

#include "modes/stick/fighter/animation_handler.h"

TEST_F(StickFighterTest, RunsAtOnceTurnsWithATurnAndStops) {
  EXPECT_EQ(State(), "Idle");
  EXPECT_NEAR(Position().y, 0, 0.02f) << "its feet are its place";
  Hold(InputController::rightAction, 0.2f);
  EXPECT_EQ(State(), "Run");
  EXPECT_NEAR(Speed().x, 10, 0.5f);

  // The turn is a state of its own: after 0.06 seconds the fighter still faces right, and it faces
  // left only when it is back in "Run".
  Hold(InputController::leftAction, 0.06f);
  EXPECT_EQ(State(), "Run-Flip");
  EXPECT_EQ(fighter->m_faceDirection(), 1);
  Hold(InputController::leftAction, 0.14f);
  EXPECT_EQ(State(), "Run");
  EXPECT_EQ(fighter->m_faceDirection(), -1);

  Hold(InputController::releaseMove, 0.1f);
  EXPECT_EQ(State(), "Idle");
  EXPECT_NEAR(Speed().x, 0, 0.1f);
}

// The second press comes one step after the first and is refused without using up the jump in the
// air. That one is still there 0.2 seconds later, and after it nothing is left until the landing.
TEST_F(StickFighterTest, HasOneJumpFromTheGroundAndOneInTheAir) {
  EXPECT_TRUE(Jumps());
  EXPECT_FALSE(Jumps()) << "its feet still touch the ground";
  RunSeconds(0.2f);
  EXPECT_EQ(State(), "Jump");
  EXPECT_TRUE(Jumps());
  Steps(2);
  EXPECT_EQ(State(), "Jump-Air");
  EXPECT_FALSE(Jumps());
  RunSeconds(2);
  EXPECT_TRUE(Jumps()) << "the ground gives both back";
}

TEST_F(StickFighterTest, AJumpJustAfterALedgeIsOneFromTheGround) {
  // The first press jumps in both rows, so it proves nothing about the ledge. The second one does:
  // at 0.04 seconds the first still counted as a jump from the ground and one is left for the air,
  // while at 0.08 it was the one for the air.
  for (auto [late, fromGround] : {std::pair{0.04f, true}, {0.08f, false}}) {
    Place({19.5f, 0.01f});
    while (fighter->m_isGround()) Hold(InputController::rightAction, kPhysicsStep);
    // Two steps are taken off: the one in which the loop lost the ground, and the one Jumps takes
    // before it presses.
    RunSeconds(late - 2 * kPhysicsStep);
    EXPECT_TRUE(Jumps());
    RunSeconds(0.2f);
    EXPECT_EQ(Jumps(), fromGround) << late;
    InputController::releaseMove();
  }
}

TEST_F(StickFighterTest, ADashKeepsItsHeightAndNeedsARest) {
  InputController::dashAction();
  EXPECT_FALSE(fighter->m_dashing()) << "not in this level";
  fighter->m_activeDash = true;
  InputController::dashAction();
  RunSeconds(0.2f);
  EXPECT_EQ(State(), "Dash");
  EXPECT_NEAR(Speed().x, 20, 0.5f);
  RunSeconds(0.4f);
  EXPECT_EQ(State(), "Idle");
  // About 0.6 seconds after the dash began its state is over, but its rest isn't, so this one is
  // refused.
  InputController::dashAction();
  EXPECT_FALSE(fighter->m_dashing());

  Place({0, 5});
  float height = Position().y;
  InputController::dashAction();
  EXPECT_TRUE(fighter->m_dashing()) << "in the air it needs no rest";
  // The dash must still be going on here, since the height is only kept while it lasts.
  RunSeconds(0.44f);
  EXPECT_NEAR(Position().y, height, 0.05f);
  RunSeconds(0.1f);
  InputController::dashAction();
  EXPECT_FALSE(fighter->m_dashing()) << "once a flight";

  RunSeconds(2);
  // Both come without a step in between, so the dash is over before the animator could enter its
  // state. After a rest a new dash must be possible, which fails if the one cut short still counts
  // as going on.
  InputController::dashAction();
  InputController::jumpAction();  // ends it before it was seen
  RunSeconds(2.5f);
  InputController::dashAction();
  EXPECT_TRUE(fighter->m_dashing());
}

TEST_F(StickFighterTest, SlidesDownAWallAndJumpsOffIt) {
  Ground({6, 20}, {2, 20}, level);  // its left side is at 5
  // The pass without the wall ability is the measure: the fighter falls past the same wall faster
  // than 1.5 units a second. With it the fall is slower, and the pass leaves the fighter sliding
  // for the checks below.
  for (bool active : {false, true}) {
    fighter->m_activeWall = active;
    Place({4.3f, 12});
    Hold(InputController::rightAction, 0.3f);
    EXPECT_EQ(fighter->m_isWall(), active);
    EXPECT_EQ(Speed().y > -1.5f, active);
  }
  EXPECT_EQ(State(), "Slide");
  // On the wall it faces away from it, to the left, although the key to the right is held.
  EXPECT_EQ(fighter->m_faceDirection(), -1);
  // The slide gets faster with time. Downward speeds are negative, so faster means less than this
  // value.
  float slow = Speed().y;
  Hold(InputController::rightAction, 1);
  EXPECT_LT(Speed().y, slow);

  Hold(InputController::releaseMove, 0.1f);
  EXPECT_TRUE(fighter->m_isWall()) << "it clings without a key";
  InputController::jumpAction();
  Hold(InputController::releaseMove, 0.1f);
  EXPECT_EQ(State(), "Jump");
  // No key is held, so the speed to the left comes from the jump alone, away from the wall.
  EXPECT_NEAR(Speed().x, -10, 1.5f);
}

TEST_F(StickFighterTest, ASpringThrowsItUntilThePlayerSteers) {
  Send(fighter->object, "OnBounce", Vec2{7, 12});
  // Letting go of the keys normally stops the fighter at once, but it must not eat up the throw.
  // The first key pressed then replaces the 7 with the running speed of 10.
  Hold(InputController::releaseMove, 0.3f);
  EXPECT_NEAR(Speed().x, 7, 0.1f);
  Hold(InputController::leftAction, 0.1f);
  EXPECT_NEAR(Speed().x, -10, 0.1f);
}

TEST_F(StickFighterTest, AHurtStopsTimeBesideAPauseOfItsOwn) {
  Hurt();
  Steps(6);
  EXPECT_EQ(Time::Scale(), 0);
  {
    // The hurt's own stop ends within this half second. Time must stay at 0 because of the pause,
    // and run as soon as the pause is gone. A hurt that simply set the scale back to 1 would break
    // the pause.
    TimeHold pause(progress);
    RunSeconds(0.5f);
    EXPECT_EQ(Time::Scale(), 0);
  }
  EXPECT_EQ(Time::Scale(), 1);

  RunSeconds(1);
  Hurt();
  Steps(6);
  EXPECT_EQ(Time::Scale(), 0);
  // The level is destroyed in the middle of the stop, so the stop has to be given up along with
  // the fighter, or time would stand still for good.
  Destroy(level);
  Steps(1);
  EXPECT_EQ(Time::Scale(), 1) << "it goes on without the level";
}

TEST_F(StickFighterTest, TheLevelGoesOnWhenTheDeathHasBeenShownAndTheFighterIsStillThere) {
  int stopped = 0;
  GameController::stopPlayerEvent.Listen(progress, [&](bool) { ++stopped; });
  // The first pass shows that the event waits for the death to be seen: nothing after 0.5 seconds,
  // once after two. In the second the level was quit before, so the same death adds nothing and
  // the count stays at 1.
  for (bool left : {false, true}) {
    if (left) GameController::quitEvent(QuitGameReason::Back, true);
    fighter->m_animator->SetBool("IsDead", true);
    RunSeconds(0.5f);
    EXPECT_EQ(stopped, left ? 1 : 0);
    RunSeconds(1.5f);
    EXPECT_EQ(stopped, 1);
    fighter->m_animator->SetBool("IsDead", false);
    RunSeconds(0.2f);
    EXPECT_EQ(State(), "Idle");
  }
}

TEST_F(StickFighterTest, TakesNothingMoreWhenTheLevelIsLeft) {
  Hold(InputController::rightAction, 0.5f);
  InputController::dashAction();
  Steps(2);
  const Vec2 place = Position();
  GameController::ReplayGame(true);
  RunSeconds(0.6f);
  // At its running speed of 10 it would get six units further in this time, and the dash alone
  // would carry it beyond the limit too.
  EXPECT_LT(Distance(Position(), place), 0.1f);
}

TEST_F(StickFighterTest, AClipInBetweenLeadsFromOneStateToTheNext) {
  auto* handler = fighter->Get<AnimationHandler>();
  // From "fall" to "idle" the handler puts "land" in between, and the clip asked for follows by
  // itself. The blink runs on track 1, beside the clip on track 0.
  Figure()->Play("fall", true);
  handler->PlayNewAnimation("idle", 0, true);
  EXPECT_EQ(Figure()->ClipOn(0), "land");
  RunSeconds(0.3f);
  EXPECT_EQ(Figure()->ClipOn(0), "idle");

  fighter->m_animator->SetBool("IsBlink", true);
  Steps(2);
  EXPECT_EQ(Figure()->ClipOn(1), "blink");
  fighter->m_animator->SetBool("IsBlink", false);
  RunSeconds(0.2f);
  EXPECT_EQ(Figure()->ClipOn(1), "");
}

TEST_F(StickFighterTest, ATriggerThatNoStateTookIsGoneWithTheNextState) {
  // "Idle" has no use for this trigger. If it outlived the change to "Run", it would start a turn
  // there at once.
  fighter->m_animator->SetTrigger("Flip");
  Hold(InputController::rightAction, 0.1f);
  EXPECT_EQ(State(), "Run") << "and not in a turn";
}

TEST_F(StickFighterTest, CastsSkipWhatTheyStartInAsLongAsItIsThere) {
  // This ground isn't put under the level, so it is still there after the level is destroyed. The
  // cast starts inside it: such a hit is left out while the fighter lives and is reported again
  // afterwards.
  Ground({100, 1});
  auto startsInside = [] { return BoxCast({100, 0}, {0.1f, 0.1f}, 0, {1, 0}, 1).has_value(); };
  Steps(1);
  EXPECT_FALSE(startsInside());
  Destroy(level);
  Steps(2);
  EXPECT_TRUE(startsInside());
}
