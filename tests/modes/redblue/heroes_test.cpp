/*
 * Checks how Red and Blue are driven, hurt, revived, enlarged and sent home on a long floor. The
 * fixture sets the game's static state first, then makes the heroes and gives Red control. Tests
 * raise input actions or call GameController, let physics run, and read positions, speeds and
 * MainModel. Health and hearts are shared, while control, the big form and checkpoints belong to
 * one hero, so many checks look at both.
 */
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "modes/redblue/object_home_red_blue.h"
#include "modes/redblue/red_blue_hero.h"
#include "play/display/input_controller.h"
#include "support/ads.h"
#include "support/game.h"

// Both heroes of the game on a long floor, Red in control.
class RedBlueHeroesTest : public GameTest {
 protected:
  RedBlueHeroesTest() {
    // The skin in use carries a free life, so that the test of shared deaths can show that a heart
    // is spent all the same.
    progress->uniqueSkinConfig.configs = {{"55", {BoosterType::FreeLive}}};
    MainModel::m_currentSkin = "55";
    MainModel::m_trySkin = "";
    MainModel::levelFreeLive = -1;
    MainModel::totalHeart = 2;
    MainModel::InitGameInfo(3, 0, PlayMode::RedBlue);
    level = NewObject("level");
    Ground({0, 0}, {400, 2}, level);
    red = Put("hero-red", -2);
    blue = Put("hero-blue", 2);
    RunSeconds(2);  // a hit in the first moments counts as a second one
    GameController::ChangePlayer(PlayerType::Red, red->object);
  }

  PlayerViewRedBlue* Put(const char* hero, float x) {
    return Instantiate(Load<Template>(hero).Shared(), Vec3(x, 0.5f, 0), level)->Get<PlayerViewRedBlue>();
  }
  // Raises the action before each physics step, as a held key would. A jump is raised once
  // instead, without this.
  void Hold(Event<>& action, float seconds) {
    for (float time = 0; time < seconds; time += kPhysicsStep) {
      action();
      Steps(1);
    }
  }
  static float X(const HeroView* hero) { return hero->object->Position().x; }
  static Vec2 Speed(const HeroView* hero) { return hero->Get<Body>()->Velocity(); }
  static bool Marked(const PlayerViewRedBlue* hero) { return hero->m_activeArrow->Active(); }

  // What the camera and the heart's flight do after a death with a checkpoint.
  void AnswerRevival() {
    GameController::updateRevivalCameraEvent.Listen(red, [](Vec3) {
      GameController::BuffHeart();
      GameController::DoRevival();
    });
  }
  void EatBigForm(HeroView* who, float seconds) {
    GameController::EatZazErorObjectRedBlue(seconds, "", "", false, who->object);
  }

  Object* level;
  PlayerViewRedBlue *red = nullptr, *blue = nullptr;
};

TEST_F(RedBlueHeroesTest, OnlyTheHeroInControlIsDriven) {
  EXPECT_TRUE(Marked(red) && !Marked(blue));
  Hold(InputController::leftAction, 0.5f);
  EXPECT_LT(X(red), -3);
  EXPECT_NEAR(X(blue), 2, 0.05f);

  GameController::ChangePlayer(PlayerType::Blue, blue->object);
  EXPECT_TRUE(!Marked(red) && Marked(blue));
  // Read right after the switch, before a step has run, so it is the speed Red had under control.
  // It is negative, so slowing down later means a greater value.
  float momentum = Speed(red).x;
  EXPECT_LT(momentum, -4) << "a switch stops nobody";
  Hold(InputController::rightAction, 0.5f);
  EXPECT_GT(X(blue), 3);
  EXPECT_GT(Speed(red).x, momentum) << "it slows down";
  GameController::completeLuckyChestEvent();  // gives back what it had taken, also from the other one
  Steps(1);
  Hold(InputController::rightAction, 0.5f);
  EXPECT_GT(Speed(red).x, -2) << "nobody drives it on";

  // The speed is read with no step in between, before gravity can lower it.
  InputController::jumpAction();
  EXPECT_NEAR(Speed(blue).y, 13.5f, 0.5f) << "as high as the ball";
  EXPECT_LT(Speed(red).y, 1);
}

