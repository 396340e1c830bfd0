#pragma once
#include "core/running_level.h"
#include "core/sound_manager.h"

// What a level's score is made of, counted up before the player's eyes.
class UIBoardScore : public Component {
 public:
  std::vector<Ref<ImageView>> m_stars;  // grey until won
  Ref<TextView> m_textPointCoin, m_textPointMonster, m_textPointStars, m_textTime, m_textPointTime, m_textTotalScore;
  std::vector<Ref<Object>> m_effectStars;
  Sound m_audioScoreCount;
  std::vector<Sound> m_audioStars;

  void Initialized(const LeaderBoardScore& score);

 private:
  Task ICount(LeaderBoardScore score);
  Task IShowStars(int stars);
  void CountTo(TextView* text, int points);

  HeldSound m_sound;
};
