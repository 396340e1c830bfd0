/*
 * Draws one cell of the skin store: Init sets the picture and unlock text, Refesh what depends on
 * ownership.
 */
#include "meta/store/store_skin_item.h"

#include "core/config/config_loader.h"
#include "core/main_model.h"

COMPONENT(StoreSkinItem, Component) { FIELDS(m_avatar, m_check, m_lock, m_textUnlock); }

namespace {
constexpr Color kDimmed{0.5f, 0.5f, 0.5f};
}

void StoreSkinItem::Init(const std::string& skinID) {
  skin = skinID;
  m_avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(skin, PlayMode::Normal, false);
  if (m_avatar->image) m_avatar->ToNativeSize();
  if (auto* captive = MainModel::storeConfig.GetRescueSkin(skin))
    m_textUnlock->text = fmt::format("UNLOCK\nAT LEVEL {}", captive->level);
  Focus(false);
  Refesh();
}

void StoreSkinItem::Refesh() {
  bool owned = MainModel::IsSkinUnlock(skin);
  auto* captive = MainModel::storeConfig.GetRescueSkin(skin);
  m_lock->SetActive(!owned);
  m_avatar->color = owned ? Color() : kDimmed;
  // The hint stays through the captive's level and then goes, though the lock remains: for level
  // 10 it shows at 10 but not at 11.
  m_textUnlock->object->SetActive(!owned && captive && captive->level >= ConfigLoader::instance->fakeMapLevel());
}
