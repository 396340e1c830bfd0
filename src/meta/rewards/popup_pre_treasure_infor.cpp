/*
 * Shows the chest and the key's level of the treasure that is available now.
 */
#include "meta/rewards/popup_pre_treasure_infor.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_model.h"

COMPONENT(PopupPreTreasureInfor, PopupBase) { FIELDS(m_chest, m_text); }

void PopupPreTreasureInfor::Started() {
  const PreTreasure* treasure = ConfigLoader::instance->GetTreasure(MainModel::availablePreTreasureLevel);
  // Without a treasure there is nothing to show, and the lines below would follow a null pointer.
  if (!treasure) return Close();
  GameExtension::SetSkin(m_chest, std::to_string(treasure->chestLevel));
  m_text->text = fmt::format("Key at level {}", treasure->fakeLevelIndexKey);
}
