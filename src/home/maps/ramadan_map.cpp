/*
 * Dresses the islands of the Ramadan map by their rescue skin and runs the event's countdown on
 * it. Both classes let their base do the common setup first. The countdown depends on a stored
 * flag that its own end sets, so what one visit leaves behind shapes the next.
 */
#include "home/maps/ramadan_map.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_model.h"
#include "core/save/data_key.h"
#include "meta/rewards/countdown.h"

COMPONENT(RamadanLevelUI, ModeLevelUI) { FIELDS(m_cage, m_ballSpine, m_cageSpine); }
COMPONENT(RamadanViewManager, ModeMap) { FIELDS(m_countdownObj, m_timerText); }

void RamadanLevelUI::Init(const LevelConfig& level, int index, int saved, bool hasLevelResult) {
  ModeLevelUI::Init(level, index, saved, hasLevelResult);
  // The list needs an entry for this index, since at() throws past its end.
  const std::string& skin = ConfigLoader::instance->ramadanLevelList().at(index).rescueSkinId;
  m_cage->SetActive(!skin.empty());
  m_treasure->SetActive(skin.empty() && level.levelPath.find("treasure") != std::string::npos);
  if (skin.empty()) return;
  GameExtension::SetSkin(m_ballSpine, skin);
  if (!MainModel::IsSkinUnlock(skin)) return;
  m_ballSpine->Play("3_laugh", true);
  m_cageSpine->color.a = 0;
}

// The event's time is shown on the map, and its end changes nothing else.
void RamadanViewManager::Created() {
  ModeMap::Created();
  constexpr double kDay = 86400;
  const bool ended = Store::GetInt(DataKey::RAMADAN_END) == 1;
  // 14 days are 1,209,600 seconds; once the flag is stored, the next countdown is made with one
  // day instead.
  const Countdown event{DataKey::RAMADAN_START_TIME, DataKey::RAMADAN_COUNTDOWN_TIME, ended ? kDay : 14 * kDay};
  m_countdownObj->SetActive(true);
  auto show = [this](int seconds) { m_timerText->text = DaysOrClock(seconds); };
  auto end = [this] {
    Store::SetInt(DataKey::RAMADAN_END, 1);
    m_countdownObj->SetActive(false);
  };
  Run(ICountDown(event, show, end), Until::Destroyed);
}
