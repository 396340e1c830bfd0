/*
 * Counts the parts of a score up from 0 together with their total, while the time runs down to 0,
 * and then lights the won stars one by one. Initialized sets the start values and starts ICount.
 * The waits in there set the order: counting begins after 1 second and ends at 4, and the stars
 * begin at 5.
 */
#include "meta/leaderboard/ui_board_score.h"

#include "core/game_utils.h"

COMPONENT(UIBoardScore, Component) {
  FIELDS(m_stars, m_textPointCoin, m_textPointMonster, m_textPointStars, m_textTime, m_textPointTime, m_textTotalScore,
         m_effectStars, m_audioScoreCount, m_audioStars);
}

namespace {
constexpr float kCountTime = 3;
}

void UIBoardScore::Initialized(const LeaderBoardScore& score) {
  for (auto* text : {&m_textPointCoin, &m_textPointMonster, &m_textPointStars, &m_textPointTime, &m_textTotalScore})
    (*text)->text = "0";
  m_textTime->text = TimeExtension::FormatTime(FormatTimeType::MinSec, score.times);
  Run(ICount(score), Until::Destroyed);
}

// Taken by value, since the task goes on when the caller's score may be gone.
Task UIBoardScore::ICount(LeaderBoardScore score) {
  co_await Seconds(1);
  m_sound = SoundManager::PlaySound(object->id, m_audioScoreCount, true);
  CountTo(m_textPointCoin, score.coins * 5);
  CountTo(m_textPointMonster, score.monsters * 5);
  CountTo(m_textPointStars, score.stars * 500);
  CountTo(m_textPointTime, score.times);
  CountTo(m_textTotalScore, score.TotalScore());
  TweenValue(this, score.times, 0, kCountTime,
             [this](int left) { m_textTime->text = TimeExtension::FormatTime(FormatTimeType::MinSec, left); });
  co_await Seconds(kCountTime);
  m_sound.Release();
  co_await Seconds(1);
  co_await IShowStars(score.stars);
}

void UIBoardScore::CountTo(TextView* text, int points) {
  TweenValue(text, 0, points, kCountTime, [text](int shown) { text->text = std::to_string(shown); });
}

Task UIBoardScore::IShowStars(int stars) {
  // The effects and sounds are read at the star's index, so both lists need an entry for each star
  // that is lit.
  for (std::size_t i = 0; i < m_stars.size() && static_cast<int>(i) < stars; ++i) {
    Object* star = m_stars[i]->object;
    m_stars[i]->grey = false;
    star->SetLocalScale(3);
    ScaleTo(star, 1, 0.35f).OnComplete([effect = m_effectStars[i]] { effect->SetActive(true); });
    SoundManager::PlaySound(object->id, m_audioStars[i]);
    co_await Seconds(0.6f);
  }
}
