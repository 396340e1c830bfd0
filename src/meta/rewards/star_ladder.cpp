/*
 * Fills a bar towards the next skin while copies of a star fly to it. Init fixes the start and end
 * counts, ICollect launches one star per interval, and each landing moves the bar by one through
 * Arrived. Init has to run first, as the later steps work with the counts it sets.
 */
#include "meta/rewards/star_ladder.h"

#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"

COMPONENT(StarLadder, Component) {
  FIELDS(m_starPathDuration, m_starPathDelay, m_unlockSkinPunchScaleStrength, m_unlockSkinProgressUpdateDuration,
         m_skinAvatar, m_skinUnlockProgressFill, m_skinUnlockProgressLabel, m_skinUnlockEffect, m_dummyStar,
         m_starIcon);
}

void StarLadder::Init(int wonStars) {
  const auto& progress = MainModel::skinUnlockData;
  const auto* skin = ConfigLoader::instance->unlockSkinConfig.GetUnlockData(progress.currentSkinUnlockId);
  object->SetActive(skin && RemoteConfig::popupCompleteLevelConfig.showNewSkin);
  if (!object->Active()) return;
  m_wonStars = wonStars;
  m_maxCount = skin->m_starUnlockCount;
  // The collected count already includes the stars just won. With 12 collected, 3 won and 10
  // needed, the bar runs from 9 to 10.
  m_startCount = progress.currentStarCollectedCount - wonStars;
  m_endCount = std::min(progress.currentStarCollectedCount, m_maxCount);
  m_skinAvatar->image = Load<Texture>(skin->m_avatar);
  ShowCount(static_cast<float>(m_startCount));
}

void StarLadder::ShowCount(float stars) {
  m_skinUnlockProgressFill->fill = stars / static_cast<float>(m_maxCount);
  m_skinUnlockProgressLabel->text = fmt::format("{}/{}", RoundHalfEven(stars), m_maxCount);
}

Task StarLadder::ICollect(Ref<Object> from) {
  co_await RealSeconds(0.3f);
  for (int step = 0; step < m_wonStars; ++step) {
    Launch(from, step);
    co_await RealSeconds(m_starPathDelay);
  }
  m_skinUnlockEffect->SetActive(m_endCount >= m_maxCount);
}

void StarLadder::Launch(const Object* from, int step) {
  Object* star = Copy(m_dummyStar, m_dummyStar->Parent());
  star->SetActive(true);
  const Vec3 start = star->Parent()->ToLocal(from->Position());
  const Vec3 end = star->Parent()->ToLocal(m_starIcon->Position());
  // Both inner control points lie on this corner, so a star leaves sideways and arrives
  // vertically.
  const Vec3 corner(end.x, start.y, 0);
  auto fly = [=](float t) { star->SetLocalPosition(CubicBezier(start, corner, corner, end, t)); };
  // Puts the copy at its start before the tween's first step, so that it doesn't show at the
  // template's place.
  fly(0);
  TweenValue(star, 0, 1, m_starPathDuration, fly).RealTime().OnComplete([self = Ref(this), star, step] {
    if (self) self->Arrived(step);
    Destroy(star);
  });
}

void StarLadder::Arrived(int step) {
  // Both ends are capped. From 9 with an end of 10, star 0 moves the bar from 9 to 10; star 1 gets
  // 10 and 10 and changes nothing.
  const int before = std::min(m_startCount + step, m_endCount), after = std::min(before + 1, m_endCount);
  if (before == after) return;
  KillTweens(object);
  // A punch cut short leaves an odd scale, which the next one would build on.
  object->SetLocalScale(1);
  const float punch = m_unlockSkinPunchScaleStrength;
  PunchScale(object, {punch, punch}, m_unlockSkinProgressUpdateDuration);
  KillTweens(this);
  TweenValue(this, static_cast<float>(before), static_cast<float>(after), m_unlockSkinProgressUpdateDuration,
             [this](float stars) { ShowCount(stars); });
}
