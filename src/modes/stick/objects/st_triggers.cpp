/*
 * Shows a virtual camera for a while, then gives the view back. The start is a raised trigger key
 * or, if no key is set, the hero entering the area. Both ways meet in Show, whose flag lets the
 * first call through and stops later ones.
 */
#include "modes/stick/objects/st_triggers.h"

#include "core/is_hero.h"

COMPONENT(STObjectTriggerMonster, Component) {
  FIELDS(m_key, m_nextWaveKey, m_readySpawnTime, m_monsters, m_portalPrefab);
}
COMPONENT(STObjectTriggerVirtualCamera, Component) {
  FIELDS(m_key, m_blendTime, m_showTime, m_blendController, m_virtualCamera);
  METHODS(UpdateCamPos);
}

namespace {
constexpr float kBlendBack = 1;
constexpr float kCameraDepth = -5;
}  // namespace

void STObjectTriggerVirtualCamera::UpdateCamPos(Vec3 des) {
  m_virtualCameraPosition = des;
  // Only x and y are taken from the target; the depth stays fixed.
  m_virtualCamera->SetPosition({des.x, des.y, kCameraDepth});
}

void STObjectTriggerVirtualCamera::Started() {
  m_blendController->m_blendTime = m_blendTime;
  GameController::triggerEvent.Listen(this, &STObjectTriggerVirtualCamera::OnTrigger);
}

void STObjectTriggerVirtualCamera::OnTrigger(std::string key, bool state, Object*) {
  if (key == m_key && state) Show();
}

void STObjectTriggerVirtualCamera::AreaEntered(Collider* other) {
  if (m_key.empty() && IsHero(other)) Show();
}

void STObjectTriggerVirtualCamera::Show() {
  if (!std::exchange(m_actived, true)) Run(IShow());
}

Task STObjectTriggerVirtualCamera::IShow() {
  // The blend counts as part of the time: a blend of 1 and a show time of 2 hold the camera for 3
  // seconds.
  const float time = m_blendTime + m_showTime;
  m_show.Start(this, m_virtualCamera, time);
  co_await Seconds(time);
  m_show.End();
  GameController::UpdateBlendTime(kBlendBack);
}
