/*
 * Adds an icon's flight to a sequence, up to the swelling, fading and destruction at its end.
 */
#include "meta/rewards/icon_flight.h"

namespace {
constexpr float kFlightTime = 0.8f, kFadeTime = 0.5f;
}

void IconFlight::Append(Sequence& sequence, Object* icon) const {
  if (!target) return Destroy(icon);  // the screen has changed meanwhile
  const Vec3 start = icon->Position();
  const Vec3 path[] = {start, start + Vec3(bend.x, bend.y, 0), target->Position()};
  sequence.Append(FollowPath(icon, path, kFlightTime, PathKind::CatmullRom).Ease(Ease::InCubic));
  sequence.AppendCall(arrived);
  sequence.Append(ScaleTo(icon, arrivalScale, kFadeTime)).Join(FadeTo(icon->Get<ImageView>(), 0, kFadeTime));
  // `counted` is captured as a copy, since the IconFlight may be gone when the sequence completes.
  sequence.OnComplete([icon, counted = counted] {
    counted();
    Destroy(icon);
  });
}
