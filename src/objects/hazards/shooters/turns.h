#pragma once
// How turrets, barrels and bars turn.
#include "engine/engine.h"

// Round and round, a full turn in that time.
Tween Spin(Object* target, bool clockwise, float seconds);

// A figure's part "aim" goes there, and what follows it.
void AimAt(FigureView* figure, Vec2 point);
