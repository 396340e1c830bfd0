/*
 * Reads the angle of a hinged lever each frame and turns it into an on or off state. A hero's
 * touch makes the lever the master through s_masterEvent. From then on it raises its keys when the
 * state changes and shares its pose with the levers of its sync key.
 */
#include "objects/flow/switches/object_switch.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"

COMPONENT(ObjectSwitch, Component) {
  FIELDS(m_keys, m_syncKey, m_invert, m_switchJoin, m_audio);
  METHODS(ResetState, InitDirection);
}
COMPONENT(ObjectSwitchChild, Component) {}

namespace {
constexpr float kRightSide = 315, kLeftSide = 45;    // degrees from upright at which it counts as lying there
constexpr float kLeansRight = 320, kLeansLeft = 42;  // where it rests
constexpr float kSwing = 80;
}  // namespace

void ObjectSwitch::Created() {
  SyncedLever::Created();
  InitDirection();  // before the hinge is tied, which counts its limits from that pose
}

void ObjectSwitch::InitDirection() {
  if (!m_switchJoin) return;
  Arm()->SetLocalRotation(m_invert ? kLeansLeft : kLeansRight);
  // The sign lets the arm swing from its off side across upright: 80 degrees on from 320 comes to
  // 40, and 80 back from 42 comes to 322.
  m_switchJoin->SetLimits(0, m_invert ? -kSwing : kSwing);
}

void ObjectSwitch::ResetState() {
  // No key is raised for a reset: the resting angle of the off side also reads as off, so the next
  // frame sees no change.
  m_on = false;
  InitDirection();
}

void ObjectSwitch::AreaEntered(Collider* other) {
  // The event goes to all listening levers, so the former master gives up its role in the same
  // call.
  if (!m_master && IsHero(other)) s_masterEvent(object);
}

void ObjectSwitch::Frame() {
  if (!m_switchJoin) return;
  bool before = m_on;
  float angle = WrapAngle(Arm()->LocalRotation());
  // At rest, 320 counts as right and 42 as left. An angle between 45 and 315 meets neither test
  // and keeps the last state.
  if (angle >= kRightSide)
    m_on = m_invert;
  else if (angle <= kLeftSide)
    m_on = !m_invert;
  if (!m_master) return;
  if (m_on != before) RaiseKeys();
  SharePose();
}

void ObjectSwitch::RaiseKeys() {
  for (const auto& key : m_keys) {
    SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
    GameController::DoTrigger(key, m_on, object);
  }
}
