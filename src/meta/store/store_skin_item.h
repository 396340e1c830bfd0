#pragma once
#include <string>

#include "engine/engine.h"

// A skin on offer in the skin store, whatever way it is got.
class StoreSkinItem : public Component {
 public:
  Ref<ImageView> m_avatar;
  Ref<Object> m_check, m_lock;  // in focus; not owned yet
  Ref<TextView> m_textUnlock;   // the level that frees a captive skin

  std::string skin;

  void Init(const std::string& skinID);
  void Refesh();  // to what the player owns now
  void Focus(bool isFocus) { m_check->SetActive(isFocus); }
};
