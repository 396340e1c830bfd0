/*
 * Puts the skin shown in a bubble on the ball. Derived classes differ in where Skin comes from,
 * which video Offer names and whether the skin can be kept. The base class drives them: Started
 * dresses the ball inside, Offer describes the video, and Opened hands the skin over and destroys
 * the bubble.
 */
#include "objects/offers/object_ads_skin.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(SkinBubble, OfferBubble) { FIELDS(m_skin, m_spine); }
COMPONENT(TrialSkinBubble, SkinBubble) {}
COMPONENT(ObjectAdsSkin, TrialSkinBubble) {}
COMPONENT(ObjectAdsSkinPath, TrialSkinBubble) { FIELDS(m_path, m_virtualCam, m_vision, m_moveTime); }
COMPONENT(ObjectAdsSkinPathChild, Component) { FIELDS(m_parent); }
COMPONENT(ObjectAdsSkinRandom, TrialSkinBubble) {}
COMPONENT(ObjectAdsKeepSkin, SkinBubble) {
  FIELDS(m_adsCondition);
  // These two inherited members go by other field names in this component.
  builder.Field("m_ballSpine", &Class::m_spine);
  builder.Field("m_bubbleSpine", &Class::m_background);
}

namespace {
// Both callbacks hold their own copy of the skin, as they can run after the caller's string is
// gone. The placement is kept as a bare pointer, so pass a literal.
VideoOffer SkinVideo(const char* placement, const std::string& skin, void (*report)(const std::string&)) {
  return {
      .placement = placement,
      .report = [=] { report(skin); },
      .impression =
          [=] {
            TrackingManager::Log(fmt::format("IMPRESSION_{}", placement), {{"skin", skin}});
          },
      .resumes = true,
  };
}
}  // namespace

void SkinBubble::Started() {
  OfferBubble::Started();
  UpdateSkin();
}

// Skin is virtual, so this shows the number in m_skin or the random choice alike.
void SkinBubble::UpdateSkin() { GameExtension::SetSkin(m_spine, Skin()); }

VideoOffer TrialSkinBubble::Offer() const {
  return SkinVideo("WATCH_AD_INGAME_TRY_SKIN", Skin(), TrackingManager::TrySkinAdsInGame);
}

void TrialSkinBubble::Opened() {
  MainController::TrySkin(Skin(), false);
  Destroy(object);
}

void ObjectAdsSkinRandom::Started() {
  // The choice must come before the base start, which already reads Skin to dress the ball. An
  // empty choice means that all listed skins are unlocked, and the bubble goes without starting.
  ChooseRandomSkin();
  if (m_chosenSkin.empty()) return Destroy(object);
  TrialSkinBubble::Started();
}

void ObjectAdsSkinRandom::ChooseRandomSkin() {
  std::vector<std::string> candidates;
  // Takes any list whose rows have a skin member. A skin found in two lists is gathered twice, and
  // so is drawn twice as often.
  auto gather = [&](const auto& skins) {
    for (const auto& row : skins)
      if (!MainModel::IsSkinUnlock(row.skin)) candidates.push_back(row.skin);
  };
  const StoreConfig& store = MainModel::storeConfig;
  gather(store.premium_skins);
  gather(store.coin_skins);
  gather(store.rescue_skins);
  gather(store.treasure_skins);
  if (!candidates.empty()) m_chosenSkin = PickRandom(candidates);
}

VideoOffer ObjectAdsSkinRandom::Offer() const {
  return SkinVideo("WATCH_AD_SKIN_RANDOM", Skin(), TrackingManager::WatchAdSkinRandom);
}

void ObjectAdsKeepSkin::Opened() {
  // The trial takes the skin as text, the permission to keep it takes the number along with
  // m_adsCondition.
  MainController::TryKeepableSkin(Skin());
  GameController::AllowKeepSkin(m_skin, m_adsCondition);
  Destroy(object);
}
