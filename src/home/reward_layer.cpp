/*
 * Puts the layer beside the popups, one place after them among their siblings.
 */
#include "home/reward_layer.h"

#include "core/popups/popup_manager.h"

COMPONENT(RewardLayer, Component) { FIELDS(m_layer); }

void RewardLayer::Started() {
  if (!PopupManager::Instance) return;
  Object* popups = PopupManager::Instance->object;
  m_layer->SetParent(popups->Parent(), Keep::Local);
  m_layer->SetSiblingIndex(popups->SiblingIndex() + 1);
}

void RewardLayer::Destroyed() {
  // Under its new parent the layer wouldn't go with this object.
  if (m_layer) Destroy(m_layer);
}
