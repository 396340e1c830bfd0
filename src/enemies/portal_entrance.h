#pragma once
#include "engine/engine.h"

// A monster that stood hidden in the level steps out of a portal: half of the time opens the portal, in the other half
// the monster grows. It wakes whole, and the portal goes.
template <class Monster>
Task EnterThroughPortal(Ref<Monster> monster, Ref<Object> portal, Vec2 portalSize, float time, float closing) {
  monster->PauseBehaviour();
  if (portal) {
    portal->SetLocalScale(0);
    ScaleTo(portal, portalSize, time / 2);
    ScaleTo(portal, 0, closing).Delay(time);
    Destroy(portal, time + closing);
  }
  co_await Seconds(time / 2);
  if (!monster) co_return;
  Object* member = monster->object;
  member->SetActive(true);
  Vec2 grown = member->LocalScale();
  member->SetLocalScale(0);
  co_await ScaleTo(member, grown, time / 2);
  if (monster) monster->StartBehaviour();
}
