// The kinds of level challenges. Those with a limit are settled when the goal door ends the run.
#include "core/game_controller.h"
#include "core/main_model.h"
#include "core/running_level.h"
#include "enemies/object_base.h"
#include "enemies/object_trigger_monster.h"
#include "play/challenges/level_challenge_evaluator.h"
#include "play/display/input_controller.h"
#include "play/hero/player_movement.h"

// --- Something to collect ---

class CollectCoinEvaluator : public LevelChallengeEvaluator {
  void Started() override {
    // The worth of the coins is compared, not their raw number, so the condition must be given in
    // the same measure.
    Watch(GameController::updateLevelCoinEvent,
          [this] { CompleteIf(LevelCoinWorth(MainModel::gameInfo->levelCoin) >= condition); });
  }
};

class CollectStarEvaluator : public LevelChallengeEvaluator {
  void Started() override {
    // At least the condition is enough, so points that leap over the exact number count too.
    Watch(GameController::updatePointEvent, [this] { CompleteIf(MainModel::levelResult->point >= condition); });
  }
};

class CollectCrownEvaluator : public LevelChallengeEvaluator {
  void Started() override {
    // The condition plays no part: the first object collected meets the challenge.
    Watch(GameController::collectPuzzleObjectEvent, [this] { CompleteIf(true); });
  }
};

// --- Monsters ---

class KillMonsterEvaluator : public LevelChallengeEvaluator {
 protected:
  void Started() override {
    // The check runs only on a death. With a target of 3 the third one completes, and a target of
    // 0 still needs the first.
    Watch(GameController::monsterDeadEvent, [this] { CompleteIf(++m_killed >= Target()); });
  }
  // Asked at each death and not stored, so a condition that is set after the start still applies.
  virtual int Target() const { return condition; }

 private:
  int m_killed = 0;
};

// Takes its target from the monsters present at the start and leaves the condition unused.
class KillAllMonsterEvaluator : public KillMonsterEvaluator {
  void Started() override {
    // Monsters in the level and those held by waves are added up: 5 found and waves of 3 and 4
    // make 12.
    m_totalMonster = static_cast<int>(FindAll<ObjectBase>().size());
    for (auto* wave : FindAll<ObjectTriggerMonster>())  // hidden monsters aren't found
      m_totalMonster += static_cast<int>(wave->RealMonsters().size());
    // The base starts listening only after the count, so no death is measured against an
    // unfinished total.
    KillMonsterEvaluator::Started();
  }
  int Target() const override { return m_totalMonster; }

  int m_totalMonster = 0;
};

// --- Limits ---

class MoveLeftEvaluator : public LevelChallengeEvaluator {
  void Started() override {
    if (auto* ball = FindFirst<PlayerMovement>()) m_player = ball->Get<Body>();
    // A press to the left isn't enough to fail: the ball must also be moving left when the event
    // comes. Without a ball the run can't fail.
    Watch(InputController::leftAction, [this] { m_failed |= m_player && m_player->Velocity().x < 0; });
    Watch(GameController::endChallengeEvent, [this] { CompleteIf(!m_failed); });
  }

  Ref<Body> m_player;
  bool m_failed = false;
};

class NoHurtEvaluator : public LevelChallengeEvaluator {
  void Started() override {
    // The failure sticks, so healing back to full health before the door doesn't undo it.
    Watch(GameController::updateHealthEvent, [this] { m_failed |= MainModel::gameInfo->health < kFullHealth; });
    Watch(GameController::endChallengeEvent, [this] { CompleteIf(!m_failed); });
  }

  bool m_failed = false;
};

class CompleteTimeEvaluator : public LevelChallengeEvaluator {
  void Started() override {
    m_startTime = WallClock::Utc();  // pauses count too
    // The condition is in seconds and is turned into ticks. With 60, an arrival after exactly 60
    // seconds still counts.
    Watch(GameController::endChallengeEvent,
          [this] { CompleteIf(WallClock::Utc() - m_startTime <= condition * kTicksPerSecond); });
  }

  Ticks m_startTime = 0;
};

class JumpEvaluator : public LevelChallengeEvaluator {
  void UpdateCondition(int value) override {
    LevelChallengeEvaluator::UpdateCondition(value);
    // A new condition starts a new count, so jumps made before it aren't held against the player.
    m_jumpCounter = 0;
  }
  void Started() override {
    Watch(PlayerMovement::jumpEvent, [this] { ++m_jumpCounter; });
    // The count can only grow during the run, so it is judged at the end: with a limit of 5 the
    // fifth jump is fine and the sixth fails.
    Watch(GameController::endChallengeEvent, [this] { CompleteIf(m_jumpCounter <= condition); });
  }

  int m_jumpCounter = 0;
};

COMPONENT(CollectCoinEvaluator, LevelChallengeEvaluator) {}
COMPONENT(CollectStarEvaluator, LevelChallengeEvaluator) {}
COMPONENT(CollectCrownEvaluator, LevelChallengeEvaluator) {}
COMPONENT(KillMonsterEvaluator, LevelChallengeEvaluator) {}
COMPONENT(KillAllMonsterEvaluator, KillMonsterEvaluator) {}
COMPONENT(MoveLeftEvaluator, LevelChallengeEvaluator) {}
COMPONENT(NoHurtEvaluator, LevelChallengeEvaluator) {}
COMPONENT(CompleteTimeEvaluator, LevelChallengeEvaluator) {}
COMPONENT(JumpEvaluator, LevelChallengeEvaluator) {}
