/*
 * Lays out a body of water and takes health from a hero in it, breath by breath. On() decides
 * whether a thing is ignored, splashes or drowns. A drowning hero is held in m_player while one
 * task takes the hearts and another moves the bubble and adds weight. LetGo ends both tasks;
 * Surface also gives the input back.
 */
#include "objects/hazards/object_water.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/running_level.h"

COMPONENT(Water, Component) {
  FIELDS(m_renderer, m_surface, m_buoyancyEffector, m_bubble);
  METHODS(AdjustComponentSizes);
}
COMPONENT(ObjectWater, Water) { FIELDS(m_size, m_boxCollider, m_soundFall); }

namespace {
constexpr float kFirstBubbles = 0.5f;
}  // namespace

void Water::Created() {
  GameController::quitEvent.Listen(this, &Water::OnLevelOver);
  GameController::finishEvent.Listen(this, &Water::OnLevelOver);
  GameController::ballHurtEvent.Listen(this, &Water::OnBallHurt);
}

void Water::AdjustComponentSizes() {
  auto [width, height] = m_size;
  m_boxCollider->SetSize(m_size);
  // With a height of 2 the box moves down by 0.25 and its top is at 0.75. ObjectWater's surface
  // level is then 0.25, half a unit below that top.
  m_boxCollider->SetOffset({0, -height / 8});
  m_buoyancyEffector->surfaceLevel = SurfaceLevel();
  m_renderer->SetLocalScale({width, height + 0.5f});
  if (!m_surface) return;
  m_surface->size = {width, m_surface->DrawnSize().y};
  float pictureTop = m_renderer->LocalPosition().y + (height + 0.5f) / 2;
  m_surface->object->SetLocalPosition(Vec2{0, pictureTop + m_surface->size.y / 2});
}

void Water::AreaEntered(Collider* other) {
  const Effect effect = On(other);
  if (!CanSink(other) || effect == Effect::None) return;
  Splash(this, m_soundFall, other);
  SoakBox(other);
  // While a hero is held, another entry mustn't start a second drowning, which would take hearts
  // twice as fast.
  if (effect != Effect::Drown || m_levelQuit || m_player || RunningLevel()->health < 1) return;
  m_player.Take(other);
  Run(IPlayerDead());
}

Task Water::IPlayerDead() {
  Run(IUpdateBubble());
  while (RunningLevel()->health > 0) {
    // The wait comes first, so a hero that gets out within one breath loses nothing and keeps its
    // input.
    co_await Seconds(Kind().breath);
    GameController::ActiveInput(false);
    GameController::UpdateHealth(-Kind().hearts);
  }
}

Task Water::IUpdateBubble() {
  co_await Seconds(kFirstBubbles);
  if (m_bubble) m_bubble->SetActive(true);
  while (m_player) {
    if (m_bubble) m_bubble->SetPosition(m_player.Get()->Position());
    m_player.GrowHeavier();
    co_await NextFrame();
  }
}

void Water::AreaLeft(Collider* other) {
  if (m_levelQuit || !CanSink(other)) return;
  const Effect effect = On(other);
  if (effect == Effect::Drown) Surface();
  if (effect == Effect::Splash) Splash(this, m_soundFall, other);
}

void Water::OnLevelOver() {
  // Stays set, so that a hero leaving the water afterwards doesn't get its input back.
  m_levelQuit = true;
  LetGo();
}

void Water::OnBallHurt(bool isDead) {
  if (isDead) LetGo();
}

void Water::Surface() {
  // Leaving calls this too, even if nobody is drowning; the input is then left as it is.
  if (!m_player || m_levelQuit) return;
  LetGo();
  GameController::ActiveInput(true);
}

void Water::LetGo() {
  StopTasks();
  if (m_bubble) m_bubble->SetActive(false);
  m_player.Release();
}

Water::Effect ObjectWater::On(const Collider* thing) const { return IsHero(thing) ? Effect::Drown : Effect::Splash; }
