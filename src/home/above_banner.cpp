/*
 * Shortens its rectangle to leave room at the bottom for an ad banner.
 */
#include "home/above_banner.h"

#include "core/remote/remote_config.h"

COMPONENT(AboveBanner, Component) {}

void AboveBanner::Created() {
  if (!RemoteConfig::showAdBanner) return;
  auto* rect = Get<Rect>();
  rect->SetSize(rect->Size() - Vec2{0, kRoom});
  // With a centred pivot, moving up by half the lost height keeps the top edge in place.
  rect->SetAnchoredY(rect->Anchored().y + kRoom / 2);
}
