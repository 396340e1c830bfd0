/*
 * Pays out the chest at the end of a survival run. The map sets owed on a full win and later
 * raises the jump event, which opens the chest; the end of that clip pays. When the player leaves
 * earlier, the map calls PayAtHome instead. Both paths swap owed to false before paying, so the
 * reward is given once.
 */
#include "home/maps/survival_chest.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/premium_skins.h"
#include "home/coin_shower.h"
#include "home/maps/island_map.h"
#include "home/maps/survival_map.h"

COMPONENT(SurvivalChest, Component) {
  FIELDS(m_chestSpineUnder, m_chestSpineTop, m_ballInsideSpine, m_popupReward, m_skinSpine, m_leftFirework,
         m_rightFirework, m_soundSkin, m_tabText, m_tabButton, coinReward);
  METHODS(OnClick, ContinueOnClick);
}

namespace {

// Only for the ball that peeps out: it may wear a skin the player owns already.
std::string GetRandomPremiumSkin() {
  const auto& skins = MainModel::storeConfig.premium_skins;
  return skins.empty() ? "" : PickRandom(skins).skin;
}

}  // namespace

void SurvivalChest::Created() { SurvivalViewManager::jumpToChestEvent.Listen(this, &SurvivalChest::OnJumpToChest); }

void SurvivalChest::Close() {
  m_popupReward->SetActive(false);
  for (const auto& layer : {m_chestSpineUnder, m_chestSpineTop}) layer->Play(ANIM_IDLE, true);
}

void SurvivalChest::OnJumpToChest() {
  m_chestSpineTop->Play(ANIM_OPEN, false).OnComplete([this] {
    // The map's task waits for owed to turn false before it ends the run. Nothing is paid here if
    // PayAtHome came first.
    if (std::exchange(owed, false)) Pay();
  });
}

void SurvivalChest::Pay() {
  const std::string skin = FirstUnownedPremium();
  if (skin.empty()) {
    MainController::UpdateCoin(coinReward);
    object->GetInParents<IslandMap>()->m_coins->CreateCompleteCoin(coinReward);
    return;
  }
  m_popupReward->SetActive(true);
  GameExtension::SetSkin(m_skinSpine, skin);
  MainController::BuyCoinSkin(0, skin);
  SoundManager::PlaySound(object->id, m_soundSkin);
  Run(IPresentSkin());
}

// Keeps the tab button dead and its text hidden for the first two seconds of the popup.
Task SurvivalChest::IPresentSkin() {
  m_leftFirework->Play();
  m_rightFirework->Play();
  m_tabButton->interactable = false;
  m_tabText->SetActive(false);
  co_await Seconds(2);
  m_tabText->SetActive(true);
  m_tabButton->interactable = true;
}

// Gives the reward without popup, fireworks or coin shower, as the map is being closed.
void SurvivalChest::PayAtHome() {
  if (!std::exchange(owed, false)) return;
  const std::string skin = FirstUnownedPremium();
  skin.empty() ? MainController::BonusCoin(coinReward) : MainController::BonusSkin(skin);
}

void SurvivalChest::OnClick() {
  // A tap while the reward is due would start the show clip over the opening one, whose end pays.
  if (owed || m_chestSpineTop->ClipOn(0) == ANIM_SHOW) return;
  PlayClick(*this);
  GameExtension::SetSkin(m_ballInsideSpine, GetRandomPremiumSkin());
  m_ballInsideSpine->Play(ANIM_BALL_LAUGH, false);
  Object* ball = m_ballInsideSpine->object;
  LocalJumpTo(ball, ball->LocalPosition(), 50, 1, 1.4f);  // peeps out
  for (const auto& layer : {m_chestSpineUnder, m_chestSpineTop}) {
    layer->Play(ANIM_SHOW, false);
    layer->Queue(0, ANIM_IDLE, true);
  }
}

void SurvivalChest::ContinueOnClick() {
  PlayClick(*this);
  m_popupReward->SetActive(false);
}
