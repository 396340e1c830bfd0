#include "modes/stick/objects/st_object_switch.h"

#include "core/game_controller.h"

COMPONENT(STObjectSwitch, STObjectInteractive) {
  FIELDS(m_keys, m_syncKey, m_alwaysTrue, m_switch, m_switchTime);
  METHODS(ResetState);
}

namespace {
constexpr float kLean = 45;  // degrees from upright: to the left while off, to the right while on
}

void STObjectSwitch::Created() {
  SyncedLever::Created();
  if (m_switch) m_startAngle = m_switch->LocalRotation();
}

void STObjectSwitch::OnHit(Blow attackerInfor) {
  SyncedLever::OnHit(attackerInfor);
  m_on = !m_on;
  for (const auto& key : m_keys) GameController::DoTrigger(key, m_alwaysTrue || m_on, object);
  s_masterEvent(object);
  UpdateState();
}

// It ends its own turn when another lever of its sync key leads from now on.
void STObjectSwitch::OnMaster(Object* master) {
  SyncedLever::OnMaster(master);
  if (!m_master && master->Get<STObjectSwitch>()->m_syncKey == m_syncKey) m_tweener.Kill();
}

void STObjectSwitch::UpdateState() {
  m_tweener.Kill();
  if (!m_switch) return;
  auto turn = [this](float angle) {
    m_switch->SetLocalRotation(angle);
    SharePose();
  };
  float angle = std::remainder(m_switch->LocalRotation(), 360.0f);
  m_tweener = TweenValue(this, angle, m_on ? -kLean : kLean, m_switchTime, turn);
}

void STObjectSwitch::ResetState() {
  m_tweener.Kill();
  m_on = false;
  if (m_switch) m_switch->SetLocalRotation(m_startAngle);
}
