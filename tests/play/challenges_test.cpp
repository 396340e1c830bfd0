/*
 * Feeds game events to the evaluator of each kind of challenge and checks when it reports success,
 * then follows the banner and the goal door. The fixture prepares the game model first, because
 * the tests write into it, and collects the raised events in one text log. Reading the log with
 * Take also empties it, so each check sees what happened since the previous one.
 */
#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/challenges/challenge_display.h"
#include "play/challenges/level_challenge_evaluator.h"
#include "play/hero/player_movement.h"
#include "support/game.h"

struct ChallengesTest : GameTest {
  ChallengesTest() {
    MainModel::InitGameInfo(0, 0, PlayMode::Normal);
    raised.Watch(GameController::completeChallengeEvent, "met");
    raised.Watch(GameController::updateChallengeDescriptionEvent, "told");
  }

  // Runs two steps so that the new evaluator can start, then throws away what it logged on the
  // way, so a test begins with an empty log.
  LevelChallengeEvaluator* Set(const char* name, int condition) {
    auto* evaluator = Instantiate(Load<Template>(name).Shared())->Get<LevelChallengeEvaluator>();
    evaluator->UpdateCondition(condition);
    Steps(2);
    raised.Take();
    return evaluator;
  }

  RaiseLog raised;
};

TEST_F(ChallengesTest, EachKindIsMetOnceAtItsLimit) {
  auto coins = [](int count) {
    return [count] {
      // The event carries no count, so the model has to be changed before it is raised.
      MainModel::gameInfo->levelCoin = count;
      GameController::updateLevelCoinEvent();
    };
  };
  auto stars = [](int count) {
    return [count] {
      MainModel::levelResult->point = count;
      GameController::updatePointEvent(0, std::nullopt, 1);
    };
  };
  auto hurt = [](int health) {
    return [health] {
      MainModel::gameInfo->health = health;
      GameController::updateHealthEvent(health);
    };
  };
  auto kill = [] { GameController::MonsterDead(nullptr); };
  auto end = [] { GameController::EndChallenge(); };
  auto jump = [] { PlayerMovement::jumpEvent(); };
  auto both = [](auto first, auto second) {
    return [=] {
      first();
      second();
    };
  };
  MainModel::hasBonusLevelCoin = true;
  struct Row {
    const char* name;
    int condition;
    std::function<void()> tooLittle, enough;  // in one run of the level
  };
  // For coins the condition is not the count itself: 19 is met by the third coin and not by the
  // second. With a condition of 2 for monsters, the first kill is too little and the second is
  // enough.
  const Row rows[] = {
      {"challenge-collect-coin", 19, coins(2), coins(3)},
      {"challenge-collect-star", 3, stars(2), stars(3)},
      {"challenge-solve-puzzle", 0, end, [] { GameController::CollectPuzzleObject(); }},
      {"challenge-kill-monster", 2, kill, kill},
      {"challenge-kill-all-monster", 0, end, kill},
      {"challenge-complete-in-time", 60, jump, end},
      {"challenge-max-jump-time", 1, jump, end},
      {"challenge-no-hurt", 0, hurt(3), end},
      {"challenge-no-move-left", 0, jump, end},
  };
  for (auto& row : rows) {
    auto* evaluator = Set(row.name, row.condition);
    row.tooLittle();
    EXPECT_EQ(raised.Take(), "") << row.name;
    row.enough();
    // The repetition must add nothing, as a challenge is reported met a single time.
    row.enough();
    EXPECT_EQ(raised.Take(), "met\n") << row.name;
    // Otherwise this evaluator would still hear the events of the next row and could log its own
    // success there.
    Destroy(evaluator->object);
  }

  // Here the first action spoils the challenge and the second would otherwise meet it. Two jumps
  // exceed the limit of 1, health that drops to 2 and returns to 3 still counts as hurt, and a
  // time of -1 is over from the start.
  const Row missed[] = {
      {"challenge-max-jump-time", 1, both(jump, jump), end},
      {"challenge-no-hurt", 0, both(hurt(2), hurt(3)), end},
      {"challenge-complete-in-time", -1, jump, end},
  };
  for (auto& row : missed) {
    auto* evaluator = Set(row.name, row.condition);
    row.tooLittle();
    row.enough();
    EXPECT_EQ(raised.Take(), "") << row.name;
    Destroy(evaluator->object);
  }
}

TEST_F(ChallengesTest, AChallengeMetDuringItsAnnouncementIsCelebratedAndLeaves) {
  Object* canvas = NewObject("canvas");
  canvas->Add<Canvas>();
  auto* display = Instantiate(Load<Template>("challenge-display").Shared(), canvas)->Get<ChallengeDisplay>();
  Steps(2);
  GameController::UpdateChallengeDescription("Jump at most 3 times");
  GameController::DisplayChallenge();
  RunSeconds(1);
  EXPECT_FLOAT_EQ(display->m_descriptionRect->Anchored().x, -275);
  // Comes while the banner is in, at x = -275. The banner must show the tick there before it
  // leaves for -850, so neither message may cut the other short.
  GameController::CompleteChallenge();
  RunSeconds(2.5f);  // the crown has flown, and the banner is in again
  EXPECT_FLOAT_EQ(display->m_descriptionRect->Anchored().x, -275);
  EXPECT_TRUE(display->m_tick->Active());
  RunSeconds(3);
  EXPECT_FLOAT_EQ(display->m_descriptionRect->Anchored().x, -850);
  EXPECT_FALSE(display->m_effectCompleteObject->Active());
  EXPECT_EQ(display->m_completeIcon->image, display->m_completeIconSprites[1]);
}

TEST_F(ChallengesTest, TheDoorSettlesTheChallengeBeforeTheLevelEnds) {
  raised.Watch(GameController::endChallengeEvent, "settled");
  raised.Watch(GameController::finishEvent, "finished");
  Instantiate(Load<Template>("goal-door").Shared());
  Make(R"({"tag": "Player", "layer": "player", "position": [0, 0.7], "components": [
    {"class": "Body", "gravityScale": 0}, {"class": "CircleCollider"}]})");
  Steps(5);
  // The first 16 characters are "settled", a line break and "finished", 7 + 1 + 8; what the door
  // raises afterwards does not matter here.
  EXPECT_EQ(raised.Take().substr(0, 16), "settled\nfinished");
}
