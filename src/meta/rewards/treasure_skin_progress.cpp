/*
 * Counts opened chests towards the next treasure skin and stages the handover when enough are
 * open. CountChest saves the count and grants the skin; ShowCount animates the bar later and, if a
 * skin was given, leads through IClaimSpecialSkin to the claim panel. When that panel closes,
 * OnClaimed brings the display up to date.
 */
#include "meta/rewards/treasure_skin_progress.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/save/data_key.h"
#include "meta/store/popup_claim_skin.h"

COMPONENT(TreasureSkinProgress, Component) {
  FIELDS(m_specialSkinCondition, m_specialSkinSpine, m_specialSkinProcess, m_lightSpecial, m_popup, m_claimSkinPopup,
         m_audioClaimSpecialSkin);
}

void TreasureSkinProgress::Created() {
  m_chestOpened = Store::GetInt(DataKey::TREASURE_CHEST_OPENED);
  m_specialSkinClaimed = Store::GetInt(DataKey::TREASURE_SPECIAL_SKIN_CLAIMED);
  m_specialSkinProcess->fill = Share();
  UpdateSpecialSkin();
}

// The number of skins given is also the index of the next one, so this must be false before
// treasure_skins is read with it.
bool TreasureSkinProgress::AllGiven() const {
  return m_specialSkinClaimed >= std::ssize(MainModel::storeConfig.treasure_skins);
}

void TreasureSkinProgress::UpdateSpecialSkin() {
  object->SetActive(!AllGiven());
  if (AllGiven()) return;
  const std::string& skin = MainModel::storeConfig.treasure_skins[m_specialSkinClaimed].skin;
  // The claim panel takes its skin from this value, which is why OnClaimed moves it on only after
  // the panel has closed.
  MainModel::specialSkinTreasure = ParseInt(skin).value_or(-1);
  GameExtension::SetSkin(m_specialSkinSpine, skin);
  m_specialSkinSpine->Play("1_idle_ingame", true);
}

void TreasureSkinProgress::CountChest() {
  if (AllGiven()) return;
  // With a condition of 20, chest 19 is merely saved, while chest 20 resets the count and gives
  // the skin.
  if (++m_chestOpened < m_specialSkinCondition) return Store::SetInt(DataKey::TREASURE_CHEST_OPENED, m_chestOpened);
  m_chestOpened = 0;
  m_skinGiven = true;
  Store::Delete(DataKey::TREASURE_CHEST_OPENED);
  const std::string& skin = MainModel::storeConfig.treasure_skins[m_specialSkinClaimed++].skin;
  Store::SetInt(DataKey::TREASURE_SPECIAL_SKIN_CLAIMED, m_specialSkinClaimed);
  MainController::BuyCoinSkin(0, skin);
}

void TreasureSkinProgress::ShowCount() {
  // The bar stays full during a claim. Chests counted meanwhile show when OnClaimed calls this
  // again, after clearing the flag.
  if (m_claimingSkin) return;
  m_claimingSkin = std::exchange(m_skinGiven, false);
  m_tweener.Kill();
  m_tweener = FillTo(m_specialSkinProcess, m_claimingSkin ? 1 : Share(), 0.5f);
  if (m_claimingSkin) m_tweener.OnComplete([this] { Run(IClaimSpecialSkin()); });
}

Task TreasureSkinProgress::IClaimSpecialSkin() {
  m_specialSkinSpine->Play("6_revive", true);
  m_lightSpecial->SetActive(true);
  co_await Seconds(1.5f);
  auto* panel = Instantiate(m_claimSkinPopup.Shared(), m_popup)->Get<PopupClaimSkin>();
  panel->closedEvent.Listen(this, &TreasureSkinProgress::OnClaimed);
  m_soundClaimSpecialSkin = SoundManager::PlaySound(object->id, m_audioClaimSpecialSkin);
}

void TreasureSkinProgress::OnClaimed() {
  m_claimingSkin = false;
  m_lightSpecial->SetActive(false);
  ShowCount();
  UpdateSpecialSkin();
}
