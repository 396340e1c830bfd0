/*
 * Asks for another background when the hero crosses a line, or enters and leaves an area. Touches
 * are ignored once the level is finished and while the ball is dead. An exit made during that time
 * is therefore remembered through m_inArea and settled at the revival.
 */
#include "objects/flow/scenes/object_change_background.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectChangeBackground, Component) { FIELDS(m_startSeason, m_endSeason, m_fadeTime, m_useArea); }

std::vector<std::string> ObjectChangeBackground::TemplatesAhead() const {
  const auto& config = ConfigLoader::instance->config;
  return {config.GetBackground(m_startSeason), config.GetBackground(m_endSeason)};
}

void ObjectChangeBackground::Created() {
  GameController::finishEvent.Listen(this, [this](Vec2, Vec2) { m_gameFinished = true; });
  GameController::ballHurtEvent.Listen(this, [this](bool isDead) { m_ballDead = isDead; });
  GameController::updateRevivalCameraEvent.Listen(this, &ObjectChangeBackground::OnRevived);
}

// The ball left the area as a dead one, which changed nothing.
void ObjectChangeBackground::OnRevived(Vec3 savePoint) {
  m_ballDead = false;
  // A ball that died inside and revives outside gets the end season here; with a save point
  // inside, the area's season simply stays.
  if (m_inArea && !Get<Collider>()->Contains(savePoint)) Leave();
}

bool ObjectChangeBackground::Reacts(const Collider* other) const {
  return IsHero(other) && !m_gameFinished && !m_ballDead;
}

void ObjectChangeBackground::AreaEntered(Collider* other) {
  if (!Reacts(other)) return;
  // Stays false for a line, so a revival never calls Leave for one.
  m_inArea = m_useArea;
  // A ball at x 12 that touches a line at x 10 is heading left and gets m_startSeason; one coming
  // from x 8 gets m_endSeason.
  bool toStart = m_useArea || other->object->Position().x > object->Position().x;  // a line lies ahead of the ball
  GameController::ChangeBackground(toStart ? m_startSeason : m_endSeason, m_fadeTime);
}

void ObjectChangeBackground::AreaLeft(Collider* other) {
  if (m_useArea && Reacts(other)) Leave();
}

void ObjectChangeBackground::Leave() {
  m_inArea = false;
  GameController::ChangeBackground(m_endSeason, m_fadeTime);
}
