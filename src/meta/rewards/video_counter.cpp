/*
 * Advances a goal of watched videos, pays its reward once and raises the bar. Begin sets the goal,
 * PayReached settles one that is already met, and the callback from Counting adds a video. That
 * callback shares ownership of the goal, so it works without the component.
 */
#include "meta/rewards/video_counter.h"

COMPONENT(VideoCounter, Component) { FIELDS(m_getProcess, m_conditionText, m_audioProcess, m_fillTime); }

namespace {
void PayIfReached(VideoGoal& goal) {
  // The flag is set before the reward runs, so a reward that leads back here isn't paid twice.
  if (goal.watched >= goal.needed && !std::exchange(goal.paid, true)) goal.reward();
}
}  // namespace

void VideoCounter::Begin(VideoGoal goal) {
  goal.needed = std::max(goal.needed, 1);
  // A goal paid earlier shows a full bar, whatever count was saved.
  if (goal.paid) goal.watched = goal.needed;
  m_goal = std::make_shared<VideoGoal>(std::move(goal));
  m_getProcess->fill = Part();
  m_getProcess->object->Parent()->SetActive(m_goal->needed > 1);
  ShowText();
}

bool VideoCounter::PayReached() {
  if (m_goal->paid) return true;
  if (m_goal->watched < m_goal->needed) return false;
  PayIfReached(*m_goal);
  Rise();
  return true;
}

std::function<void()> VideoCounter::Counting() {
  return [goal = m_goal, self = Ref(this)] {
    ++goal->watched;
    if (goal->save) goal->save(goal->watched);
    PayIfReached(*goal);
    if (self) self->Rise();
  };
}

void VideoCounter::Rise() {
  ShowText();
  // The bar of a single video is hidden, so it fills without delay or sound.
  const float seconds = m_goal->needed > 1 ? m_fillTime : 0;
  if (seconds > 0) m_sound = SoundManager::PlaySound(object->id, m_audioProcess);
  KillTweens(m_getProcess);
  FillTo(m_getProcess, Part(), seconds).OnComplete([this] {
    if (Paid()) filledEvent();
  });
}

void VideoCounter::ShowText() {
  const auto [watched, needed] = std::pair(m_goal->watched, m_goal->needed);
  m_conditionText->text = needed > 1 ? fmt::format("{}/{}", std::min(watched, needed), needed) : "";
}

float VideoCounter::Part() const {
  return std::min(static_cast<float>(m_goal->watched) / static_cast<float>(m_goal->needed), 1.0f);
}
