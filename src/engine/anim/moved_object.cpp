/*
 * Remembers how an object stood when this was made and writes curve poses relative to that, never
 * to the last frame, so errors don't add up. Show samples a curve and Rest takes an untouched
 * pose; both go through Write, which leaves alone the channels the curve doesn't change.
 */
#include "engine/anim/moved_object.h"

#include "engine/render/sprite.h"
#include "engine/ui/rect.h"

namespace {
// In the interface from the anchors, which move when the window changes its form.
Vec2 PlaceOf(const Object* object) {
  const Rect* rect = object->Get<Rect>();
  return rect ? rect->Anchored() : Vec2(object->LocalPosition());
}
void SetPlace(Object* object, Vec2 place) {
  if (Rect* rect = object->Get<Rect>())
    rect->SetAnchored(place);
  else
    object->SetLocalPosition(place);
}
}  // namespace

MovedObject::MovedObject(Object* object) : m_object(object) {
  if (!object) return;
  m_position = PlaceOf(object);
  m_scale = object->LocalScale();
  m_rotation = object->LocalRotation();
  if (auto* look = object->Get<Look>()) m_color = look->color;
  // A group's alpha wins over that of the look, as it does in Write, which then leaves the look
  // alone.
  if (auto* group = object->Get<CanvasGroup>()) m_color.a = group->alpha;
}

void MovedObject::Show(const PoseCurve& curve, float time) const {
  Pose pose;
  curve.Apply(time, pose);
  Write(curve, pose);
}

void MovedObject::Rest(const PoseCurve& curve) const { Write(curve, {}); }

void MovedObject::Write(const PoseCurve& curve, const Pose& pose) const {
  Object* object = m_object.Get();
  // The object may have ended since, or there was none from the start; then nothing is written.
  if (!object) return;
  if (curve.Changes(Pose::X) || curve.Changes(Pose::Y)) {
    Vec2 place = PlaceOf(object);  // another may move it along the other axis
    if (curve.Changes(Pose::X)) place.x = m_position.x + pose.Offset().x;
    if (curve.Changes(Pose::Y)) place.y = m_position.y + pose.Offset().y;
    SetPlace(object, place);
  }
  if (curve.Changes(Pose::Rotation)) object->SetLocalRotation(m_rotation + pose.Turn());
  // Unlike the place, the scale is written whole: a curve that changes one axis also overwrites
  // what another set on the other.
  if (curve.Changes(Pose::ScaleX) || curve.Changes(Pose::ScaleY)) object->SetLocalScale(m_scale * pose.Scale());
  if (!curve.Changes(Pose::Red) && !curve.Changes(Pose::Alpha)) return;

  Color tint = pose.Tint();
  // Multiplied, so an object that began at alpha 0.5 stands at 0.25 when the keys say 0.5.
  Color color{m_color.r * tint.r, m_color.g * tint.g, m_color.b * tint.b, m_color.a * tint.a};
  if (auto* group = object->Get<CanvasGroup>())
    group->alpha = color.a;
  else if (auto* look = object->Get<Look>())
    look->color = color;
}
