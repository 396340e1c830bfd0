/*
 * Checks which track is heard as the home music gives way to a mode's own track and returns. The
 * fixture builds the sound manager, gives RedBlue a track and then creates HomeMusic. Tests start
 * the music, switch map views and read the shared source.
 */
#include "home/home_music.h"

#include "core/main_controller.h"
#include "support/game.h"

struct HomeMusicTest : GameTest {
  HomeMusicTest() {
    Make(R"({"components": [{"class": "SoundManager", "m_audioPrefab": "sound-source"}]})");
    progress->config.m_musicsByMode = {{PlayMode::RedBlue, "", "music-boss", ""}};
    music = Make(R"({"components": [{"class": "HomeMusic", "m_music": "music-home"}]})")->Get<HomeMusic>();
    Steps(2);
  }

  static std::string Heard() {
    // Without a source the text is empty. The volume has one decimal, so an unfinished fade reads
    // as "0." and a digit.
    auto* source = SoundManager::GetSource();
    return source ? fmt::format("{} {:.1f}", source->clip.Address(), source->volume) : "";
  }

  HomeMusic* music;
};

TEST_F(HomeMusicTest, AModesOwnMusicFadesInAndOutAgain) {
  music->Begin();
  MainController::ActivateEventModeView(PlayMode::StickFight, true);  // has none
  RunSeconds(0.3f);
  EXPECT_EQ(Heard(), "music-home 1.0");
  MainController::ActivateEventModeView(PlayMode::RedBlue, true);
  RunSeconds(0.55f);
  EXPECT_TRUE(Heard().starts_with("music-boss 0.")) << Heard();
  RunSeconds(0.6f);
  EXPECT_EQ(Heard(), "music-boss 1.0");
  MainController::ActivateEventModeView(PlayMode::RedBlue, false);
  RunSeconds(1.2f);
  EXPECT_EQ(Heard(), "music-home 1.0");
}

TEST_F(HomeMusicTest, AMapClosedAtOnceLeavesTheMusicPlaying) {
  music->Begin();
  MainController::ActivateEventModeView(PlayMode::RedBlue, true);
  RunSeconds(0.2f);
  // The map closes while the home track is still fading out.
  MainController::ActivateEventModeView(PlayMode::RedBlue, false);
  RunSeconds(1.5f);
  EXPECT_EQ(Heard(), "music-home 1.0");
}

TEST_F(HomeMusicTest, AMapsMusicIsNotReplacedByTheDelayedOne) {
  music->SchedulePlaySoundBG(4);
  RunSeconds(3);
  EXPECT_EQ(Heard(), "");
  MainController::ActivateEventModeView(PlayMode::RedBlue, true);
  // Three and two seconds pass the scheduled four while the map is open.
  RunSeconds(2);
  EXPECT_EQ(Heard(), "music-boss 1.0");
}

TEST_F(HomeMusicTest, ALevelStartedDuringTheFadeHasItsFullVolume) {
  music->Begin();
  MainController::ActivateEventModeView(PlayMode::RedBlue, true);
  RunSeconds(0.3f);
  // Destroying the music in mid-fade must not leave the shared source quiet.
  Destroy(music->object);
  Steps(2);
  SoundManager::PlaySound(0, Load<SoundData>("music-level"), true, true);
  EXPECT_EQ(Heard(), "music-level 1.0");
}
