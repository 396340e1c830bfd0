/*
 * Turns an object with an endless, even tween, or aims a figure at a point after converting it to
 * the figure's own space.
 */
#include "objects/hazards/shooters/turns.h"

Tween Spin(Object* target, bool clockwise, float seconds) {
  float turn = clockwise ? -360.0f : 360.0f;
  return RotateTo(target, target->Rotation() + turn, seconds, Turn::Full).Ease(Ease::Linear).Loops(kEndless);
}

void AimAt(FigureView* figure, Vec2 point) { figure->Aim(figure->object->ToLocal(point)); }
