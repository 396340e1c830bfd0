/*
 * Small helpers of a level that act at its start, on a touch or at their own end: a name sign, a
 * delayed hint, a progress report and an object that leaves a template behind. They share no state
 * with each other. The arrows' update methods are registered here, while their bodies are in the
 * header.
 */
#include "objects/flow/scenes/object_signs.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/is_hero.h"
#include "core/running_level.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(ObjectLevel, Component) { FIELDS(m_text); }
COMPONENT(ObjectHint, Component) { FIELDS(m_time, m_anim, m_monster); }
COMPONENT(ObjectTrackingIngame, Component) { FIELDS(m_keyTracking); }
COMPONENT(ObjectDummy, Component) { FIELDS(dummyObject); }
COMPONENT(ObjectNote, Component) {}
COMPONENT(ObjectArrow, Component) {
  FIELDS(m_angle, m_arrow);
  METHODS(UpdateAngle);
}
COMPONENT(ObjectArrowTarget, ObjectArrow) {
  FIELDS(m_target, m_rendererTarget, m_spriteTargets);
  METHODS(UpdateTarget);
}

namespace {
std::string NameOf(const GameInfo& level) {
  switch (level.playMode) {
    case PlayMode::Ramadan:  // modes with a map of their own count from 1
    case PlayMode::RedBlue:
    case PlayMode::StickFight:
      return fmt::format("Level {}", level.level + 1);
    case PlayMode::Bonus:
      return "Bonus";
    default: {
      const LevelConfig* config = ConfigLoader::instance->GetLevel(level.world, level.level, PlayMode::Normal);
      // A level without a config is not an error here: it falls through to the ordinary level
      // name.
      if (config && ConfigLoader::IsBonusLevel(config->levelPath)) return "Bonus";
      return ConfigLoader::GetLevelString(level.world, level.level, "Level ");
    }
  }
}
}  // namespace

void ObjectLevel::Started() {
  const GameInfo& level = *RunningLevel();
  // A daily challenge shows no name, so the whole sign goes before its text is set.
  if (level.playMode == PlayMode::DailyChallenge) return Destroy(object);
  m_text->text = NameOf(level);
}

void ObjectHint::Started() {
  if (m_monster) GameExtension::DressForEvent(m_monster);
  m_anim->SetActive(false);
  // A hint that starts at 3 s with an m_time of 2 may show from 5 s on, wherever the ball is until
  // then.
  m_readyAt = Time::Now() + m_time;
}

void ObjectHint::AreaStayed(Collider* other) {
  // Tested during the stay and not on entry, so a hero who arrived too early still gets the hint
  // once the time is up.
  if (Time::Now() >= m_readyAt && IsHero(other)) m_anim->SetActive(true);
}

void ObjectHint::AreaLeft(Collider* other) {
  if (IsHero(other)) m_anim->SetActive(false);
}

void ObjectTrackingIngame::AreaEntered(Collider*) {
  if (!m_keyTracking.empty()) TrackingManager::IngameAction(m_keyTracking);
  // Goes even when the key is empty; with the object gone, a later touch can't report again.
  Destroy(object);
}

void ObjectDummy::Destroyed() {
  // Leaving the level also destroys objects, and then no remains may appear. They are placed under
  // the parent, because anything below this object would go with it.
  if (dummyObject && !LevelIsLeaving(object)) Instantiate(dummyObject.Shared(), object->Position(), object->Parent());
}
