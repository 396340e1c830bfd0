/*
 * Sizes two kinds of wind column so that trigger, buoyancy surface and picture agree. ObjectFan
 * does it at once when UpdateHeight is called. ObjectCloudFan does it over time through Grow,
 * once, at the hero's first touch, and stays awake from then on.
 */
#include "objects/movers/object_fans.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectFan, Component) {
  FIELDS(m_collider, m_effector, m_wind, m_height);
  METHODS(UpdateHeight);
}
COMPONENT(ObjectCloudFan, Component) {
  FIELDS(m_height, m_timeMove, boxColidder, m_effector, m_wind, cloud, m_alwaysUpdateCameraY, m_uvOffset,
         m_uvAnimationRate);
}

void ObjectFan::UpdateHeight() {
  m_collider->SetSize({m_collider->Size().x, m_height});
  // Half the height as offset keeps the bottom in place. A height of 8 gives an offset of 4, a
  // wind scale of 1 and a surface at 9.
  m_collider->SetOffset({0, m_height / 2});
  m_wind->SetLocalScale({m_wind->LocalScale().x, m_height * 0.1f + 0.2f});
  m_effector->surfaceLevel = m_height + 1;
}

void ObjectCloudFan::AreaEntered(Collider* other) {
  if (!IsHero(other)) return;
  m_player = other->object;
  // Later visits only note the ball again; the column isn't grown twice.
  if (std::exchange(m_active, true)) return;
  cloud->Play("wake_up", true);
  Grow();
}

void ObjectCloudFan::AreaLeft(Collider* other) {
  if (IsHero(other)) m_player = nullptr;
}

void ObjectCloudFan::Grow() {
  // Both starting values are taken before the tween changes them. Growing from 2 to 10 lifts the
  // cloud 8 above its seat and makes the wind 4.5 high.
  float start = boxColidder->Size().y;
  Vec2 seat = cloud->object->LocalPosition();
  auto setHeight = [this, start, seat](float height) {
    m_effector->surfaceLevel = height;
    boxColidder->SetSize({boxColidder->Size().x, height});
    boxColidder->SetOffset({boxColidder->Offset().x, height / 2});
    cloud->object->SetLocalPosition(seat + Vec2{0, height - start});
    m_wind->size = {m_wind->size.x, height / 2 - 0.5f};
    m_wind->object->SetLocalPosition(Vec2{0, m_wind->size.y * m_wind->object->LocalScale().y / 2});  // from the ground
  };
  TweenValue(this, start, m_height, m_timeMove, setHeight).Ease(Ease::Linear);
}

void ObjectCloudFan::Frame() {
  if (!m_active) return;
  // The camera follows only while the ball is inside, but the wind keeps scrolling after it has
  // left.
  if (m_player && m_alwaysUpdateCameraY) GameController::UpdateTargetYCamera(m_player->Position().y);
  if (m_uvOffset.y >= 1) m_uvOffset.y = 0;
  m_uvOffset += m_uvAnimationRate * -Time::Delta();
  m_wind->scroll = m_uvOffset;
}
