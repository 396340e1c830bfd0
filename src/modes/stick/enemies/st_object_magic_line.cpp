/*
 * Stretches a picture from one object to another and draws it in again when the far one dies or
 * vanishes. Init must come before the first Frame, which takes an empty end for a vanished one.
 * Frame moves only the near end; angle and length stay as Init set them.
 */
#include "modes/stick/enemies/st_object_magic_line.h"

#include "core/game_controller.h"

COMPONENT(STObjectMagicLine, Component) { FIELDS(m_spreadOutTime, m_spreadInTime); }

void STObjectMagicLine::Created() {
  m_baseScaleY = object->LocalScale().y;
  object->SetLocalScale({0, m_baseScaleY});
  GameController::monsterDeadEvent.Listen(this, &STObjectMagicLine::OnMonsterDead);
}

// The picture is half a unit long, and ends a little before the monster's middle.
void STObjectMagicLine::Init(Object* start, Object* end) {
  m_start = start;
  m_end = end;
  Vec2 way = end->Position() - start->Position();
  object->SetPosition(Vec2(start->Position()));
  object->SetRotation(AngleOf(way));
  // For a distance of 5 the scale is 9, which makes a picture 4.5 units long.
  m_tween = ScaleTo(object, {way.Length() * 2 - 1, m_baseScaleY}, m_spreadOutTime);
}

void STObjectMagicLine::Frame() {
  if (m_start) object->SetPosition(Vec2(m_start->Position()));
  if (!m_end) SpreadIn();
}

void STObjectMagicLine::OnMonsterDead(Object* monster) {
  if (monster == m_end) SpreadIn();
}

void STObjectMagicLine::SpreadIn() {
  // Frame calls this again and again once the end is gone; only the first call counts.
  if (std::exchange(m_ends, true)) return;
  m_tween.Kill();
  m_tween = ScaleTo(object, {0, m_baseScaleY}, m_spreadInTime).OnComplete([this] {
    GameController::ObjectDestroyed(object);
    Destroy(object);
  });
}
