/*
 * Fills a store with a cell for each configured unique skin and lets videos or tokens count
 * towards it. Started loads the list of skins already got, which the goals then read and extend.
 * In each cell a VideoCounter keeps the progress, and its filledEvent turns the cell from earning
 * to selecting. Cells and the token display don't call each other: they listen to MainController's
 * events, so a token spent or a skin changed reaches them all.
 */
#include "meta/store/popup_store_unique_skin.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "core/save/player_pref_controller.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupStoreUniqueSkin, PopupBase) { FIELDS(m_itemContainer, m_item, m_specialItem); }
COMPONENT(StoreUniqueSkinItemUI, VeiledCell) {
  FIELDS(m_ball, m_itemFrame, m_getButton, m_buttonSelect, m_iconAds, m_iconAdsToken, m_audioClaim);
  METHODS(GetOnClick, SelectOnClick);
}
COMPONENT(AdsTokenEffect, Component) { FIELDS(m_startPos, m_amountText, m_effItem, m_duration, m_audioCrack); }

namespace {

bool Got(const std::string& skin) {
  return std::ranges::find(MainModel::gotUniqueSkins, skin) != MainModel::gotUniqueSkins.end();
}

// Saves the whole list, so Started must have loaded it before; otherwise the skins got earlier
// would be overwritten.
void Give(const std::string& skin) {
  MainController::BuyCoinSkin(0, skin);
  MainModel::gotUniqueSkins.push_back(skin);
  PlayerPrefController::SetGotUniqueSkin(MainModel::gotUniqueSkins);
}

// A remote count of zero or more beats the config's condition, a negative one leaves it in force:
// with a condition of 3, remote -1 needs 3 videos and remote 5 needs 5. The lambdas copy the id
// and so don't depend on the config row.
VideoGoal GoalFor(const UniqueSkin& skin) {
  const std::string& id = skin.skinID;
  const int remote = RemoteConfig::uniqueSkinConfig.GetAdWatchCount(id);
  return {
      .watched = PlayerPrefController::GetAdsWatchedUniqueSkin(id),
      .needed = remote >= 0 ? remote : skin.condition,
      .save = [id](int watched) { PlayerPrefController::SetAdsWatchedUniqueSkin(id, watched); },
      .reward = [id] { Give(id); },
      .paid = Got(id) || MainModel::IsSkinUnlock(id),  // the skin pack may have given it
  };
}

}  // namespace

void PopupStoreUniqueSkin::Started() {
  MainModel::gotUniqueSkins = PlayerPrefController::GetGotUniqueSkin();
  for (const UniqueSkin& skin : ConfigLoader::instance->uniqueSkinConfig.configs) {
    const TemplateAsset& item = skin.isSpecial ? m_specialItem : m_item;
    Instantiate(item.Shared(), m_itemContainer)->Get<StoreUniqueSkinItemUI>()->Init(skin);
  }
  TrackingManager::ImpressionUniqueSkin();
}

// --- A skin ---

void StoreUniqueSkinItemUI::Init(const UniqueSkin& skin) {
  m_skinID = skin.skinID;
  GameExtension::SetSkin(m_ball, m_skinID);
  AddSkillDisplay(skin);
  m_videos = Get<VideoCounter>();
  m_videos->Begin(GoalFor(skin));
  m_videos->filledEvent.Listen(this, &StoreUniqueSkinItemUI::ClaimEffect);
  m_soldOut = m_videos->Paid();
  // The skin worn decides about the select button, and it can be changed from another cell.
  MainController::changeSkinEvent.Listen(this, [this](const std::string&, const std::string&) { ShowButtons(); });
  // Tokens are shared by the cells, so spending one here can change the price shown in the others.
  MainController::useAdsTokenEvent.Listen(this, [this](const std::string&) { ShowPrice(); });
  ShowButtons();
  ShowPrice();
}

// Of several skills one is shown.
void StoreUniqueSkinItemUI::AddSkillDisplay(const UniqueSkin& skin) {
  const int skills = static_cast<int>(skin.skill.size());
  // No skills, an index past the last one or a skill without a display all end as null: the frame
  // is hidden and no aura is made.
  const SkillDisplay* display = skills ? FindSkillDisplay(m_skinID, Random::Between(0, skills)) : nullptr;
  m_itemFrame->SetActive(display);
  if (!display) return;
  Instantiate(Load<Template>(display->topRightIcon).Shared(), m_itemFrame);
  m_aura.Show(m_ball, display);
}

// Three states: not earned shows the get button, earned but not worn the select button, and worn
// neither.
void StoreUniqueSkinItemUI::ShowButtons() {
  m_getButton->SetActive(!m_soldOut);
  m_buttonSelect->SetActive(m_soldOut && MainModel::currentSkin() != m_skinID);
}

void StoreUniqueSkinItemUI::ShowPrice() {
  const bool hasToken = MainModel::totalAdsToken > 0;
  m_iconAds->SetActive(!hasToken);
  m_iconAdsToken->SetActive(hasToken);
}

void StoreUniqueSkinItemUI::GetOnClick() {
  if (m_videos->PayReached()) return;
  if (MainModel::totalAdsToken > 0) {
    MainController::UseAdsToken(m_skinID);
    // Runs at once the same step that a finished video runs below, so one token counts as one
    // video.
    m_videos->Counting()();
    return TrackingManager::BuyUniqueSkin(m_skinID);
  }
  // Counter step and skin are taken along by value, so the callback doesn't touch the cell when
  // the video ends.
  auto watched = [count = m_videos->Counting(), skin = m_skinID] {
    count();
    TrackingManager::WatchAdsGetUniqueSkin(skin);
    TrackingManager::BuyUniqueSkin(skin);
  };
  auto impression = [skin = m_skinID] {
    TrackingManager::Log("IMPRESSION_WATCH_AD_GET_UNIQUE_SKIN", {{"skin", skin}});
  };
  AdsManager::api->ShowVideoReward("WATCH_AD_GET_UNIQUE_SKIN", watched, {}, impression);
}

void StoreUniqueSkinItemUI::ClaimEffect() {
  m_soundClaim = SoundManager::PlaySound(object->id, m_audioClaim);
  // The flag is a copy made in Init, so it has to be set before the buttons are drawn again.
  m_soldOut = true;
  ShowButtons();
}

void StoreUniqueSkinItemUI::SelectOnClick() {
  PlayClick(*this);
  MainController::SelectSkin(m_skinID);
}

// --- Tokens ---

void AdsTokenEffect::Created() {
  MainController::useAdsTokenEvent.Listen(this, [this](const std::string&) { OnUse(); });
  ShowAmount();
}

void AdsTokenEffect::ShowAmount() {
  m_amountText->text = std::to_string(MainModel::totalAdsToken);
  m_startPos->SetActive(MainModel::totalAdsToken > 0);
}

// Runs on a copy, so several tokens can be in flight at once. Flight and growth both take
// m_duration, so the token arrives at full size; then it plays its animation once and is
// destroyed.
void AdsTokenEffect::OnUse() {
  ShowAmount();
  auto* token = Copy(m_effItem.Get(), object);
  token->object->SetActive(true);
  token->object->SetPosition(m_startPos->Position());
  // Read before the scale is set to 0, as it is the size to grow back to.
  const Vec2 size = token->object->LocalScale();
  token->object->SetLocalScale(0);
  AnchoredTo(token->object, {0, 0}, m_duration);
  ScaleTo(token->object, size, m_duration).OnComplete([this, token] {
    SoundManager::PlaySound(object->id, m_audioCrack);
    token->Play("animation", false).OnComplete([token] { Destroy(token->object); });
  });
}
