#include "home/home_music.h"

COMPONENT(HomeMusic, Component) { FIELDS(m_music); }

void HomeMusic::SchedulePlaySoundBG(float delay) {
  if (!m_soundBGObject) Run(IBegin(delay), Until::Destroyed);
}

Task HomeMusic::IBegin(float delay) {
  co_await Seconds(delay);
  Begin();
}
