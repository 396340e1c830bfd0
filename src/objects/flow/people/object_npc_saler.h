#pragma once
#include "objects/flow/people/object_npc.h"

enum class PopupType;

// Opens the booster store, and leaves when that closes.
class ObjectNPCSaler : public ObjectNPC {
 public:
  TemplateAsset m_fxExplosion;
  Sound m_audioHello, m_audioWelcome, m_audioBye;

  void Created() override;

 private:
  void PlayerIn() override;
  void OnClosePopup(PopupType popupType);
  Task IOpenStore();

  bool m_leaving = false;
};
