/*
 * Greets the hero once, opens the booster store a second later and leaves when it closes. The way
 * out runs through closePopupEvent, not through the task that opened the store.
 */
#include "objects/flow/people/object_npc_saler.h"

#include "core/main_controller.h"
#include "core/popups/popup_type.h"
#include "core/running_level.h"
#include "core/sound_manager.h"
#include "objects/flow/people/farewell.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(ObjectNPCSaler, ObjectNPC) { FIELDS(m_fxExplosion, m_audioHello, m_audioWelcome, m_audioBye); }

void ObjectNPCSaler::Created() {
  // The base finds the figure and hides the bubbles, so it can't be left out.
  ObjectNPC::Created();
  MainController::closePopupEvent.Listen(this, &ObjectNPCSaler::OnClosePopup);
}

void ObjectNPCSaler::PlayerIn() {
  if (std::exchange(isActived, true)) return;
  SoundManager::PlaySound(object->id, m_audioHello);
  SoundManager::PlaySound(object->id, m_audioWelcome);
  if (!funnyAnimations.empty()) PlayOnce(funnyAnimations.front());
  Run(IOpenStore());
  TrackingManager::ImpressionNPCSaler(RunningLevel()->level, RunningLevel()->world);
}

Task ObjectNPCSaler::IOpenStore() {
  co_await Seconds(1);
  MainController::OpenPopup(PopupType::BoosterStore, true);
}

void ObjectNPCSaler::OnClosePopup(PopupType popupType) {
  // The type is tested first, so another popup's closing doesn't set m_leaving. The flag keeps a
  // second closing from starting a second farewell.
  if (popupType != PopupType::BoosterStore || std::exchange(m_leaving, true)) return;
  spine->Play("3_laugh", true);
  SayFarewell(object, object, m_fxExplosion, [this] { SoundManager::PlaySound(object->id, m_audioBye); });
}
