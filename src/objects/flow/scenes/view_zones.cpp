/*
 * Areas that change the view while a hero is inside, by camera zoom or by fading tiles away, and a
 * weather object that starts the rain. Entering and leaving call opposite requests on the same
 * zone. The weather acts once at its start; its two update methods copy the width and the rate to
 * the particles when they are called.
 */
#include "objects/flow/scenes/view_zones.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ZoomZone, Component) { FIELDS(m_ratio, m_time); }
COMPONENT(ObjectZoomCamera, ZoomZone) {}
COMPONENT(ObjectTileHidden, Component) { FIELDS(m_tile); }
COMPONENT(ObjectWeather, Component) {
  FIELDS(m_weather, m_rainEff, m_radius, m_rate);
  METHODS(UpdateSize, UpdateRate);
}

namespace {
constexpr float kTileFadeTime = 1;
}

void ZoomZone::AreaEntered(Collider* other) {
  if (IsHero(other)) ZoomIn();
}

void ZoomZone::AreaLeft(Collider* other) {
  if (IsHero(other)) ZoomOut();
}

void ZoomZone::ZoomIn() { GameController::ZoomCamera(m_ratio, m_time); }
// Goes to the fixed ratio 1, not to whatever ratio was in force before the entry.
void ZoomZone::ZoomOut() { GameController::ZoomCamera(1, m_time); }

void ObjectTileHidden::AreaEntered(Collider* other) {
  if (IsHero(other)) FadeTiles(0);
}

void ObjectTileHidden::AreaLeft(Collider* other) {
  // With two heroes inside, the first to leave changes nothing; the tiles come back when the
  // second one goes.
  if (IsHero(other) && !HasPlayerInside(other)) FadeTiles(1);
}

bool ObjectTileHidden::HasPlayerInside(const Collider* except) const {
  // The collider that is just leaving is excluded, as it could still be among the overlapping ones
  // and would keep the tiles hidden.
  return std::ranges::any_of(Overlapping(*Get<Collider>()),
                             [&](const Collider* inside) { return inside != except && IsHero(inside); });
}

void ObjectTileHidden::FadeTiles(float alpha) {
  // Ends a fade that is still running, so a quick exit after an entry doesn't leave two tweens
  // pulling at the same alpha.
  m_tweener.Kill();
  m_tweener = FadeTo(m_tile, alpha, kTileFadeTime);
}

void ObjectWeather::Started() {
  // For other kinds of weather nothing is reported and the particles stay untouched.
  if (m_weather != Weather::Rain) return;
  GameController::UpdateWeather(m_weather);
  m_rainEff->object->Parent()->SetActive(true);
  m_rainEff->Play();
}

void ObjectWeather::UpdateSize() {
  if (m_weather == Weather::Rain) m_rainEff->boxSize.x = m_radius;
}

void ObjectWeather::UpdateRate() {
  if (m_weather == Weather::Rain) m_rainEff->rate = m_rate;
}
