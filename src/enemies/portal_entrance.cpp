/*
 * Runs the portal entrance as a task on an ObjectBase, checking after each wait whether the
 * monster still exists.
 */
#include "enemies/portal_entrance.h"

Task EnterThroughPortal(Ref<ObjectBase> monster, Ref<Object> portal, Vec2 portalSize, float time, float closing) {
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
  // Read before it is set to 0, or there would be no size to grow to.
  Vec2 grown = member->LocalScale();
  member->SetLocalScale(0);
  co_await ScaleTo(member, grown, time / 2);
  if (monster) monster->StartBehaviour();
}
