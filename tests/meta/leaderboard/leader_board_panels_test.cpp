/*
 * Drives the rename popup, the avatar button, the board's tabs, the day stamp and the debug panel
 * that ends a level, with the panels built from their templates. The fixture logs a client in
 * against a fake server before a test body runs, so the rename popup finds a player named Player7.
 * The server notes the names it is sent, and the tests compare them with what the popup shows and
 * what Store keeps. The wall clock is held, because a name change depends on the calendar day.
 */
#include "meta/leaderboard/leader_board_panels.h"
#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/save/data_key.h"
#include "meta/leaderboard/leader_board_manager.h"
#include "meta/rewards/day_stamp.h"
#include "play/level/level_trial.h"
#include "support/game.h"
#include "support/wall_clock.h"

struct LeaderBoardPanelsTest : GameTest {
  LeaderBoardPanelsTest() {
    RemoteConfig::forcePlayBegin = false;
    // Any request but the login must carry a JSON body with a name, else the parse throws; that is
    // why forcePlayBegin is off, since with it on the login asks for a list, too. The name is
    // noted before the refusal, so sent holds refused names as well.
    SetFakeServer([this](const WebRequest& request) {
      const bool login = request.url.find("/login") != std::string::npos;
      if (!login) sent += Json::parse(request.body)["name"].get<std::string>() + ' ';
      if (!login && refuses) return WebReply{500, "", ""};
      return WebReply{200, R"({"status":1,"code":0,"data":{"user_id":"a","name":"Player7"}})", ""};
    });
    auto* client = NewObject("leaderboard")->Add<LeaderBoardManager>();
    client->BASE_URL = "https://board";
    client->Init();
    Steps(3);
    canvas = NewObject("canvas");
    canvas->Add<Canvas>();
  }
  ~LeaderBoardPanelsTest() override {
    RemoteConfig::forcePlayBegin = true;
    SetFakeServer({});
  }
  PopupInfoUser* OpenRename() {
    auto* popup = Instantiate(Load<Template>("popup-info-user").Shared(), canvas)->Get<PopupInfoUser>();
    Steps(1);
    return popup;
  }
  // The text is read without a step after the click, so it is what the click itself wrote and not
  // a later answer.
  static std::string Submit(PopupInfoUser* popup, const std::string& name) {
    popup->m_inputName->SetText(name);
    popup->m_buttonSubmmit->Click();
    return popup->m_textOutput->text;
  }

  HeldWallClock clock;  // 2023-11-14, 22:13:20
  Object* canvas;
  std::string sent;
  bool refuses = false;
};

TEST_F(LeaderBoardPanelsTest, OnlyGoodNamesAreSent) {
  auto* popup = OpenRename();
  EXPECT_EQ(popup->m_inputName->Text(), "Player7");
  const std::string special = "Name have special characters!!!";
  const std::string tooShort = "Please don't use your real full name!\n(6-15 characters)";
  // A refused name leaves no day stamp and the button on, so one popup can submit all these names
  // in a row.
  refuses = true;
  // Special characters are judged before the length: "a b" is too short as well, but gets the
  // first message. "fives" has 5 characters and "sixsix" 6, the two sides of the lower limit.
  for (auto [name, problem] : std::vector<std::pair<std::string, std::string>>{
           {"under_s", special},
           {"two words", special},
           {"a b", special},
           {"大家好大家好", special},  // the fonts can't write it
           {"مرحبامرحبا", special},    // nor from right to left
           {"fives", tooShort},
           {"", tooShort},
           {"Player7", "Same name, please use new name!\n(6-15 characters)"},
           {"sixsix", ""},
           {"Häschen", ""},
           {"Иванка", ""}})
    EXPECT_EQ(Submit(popup, name), problem) << name;
  Steps(3);
  EXPECT_EQ(sent, "sixsix Häschen Иванка ");
  EXPECT_TRUE(popup->m_buttonSubmmit->interactable) << "the server refused";
  EXPECT_EQ(Store::GetText(DataKey::INFO_USER_TIME), "");
}

TEST_F(LeaderBoardPanelsTest, ANameIsChangedOnceACalendarDay) {
  auto* popup = OpenRename();
  EXPECT_EQ(Submit(popup, "Roller"), "");
  Steps(3);
  EXPECT_EQ(Store::GetText(DataKey::INFO_USER_TIME), "11/14/2023");
  EXPECT_EQ(popup->m_inputName->Text(), "Roller");
  Submit(popup, "Rolling");
  Steps(3);
  EXPECT_EQ(sent, "Roller ") << "the button is off";
  // From 22:13:20 it is 1 h 46 min 40 s to midnight, which is 6400 seconds; one second less is
  // still the same day.
  HeldWallClock::Set(6399);
  EXPECT_FALSE(PopupInfoUser::HasUpdateInfoUser());
  HeldWallClock::Set(6400);
  EXPECT_TRUE(PopupInfoUser::HasUpdateInfoUser()) << "midnight";
}

