/*
 * Shows the free skin on a ball, with the icon and effect of its first skill, and gives it to the
 * player on a click. Started takes the skin's name from MainModel and sets m_ready last, which
 * lets GetOnClick work. The click claims the skin at once, and a task closes the popup a second
 * later and then asks for an interstitial ad.
 */
#include "play/panels/popup_free_skin_ingame.h"

#include <ranges>

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/level_types.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/sound_manager.h"
#include "services/ads_manager.h"

COMPONENT(PopupFreeSkinIngame, Component) {
  FIELDS(m_ballSpine, m_fireworkVfx, m_audioClaimSkin);
  METHODS(GetOnClick);
}

void PopupFreeSkinIngame::Started() {
  m_skin = MainModel::freeSkinIngame;
  // Leaves m_ready false, so a click while the popup closes claims nothing.
  if (m_skin.empty()) return MainController::ClosePopup(PopupType::FreeSkinIngame);
  GameExtension::SetSkin(m_ballSpine, m_skin);
  SpawnUniqueSkinEffect();
  const std::string worn = MainModel::currentSkin();
  // The worn skin is passed as both arguments: listeners are told again of the same skin, not of a
  // change.
  MainController::changeSkinEvent(worn, worn);
  MainController::updateStoreSkinEvent(worn);
  m_ready = true;
}

// What such a skin can do is shown around the ball.
void PopupFreeSkinIngame::SpawnUniqueSkinEffect() {
  const UniqueSkinConfig& config = ConfigLoader::instance->uniqueSkinConfig;
  const UniqueSkin* unique = config.GetUniqueSkin(m_skin);
  if (!unique || unique->skill.empty()) return;
  BoosterType skill = unique->skill.front();
  // Searched from the back, so of several entries for one skill the last one counts.
  auto displays = config.skillDisplays | std::views::reverse;
  auto display = std::ranges::find(displays, skill, &SkillDisplay::boosterType);
  if (display == displays.end()) return;

  Object* ball = m_ballSpine->object;
  auto spawn = [&](const std::string& address) {
    // An empty address gives no object, so a skill may have an icon, an effect, both or neither.
    return address.empty() ? nullptr : Instantiate(Load<Template>(address).Shared(), ball->Parent());
  };
  if (Object* icon = spawn(display->underBallIcon)) {
    icon->SetFirst();
    icon->SetLocalPosition(ball->LocalPosition() + Vec3(0, skill == BoosterType::BonusCoin ? 120 : 70, 0));
    icon->SetLocalScale(icon->LocalScale() * 2);
    // These must follow the general placing, because they replace it with fixed positions that
    // don't depend on the ball's. The rainbow trail replaces the doubled scale as well.
    if (skill == BoosterType::TrailFire || skill == BoosterType::TrailIce) icon->SetLocalPosition({0, -50});
    if (skill == BoosterType::TrailRainbow) {
      icon->SetLocalScale(250);
      icon->SetLocalPosition({0, -16});
    }
  }
  if (Object* effect = spawn(display->effect)) {
    // The index is read after the icon went to the front, which may have moved the ball along by
    // one.
    effect->SetSiblingIndex(ball->SiblingIndex() + 1);
    effect->SetLocalPosition(ball->LocalPosition());
  }
}

void PopupFreeSkinIngame::GetOnClick() {
  // A second click during the closing second finds the flag cleared and does nothing.
  if (!std::exchange(m_ready, false)) return;
  ClaimSkin();
  Run(DelayClosePopup());
}

void PopupFreeSkinIngame::ClaimSkin() {
  m_fireworkVfx->SetActive(true);
  SoundManager::PlaySound(object->id, m_audioClaimSkin);
  // Bought for 0 coins first and then selected, so that the skin is acquired before it is worn.
  MainController::BuyCoinSkin(0, m_skin);
  MainController::SelectSkin(m_skin);
}

Task PopupFreeSkinIngame::DelayClosePopup() {
  co_await Seconds(1);
  MainController::ClosePopup(PopupType::FreeSkinIngame);
  AdsManager::api->ShowInterstitial("INTERSTITIAL_FREE_SKIN_INGAME", {});
}
