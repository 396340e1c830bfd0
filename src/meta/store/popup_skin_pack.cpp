/*
 * Shows a bundle's skins as rows of ball groups and unlocks them together once enough videos are
 * watched. Created builds the rows and the button label; Started runs the countdown. Label,
 * countdown and click all read MainModel::skinBundleSaveData, which doesn't belong to the popup,
 * so a video still counts when the popup is gone before it ends.
 */
#include "meta/store/popup_skin_pack.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupSkinPack, PopupBase) {
  FIELDS(m_spineGroupCountPerRow, m_spineAsset, m_row, m_rowContainer, m_watchAdButtonLabel, m_timerLabel);
  METHODS(WatchAdOnClick);
}
COMPONENT(PopupSkinPackRow, Component) { FIELDS(m_spineGroupPrefab); }

namespace {

// Calls with each stretch of that many; the last one may be shorter.
template <class Use>
void ForEachChunk(std::span<const std::string> texts, std::size_t length, Use use) {
  // The length must be above zero, or the rest would never shrink and the loop never end. Seven
  // texts with a length of 3 come as 3, 3 and 1; without texts, use isn't called.
  for (; !texts.empty(); texts = texts.subspan(std::min(length, texts.size())))
    use(texts.first(std::min(length, texts.size())));
}

void CountVideo() {
  SkinBundleSaveData& offer = MainModel::skinBundleSaveData;
  TrackingManager::Log("WATCH_AD_SKIN_BUNDLE", {{"game_level", std::to_string(ConfigLoader::instance->fakeMapLevel())},
                                                {"login_index", TrackingManager::CurrentDailyLoginIndex()}});
  offer.OnWatchSkinBundleAd();
  if (!offer.completed) return;
  // Goes by the config's ids and not by the balls on show, so a skin that m_spineAsset lacks is
  // given too.
  for (const std::string& skin : RemoteConfig::skinBundleConfig.skinIds)
    if (!MainModel::IsSkinUnlock(skin)) MainModel::BuySkin(skin);
}

}  // namespace

void PopupSkinPack::Created() {
  InitSkins();
  UpdateWatchAdButtonLabel();
}

void PopupSkinPack::InitSkins() {
  std::vector<std::string> skins;
  for (const std::string& skin : RemoteConfig::skinBundleConfig.skinIds)
    if (m_spineAsset->HasSkin(skin) && std::ranges::find(skins, skin) == skins.end()) skins.push_back(skin);
  // With 5 groups of 3 a row takes 15 skins, so 20 skins make a row of 15 and one of 5. The rows
  // get views into the local vector and must not keep them.
  ForEachChunk(skins, m_spineGroupCountPerRow * PopupSkinPackRow::S_SPINE_GROUP_SPINE_COUNT, [this](auto row) {
    Instantiate(m_row.Shared(), m_rowContainer)->template Get<PopupSkinPackRow>()->Init(row);
  });
}

void PopupSkinPackRow::Init(std::span<const std::string> skinIds) {
  ForEachChunk(skinIds, S_SPINE_GROUP_SPINE_COUNT, [this](auto skins) {
    const auto balls = Instantiate(m_spineGroupPrefab.Shared(), object)->Children();
    for (std::size_t i = 0; i < S_SPINE_GROUP_SPINE_COUNT; ++i) {
      // The last group may be short: of 5 skins the second group gets 2, and its third ball is
      // hidden.
      balls[i]->SetActive(i < skins.size());
      if (i < skins.size()) GameExtension::SetSkin(balls[i]->template Get<FigureView>(), skins[i]);
    }
  });
}

void PopupSkinPack::UpdateWatchAdButtonLabel() {
  m_watchAdButtonLabel->rich =
      fmt::format("<size=140%>CLAIM ALL</size><br>({}/{})", MainModel::skinBundleSaveData.adWatchCount,
                  RemoteConfig::skinBundleConfig.adCount);
}

Task PopupSkinPack::ITimerUpdate() {
  for (;; co_await RealSeconds(1)) {
    const auto left = MainModel::skinBundleSaveData.RemainingShowTime() / kTicksPerSecond;
    // The text is set before the check below, so the countdown ends on a written zero; a time
    // already past is shown as zero too.
    m_timerLabel->text =
        TimeExtension::FormatTime(FormatTimeType::HouMinSec, static_cast<int>(std::max(left, Ticks{0})));
    if (left <= 0) co_return;
  }
}

void PopupSkinPack::WatchAdOnClick() {
  PlayClick(*this);
  if (MainModel::skinBundleSaveData.completed) return;
  AdsManager::api->ShowVideoReward([self = Ref(this)] {
    CountVideo();
    // The video is counted before this test, as only the label and the closing need the popup.
    if (!self) return;
    self->UpdateWatchAdButtonLabel();
    if (MainModel::skinBundleSaveData.completed) self->Close();
  });
}