TEST_F(LeaderBoardPanelsTest, TheAvatarLeadsToTheNameOfWhoIsLoggedIn) {
  RaiseLog popups;
  popups.Watch(MainController::openPopupEvent, "popup");
  Object* home = Instantiate(Load<Template>("home").Shared());
  Steps(1);
  auto* avatar = home->Find("canvas/home-view/main-panel/player/avatar")->Get<Button>();
  popups.Take();
  avatar->Click();
  EXPECT_EQ(popups.Take(), "popup InfoUser 1\n");
  // Init was not called on this manager, so nobody is logged in and the same click opens nothing.
  LeaderBoardManager::api = NewObject("logged-out")->Add<LeaderBoardManager>();
  avatar->Click();
  EXPECT_EQ(popups.Take(), "");
}

TEST_F(LeaderBoardPanelsTest, AStampThatIsNoDateIsForgotten) {
  for (const char* stamp : {"14.11.2023", "11/14/23", "2023/11/14", "13/01/2023", "02/30/2023", "11/14/2023 ", "x/y/z"})
    for (bool answer : {true, false}) {
      // Set anew for each answer, because the call deletes a stamp that is no date. Both answers
      // are tried to show that the given one comes back.
      Store::SetText("day", stamp);
      EXPECT_EQ(StampedToday("day", answer), answer) << stamp;
      EXPECT_FALSE(Store::Has("day")) << stamp;
    }
  for (auto [stamp, today] : {std::pair("11/14/2023", true), {"11/14/2022", false}, {"12/31/2023", false}}) {
    Store::SetText("day", stamp);
    // The opposite answer is passed in, so the right result can only come from the stamp.
    EXPECT_EQ(StampedToday("day", !today), today) << stamp;
  }
}

TEST_F(LeaderBoardPanelsTest, TheHomeBoardShowsOneTabAtATime) {
  auto* popup = Instantiate(Load<Template>("popup-leader-board").Shared(), canvas)->Get<PopupLeaderBoard>();
  Steps(1);
  auto shown = [&] { return std::pair(popup->m_tabLevel->Active(), popup->m_tabCoin->Active()); };
  EXPECT_EQ(shown(), std::pair(true, false));
  popup->m_toggleCoin->Tapped();
  EXPECT_EQ(shown(), std::pair(false, true));
  // Opening the board again goes back to the level tab, though the coin tab was left open.
  popup->object->SetActive(false);
  popup->object->SetActive(true);
  EXPECT_EQ(shown(), std::pair(true, false));
}

using DebugScoreTest = WorldTest;

TEST_F(DebugScoreTest, SevenTapsOpenThePanelThatEndsTheLevel) {
  ASSERT_TRUE(LevelTrial::Start(app, "level-w1-3"));
  RunSeconds(2);  // the curtain has opened
  auto* panel = FindObject("popups")->Find("cheat-leaderboard")->Get<PopupCheatLeaderBoard>();
  // A tap is a press at even i and a release at odd i, so tap(6) feeds 12 touches and tap(1) adds
  // the seventh pair.
  auto tap = [&](int times) {
    for (int i = 0; i < 2 * times; ++i) {
      Input::FeedTouch(0, {0.5f, 0.98f}, i % 2 == 0);
      Steps(2);
    }
    return panel->object->Active();
  };
  EXPECT_FALSE(tap(6));
  ASSERT_TRUE(tap(1));

  int finished = 0;
  GameController::finishEvent.Listen(panel, [&](Vec2, Vec2) { ++finished; });
  const LeaderBoardScore before = *MainModel::leaderboardScore;
  auto fill = [&](const char* coins, const char* monsters, const char* stars) {
    panel->m_inputCoin->SetText(coins);
    panel->m_inputMonster->SetText(monsters);
    panel->m_inputStars->SetText(stars);
    panel->OkOnclick();
  };
  fill("10", "2x", "7");
  EXPECT_EQ(finished, 0);
  // Of the 7 stars 3 are counted. Coins and monsters are added to what the level already had,
  // hence the copy taken before.
  fill("10", "2", "7");
  EXPECT_EQ(finished, 1);
  const LeaderBoardScore after = *MainModel::leaderboardScore;
  EXPECT_EQ(std::tuple(after.coins - before.coins, after.monsters - before.monsters, after.stars - before.stars),
            std::tuple(10, 2, 3));
  EXPECT_FALSE(panel->object->Active());
  RunSeconds(12);
  EXPECT_EQ(MainModel::currentSceneType, SceneType::Home) << "the level was won";
}