TEST_F(RedBlueHeroesTest, OneStandsAndJumpsOnTheOther) {
  // The walls keep Red from rolling off Blue. Without them it could end up on the floor and jump
  // from there.
  Ground({1.4f, 6}, {0.7f, 6}, level);  // a pit around Blue
  Ground({2.6f, 6}, {0.7f, 6}, level);
  red->object->SetPosition(Vec2(2, 2));
  RunSeconds(1);
  // An assertion, since a jump proves nothing if Red does not rest on Blue.
  ASSERT_GT(red->object->Position().y, 1.2f);
  InputController::jumpAction();
  EXPECT_GT(Speed(red).y, 10);
}

TEST_F(RedBlueHeroesTest, APortalTakesBothToOnePoint) {
  GameController::teleportEvent({20, 0.5f, 0});
  GameController::maskTeleClosedEvent({20, 0.5f, 0});
  RunSeconds(1);
  for (auto* hero : {red, blue}) EXPECT_NEAR(X(hero), 20, 2);
  // Both are near 20 but at least 0.9 apart, so they come out side by side and not inside one
  // another.
  EXPECT_GT(std::abs(X(red) - X(blue)), 0.9f);
}

TEST_F(RedBlueHeroesTest, LevelObjectsReachThemByMessage) {
  Object* lift = NewObject("lift", level);
  EXPECT_TRUE(Send(blue->object, "SetParent", lift));
  EXPECT_EQ(blue->object->Parent(), lift);
  EXPECT_TRUE(Send(blue->object, "HitZazErorAds"));
  EXPECT_TRUE(blue->hitZazErorAds && !red->hitZazErorAds);
}

TEST_F(RedBlueHeroesTest, TheyShareHitsAndDeathsAndComeBackAtTheirOwnPlaces) {
  // The first two fields are the heroes' own checkpoints, the other two the places expected after
  // revival. Without own points both use the shared one at 20, Red at 21 and Blue at 19. With
  // Blue's own point at 60 it appears at 59.
  struct Row {
    std::optional<Vec2> redPoint, bluePoint;
    Vec2 redPlace, bluePlace;
  };
  AnswerRevival();
  for (const Row& row : {Row{{}, {}, {21, 4}, {19, 4}}, Row{Vec2{20, 4}, Vec2{60, 7}, {21, 4}, {59, 7}}}) {
    GameController::SavePoint({20, 4});
    MainModel::redSavePoint = row.redPoint;
    MainModel::blueSavePoint = row.bluePoint;
    // Starts at 2, so the two turns take it to 1 and then to 0.
    int hearts = MainModel::totalHeart;
    GameController::UpdateHealth(-1);
    RunSeconds(0.7f);
    GameController::UpdateHealth(-1);
    EXPECT_EQ(MainModel::gameInfo->health, kFullHealth - 1) << "two hits in one second are one";
    // Lets the protection from the first hit run out, or the deadly one would be ignored too.
    RunSeconds(1);
    GameController::UpdateHealth(-kFullHealth);
    EXPECT_TRUE(red->isDead() && blue->isDead());
    EXPECT_FALSE(Marked(red) || Marked(blue));

    Vec2 redPlace, bluePlace;
    // The places are taken at the moment of resuming. The points lie well above the floor, so the
    // heroes would have fallen away from them soon after.
    GameController::resumePlayerEvent.Listen(blue, [&] {
      redPlace = red->object->Position();
      bluePlace = blue->object->Position();
    });
    // The limit turns a revival that never comes into failed checks instead of an endless loop.
    for (int i = 0; i < 300 && red->isDead(); ++i) Steps(1);
    EXPECT_LT((redPlace - row.redPlace).Length(), 0.5f);
    EXPECT_LT((bluePlace - row.bluePlace).Length(), 0.5f);
    EXPECT_EQ(MainModel::totalHeart, hearts - 1) << "one heart for both; the skin's free life isn't for this mode";
    EXPECT_TRUE(Marked(red) && !Marked(blue));
    EXPECT_TRUE(red->m_spine->visible && blue->m_spine->visible);
    // The next turn begins with a hit, which must not fall into the time after this revival.
    RunSeconds(2);
  }
}

