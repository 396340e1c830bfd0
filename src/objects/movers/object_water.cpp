/*
 * Sizes the water's parts to fit m_size, splashes for what falls in and drowns the ball. Two tasks
 * run while the ball is held: one takes health, the other moves the bubble and makes the ball
 * heavier. Surface, the end of the level and a deadly hurt all stop them through LetGo, but only
 * Surface gives the input back.
 */
#include "objects/movers/object_water.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/main_model.h"

COMPONENT(ObjectWater, Component) {
  FIELDS(m_size, m_renderer, m_surface, m_boxCollider, m_buoyancyEffector, m_soundFall, m_bubble);
  METHODS(AdjustComponentSizes);
}

namespace {
constexpr float kBreath = 1;  // seconds from one lost heart to the next
constexpr float kFirstBubbles = 0.5f;
}  // namespace

void ObjectWater::Created() {
  GameController::quitEvent.Listen(this, &ObjectWater::OnLevelOver);
  GameController::finishEvent.Listen(this, &ObjectWater::OnLevelOver);
  GameController::ballHurtEvent.Listen(this, &ObjectWater::OnBallHurt);
}

void ObjectWater::AdjustComponentSizes() {
  auto [width, height] = m_size;
  // The box is lowered by an eighth of the height: with a height of 2 it reaches from -1.25 to
  // 0.75, and the floating level is 0.25.
  float top = -height / 8 + height / 2;
  m_boxCollider->SetSize(m_size);
  m_boxCollider->SetOffset({0, -height / 8});
  m_buoyancyEffector->surfaceLevel = top - 0.5f;
  m_renderer->SetLocalScale({width, height + 0.5f});
  if (!m_surface) return;
  m_surface->size = {width, m_surface->DrawnSize().y};
  float pictureTop = m_renderer->LocalPosition().y + (height + 0.5f) / 2;
  // The waves stand on the picture's upper edge, so half their own height is added.
  m_surface->object->SetLocalPosition(Vec2{0, pictureTop + m_surface->size.y / 2});
}

void ObjectWater::AreaEntered(Collider* other) {
  if (!CanSink(other)) return;
  Splash(this, m_soundFall, other);
  SoakBox(other);
  // One ball at a time: a second entry while it is held would start the drowning twice.
  if (!IsHero(other) || m_levelQuit || m_player || MainModel::gameInfo->health < 1) return;
  m_player.Take(other);
  Run(IPlayerDead());
}

Task ObjectWater::IPlayerDead() {
  Run(IUpdateBubble());
  while (MainModel::gameInfo->health > 0) {
    // The wait comes first, so a quick dip costs nothing. With 3 health, hearts go after 1, 2 and
    // 3 seconds.
    co_await Seconds(kBreath);
    GameController::ActiveInput(false);
    GameController::UpdateHealth(-1);
  }
}

Task ObjectWater::IUpdateBubble() {
  co_await Seconds(kFirstBubbles);
  if (m_bubble) m_bubble->SetActive(true);
  while (m_player) {
    if (m_bubble) m_bubble->SetPosition(m_player.Get()->Position());
    m_player.GrowHeavier();
    co_await NextFrame();
  }
}

void ObjectWater::AreaLeft(Collider* other) {
  if (m_levelQuit || !CanSink(other)) return;
  IsHero(other) ? Surface() : Splash(this, m_soundFall, other);
}

void ObjectWater::OnLevelOver() {
  // From here on Surface does nothing, so leaving the water can't turn the input on after the
  // level's end.
  m_levelQuit = true;
  LetGo();
}

void ObjectWater::OnBallHurt(bool isDead) {
  if (isDead) LetGo();
}

void ObjectWater::Surface() {
  if (!m_player || m_levelQuit) return;
  LetGo();
  GameController::ActiveInput(true);
}

void ObjectWater::LetGo() {
  // Without this the drowning task would go on taking health from a ball that is already out.
  StopTasks();
  if (m_bubble) m_bubble->SetActive(false);
  m_player.Release();
}
