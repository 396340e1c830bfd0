// What tells of progress and score during a level.
#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/display/input_controller.h"
#include "play/display/level_progress.h"
#include "play/display/score_board.h"
#include "play/effects/coin_effect.h"
#include "support/game.h"

// Every test here gets a canvas and a score object of its own, since the score hangs on a static
// of MainModel and counts from one test would otherwise run into the next.
struct LevelScoreTest : GameTest {
  LevelScoreTest() {
    canvas->Add<Canvas>();
    MainModel::leaderboardScore = std::make_shared<LeaderBoardScore>();
  }
  Object* Show(const char* name) { return Instantiate(Load<Template>(name).Shared(), canvas); }
  Object* canvas = NewObject("canvas");
};

TEST_F(LevelScoreTest, TheStripLeadsFromTheLastBossOverTheWorldsEndToTheNextBoss) {
  auto& worlds = progress->config.worlds;
  worlds[0].levels[8].levelPath = "w1-boss1";
  worlds[1].levels[0].levelPath = "w2-Bonus";
  worlds[1].levels[2].levelPath = "w2-boss2";
  // With the three worlds of the config, index 4 comes round to 4 - 3 = 1, so the strip shows
  // nodes of w2.
  MainModel::InitGameInfo(0, 1 + 3, PlayMode::Normal);  // the second world, the second time round
  Object* strip = Show("level-progress")->Find("strip");
  GameController::ShowProgressLevel();

  std::string row;
  for (Object* node : strip->Find("nodes")->Children())
    if (node->Active()) row += node->name + (node->Find("icon")->Active() ? "* " : " ");
  // A star marks a node whose icon is active. The boss at index 8 of the first world is left out
  // and the row begins with the level after it, then runs up to and including the next boss.
  EXPECT_EQ(row, "node-w1-10* node-w2-Bonus* node-w2-2 node-w2-boss2 ");

  RunSeconds(2);
  for (int i = 0; i < 100; ++i) {  // held down: only the first frame counts
    InputController::rightAction();
    Steps(1);
  }
  EXPECT_TRUE(strip->Active());
  RunSeconds(1.5f);
  EXPECT_FALSE(strip->Active());
}

TEST_F(LevelScoreTest, TheTimeBonusRestsWhileTheBoardIsHidden) {
  Reach(1, 5);
  MainModel::InitGameInfo(5, 1, PlayMode::Normal);
  Object* board = Show("score-board");
  board->SetActive(true);
  board->Get<ScoreUI>()->Initialized(true);
  // A reference into the shared score, so the later reads see the countdown itself. Replacing
  // leaderboardScore after this line would leave it dangling.
  int& times = MainModel::leaderboardScore->times;
  times = 62;
  board->Get<ScoreUI>()->Initialized(true);
  RunSeconds(3.5f);
  // Three whole seconds of the 3.5 are taken off: 62 - 3 = 59. The 3 s spent hidden take nothing,
  // and the 1.5 s after that take one more.
  EXPECT_EQ(board->Get<ScoreUI>()->m_textTime->text, "00:59");
  board->SetActive(false);
  RunSeconds(3);
  EXPECT_EQ(times, 59);
  board->SetActive(true);
  RunSeconds(1.5f);
  EXPECT_EQ(times, 58);
}

TEST_F(LevelScoreTest, AMonstersCoinsOutliveIt) {
  Object* level = NewObject("level");
  Object* monster = NewObject("monster");
  monster->SetParent(level);
  Ref<Object> burst = Instantiate(Load<Template>("monster-coins").Shared(), monster);
  burst->Get<CoinEffect>()->Init(47, level);
  Destroy(monster);
  // 47 coins score 5 each, 47 * 5 = 235, and they count at once, before the texts have run.
  EXPECT_EQ(MainModel::leaderboardScore->DisplayScore(), 235);
  RunSeconds(0.5f);
  // The burst was made as a child of the monster, so it lives on only because Init is handed the
  // level. Its texts take 3 * 0.2 = 0.6 s: at 0.5 s the reference still holds, at 0.7 s it is
  // empty.
  EXPECT_TRUE(burst);  // three texts, 0.2 s each
  RunSeconds(0.2f);
  EXPECT_FALSE(burst);
}