TEST_F(RedBlueHeroesTest, TheBigFormBelongsToWhoAteIt) {
  // Starts as true, so it turns false only if the end of the form is announced when Red is no
  // longer big.
  bool bigAtTheEnd = true;
  GameController::activeZazErorEvent.Listen(red, [&](bool active, std::string, std::string) {
    if (!active) bigAtTheEnd = red->ZazEror();
  });
  EatBigForm(red, 3);
  RunSeconds(2);
  EXPECT_TRUE(red->ZazEror() && !blue->ZazEror());
  EXPECT_NEAR(red->object->Scale().x, 4, 0.01f);
  EXPECT_NEAR(red->m_activeArrow->Find("icon")->Scale().x, 1, 0.01f);
  // Eaten at 2 of 3 seconds. Had it counted, Red would still be big at 4, where the form must be
  // over.
  EatBigForm(red, 30);  // ignored
  RunSeconds(2);
  EXPECT_FALSE(red->ZazEror() || bigAtTheEnd);

  AnswerRevival();
  GameController::SavePoint({20, 4});
  EatBigForm(red, std::numeric_limits<float>::infinity());
  RunSeconds(3);
  // Set again because the first form's end has already made it false, and the end by death has to
  // be seen on its own.
  bigAtTheEnd = true;
  GameController::UpdateHealth(-kFullHealth);
  for (int i = 0; i < 300 && red->ZazEror(); ++i) Steps(1);
  EXPECT_FALSE(bigAtTheEnd);
  RunSeconds(3);
  // The form was lost with the death and has to return after the revival, once input is on again.
  GameController::ActiveInput(true);
  RunSeconds(5);
  EXPECT_TRUE(red->ZazEror()) << "it lasts for the rest of the level";
}

TEST_F(RedBlueHeroesTest, AVideoMakesTheHeroBigThatWasBig) {
  auto* ads = AskedAds::Make();
  Object* canvas = NewObject("canvas");
  canvas->Add<Canvas>();
  Object* widgets = Make(R"({"template": "power-ups", "name": "power-ups"})", canvas);
  // Blue eats while Red has control, so the extension must remember the eater and not take the
  // driven hero.
  GameController::EatZazErorObjectRedBlue(2, "", "", true, blue->object);
  // Outlasts the 2 seconds, so that the button brings back a form that has already ended.
  RunSeconds(3);
  EXPECT_FALSE(blue->ZazEror());
  widgets->Find("big-form/countdown/extend")->Get<Button>()->Click();
  ads->Pay();
  RunSeconds(1);
  EXPECT_TRUE(blue->ZazEror() && !red->ZazEror());
}

TEST_F(RedBlueHeroesTest, EachGoesIntoItsOwnDoorAndOneLevelIsCompleted) {
  int wins = 0;
  GameController::quitEvent.Listen(progress, [&](QuitGameReason, bool) { ++wins; });
  MainModel::InitGameInfo(0, 0, PlayMode::RedBlue);
  auto* redDoor = Instantiate(Load<Template>("goal-door-red").Shared(), Vec3(12, 0, 0), level);
  auto* blueDoor = Instantiate(Load<Template>("goal-door-blue").Shared(), Vec3(-12, 0, 0), level);
  // Both points lie between the heroes and Red's door at 12. Ending at 12 and -12 shows that each
  // hero heads for its own door and not for a point given here.
  GameController::Finish({5, 0.5f}, {6, 0.5f});
  RunSeconds(0.7f);
  EXPECT_NEAR(X(red), redDoor->Get<ObjectHomeRedBlue>()->finishPoint().x, 0.1f);
  EXPECT_NEAR(X(blue), blueDoor->Get<ObjectHomeRedBlue>()->finishPoint().x, 0.1f);
  RunSeconds(1);
  // Two heroes arrive, yet the level is quit once.
  EXPECT_EQ(wins, 1);
  EXPECT_TRUE(MainModel::levelResult->isComplete);
}
