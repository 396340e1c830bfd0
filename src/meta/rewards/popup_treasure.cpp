/*
 * Keeps one list of gifts for all chests and draws from it at each tap, so no chest has its
 * content beforehand. A tap takes a gift, pays it and sends a key flying; the chest opens when the
 * key lands. Each change in the number of keys comes back through OnUpdateKey, which sets the key
 * images, the video button and the delayed way out.
 */
#include "meta/rewards/popup_treasure.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/premium_skins.h"
#include "core/remote/remote_config.h"
#include "core/save/player_pref_controller.h"
#include "meta/rewards/popup_treasure_item.h"
#include "meta/rewards/treasure_skin_progress.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupTreasure, PopupBase) {
  FIELDS(m_bestPrize, m_skinSpine, m_effectHitSkin, m_specialProcess, m_completedPositionTrail, m_objectItems,
         m_spriteGifts, m_imageKeys, m_buttonBack, m_buttonGet, m_keyButtonImages, m_keyClone, m_audioNotEnoughKey);
  METHODS(GetKeyOnclick);
}

namespace {

// Drawn from as they stand: what occurs often comes often.
constexpr std::array COIN_REWARDS{100, 100, 100, 100, 100, 100, 100, 100, 200, 300, 400, 500};
constexpr std::array HEART_REWARDS{1, 1, 1, 1, 1, 1, 1, 1, 2, 3};

template <class List>
const auto& AnyOf(const List& list) {
  return PickRandom(list);
}

}  // namespace

void PopupTreasure::Created() {
  // Drawn before FillChests, which adds a best prize only if there is a skin to win.
  m_skin = RandomUnownedPremium();
  FillChests();
  for (auto& item : m_objectItems) item->Get<Button>()->clickedEvent.Listen(this, [this, item] { ItemOnclick(item); });
  MainController::updateKeyTreasureEvent.Listen(this, &PopupTreasure::OnUpdateKey);
  TrackingManager::Impression("IMPRESSION_9_CHEST");
  // Counted before ResetUI, whose call to OnUpdateKey compares it: with hideNineChestAd at 1, the
  // video button can first show at a count of 2.
  ++MainModel::secretTreasurePopupCount;
  MainModel::SaveAllInfo();
  Run(ResetUI());
}

void PopupTreasure::FillChests() {
  // TakeGift relies on the best prize being first. With nine chests and a skin, six places are
  // left for coins, 7 times in 10, or hearts.
  if (!m_skin.empty()) m_gifts.push_back(Gift::BestPrize);
  m_gifts.insert(m_gifts.end(), {Gift::GoldPotion, Gift::Magnet});
  while (m_gifts.size() < m_objectItems.size())
    m_gifts.push_back(Random::Between(0, 10) < 7 ? Gift::Coins : Gift::Hearts);
}

Task PopupTreasure::ResetUI() {
  for (auto& item : m_objectItems) item->object->SetLocalScale(0);
  m_bestPrize->SetActive(!m_skin.empty());
  if (!m_skin.empty()) GameExtension::SetSkin(m_skinSpine, m_skin);
  // Hidden first, as OnUpdateKey starts the wait for this button only while it is inactive.
  m_buttonBack->SetActive(false);
  OnUpdateKey();
  co_await Frames(2);
  Tween growing;
  for (auto& item : m_objectItems) {
    growing = ScaleTo(item->object, 1, 0.5f).Ease(Ease::OutBack);
    co_await Seconds(0.1f);
  }
  co_await growing;
  // Taps count only from here, when the last chest has grown.
  m_canClick = true;
}

// --- Keys ---

void PopupTreasure::OnUpdateKey() {
  const int keys = MainModel::keyQuantity;
  if (!m_buttonBack->Active() && (keys <= 0 || m_gifts.size() <= 1)) m_showClose.Run(this, IShowButtonBack());
  m_buttonGet->SetActive(keys <= 0 && CanGetAds() &&
                         RemoteConfig::hideNineChestAd < MainModel::secretTreasurePopupCount);
  UpdateButtonGet();
  for (int i = 0; i < std::ssize(m_imageKeys); ++i) m_imageKeys[i]->SetActive(i < keys);
}

void PopupTreasure::UpdateButtonGet() {
  m_buttonGet->Get<Rect>()->SetWidth(m_addKeyState == 0 ? 300 : 400);
  for (int i = 0; i < std::ssize(m_keyButtonImages); ++i) m_keyButtonImages[i]->SetActive(i < KeysForVideo());
}

Task PopupTreasure::IShowButtonBack() {
  co_await Seconds(3);
  m_buttonBack->SetActive(true);
}

void PopupTreasure::GetKeyOnclick() {
  if (!CanGetAds()) return;
  PlayClick(*this);
  // The number of keys is fixed at the tap, 3 for the first video and 4 for the second, and they
  // are paid even if the popup is gone.
  AdsManager::api->ShowVideoReward("WATCH_AD_TREASURE_KEY", [self = Ref(this), keys = KeysForVideo()] {
    MainController::UpdateKeyTreasure(keys);
    TrackingManager::KeyTreasure();
    if (!self) return;
    ++self->m_addKeyState;
    // With keys in hand again, a pending back button is called off; OnUpdateKey starts its wait
    // anew when they run out.
    self->m_showClose.Stop();
    self->m_buttonBack->SetActive(false);
  });
}

// --- Opening a chest ---

void PopupTreasure::ItemOnclick(PopupTreasureItem* item) {
  if (!m_canClick) return;
  if (MainModel::keyQuantity <= 0) return RefuseWithoutKey();
  PlayClick(*this);
  // Each chest can be tapped open once, so m_gifts can't run empty before TakeGift.
  item->Get<Button>()->interactable = false;
  // Paid before the key flies, so the gift doesn't depend on the animation. The number of keys
  // falls only afterwards, because SendKey picks its key image by the old one.
  SendKey(item, Pay(TakeGift()));
  m_specialProcess->CountChest();
  MainController::UpdateKeyTreasure(-1);
}

void PopupTreasure::RefuseWithoutKey() {
  SoundManager::PlaySound(object->id, m_audioNotEnoughKey);
  // Ends a shake still running, so that quick taps don't start one from a tilted button.
  m_shake.Complete();
  m_shake = ShakeRotation(m_buttonGet, 0.5f, 6);
}

// The best prize waits for some chests, unless it is the last gift.
PopupTreasure::Gift PopupTreasure::TakeGift() {
  // With startBestPrize9Chest at 3, the first two chests can't give the prize while other gifts
  // are left: of three gifts, the draw is then between index 1 and 2.
  const bool tooEarly = ++m_chestOpenedInOnce < RemoteConfig::startBestPrize9Chest;
  const bool leaveFirst = tooEarly && m_gifts.front() == Gift::BestPrize && m_gifts.size() > 1;
  const auto taken = m_gifts.begin() + Random::Between(leaveFirst ? 1 : 0, std::ssize(m_gifts));
  const Gift gift = *taken;
  m_gifts.erase(taken);
  return gift;
}

PopupTreasure::Content PopupTreasure::Pay(Gift gift) {
  switch (gift) {
    case Gift::BestPrize:
      MainController::BuyCoinSkin(0, m_skin);
      return {ConfigLoader::instance->config.GetPlayerAvatar(m_skin, PlayMode::Normal, false), "", true};
    case Gift::Hearts: {
      const int hearts = AnyOf(HEART_REWARDS);
      MainController::UpdateHeart(hearts);
      return {m_spriteGifts[hearts == 1 ? 0 : 1], fmt::format("+{}", hearts)};
    }
    case Gift::Coins: {
      const int coins = AnyOf(COIN_REWARDS);
      MainController::UpdateCoin(coins);
      return {m_spriteGifts[2], fmt::format("+{}", coins)};
    }
    case Gift::GoldPotion:
      PlayerPrefController::AddBooster(BoosterType::GoldPotion, 1);
      return {m_spriteGifts[3], "+1"};
    case Gift::Magnet:
      PlayerPrefController::AddBooster(BoosterType::Magnet, 1);
      return {m_spriteGifts[4], "+1"};
  }
  return {};
}

// From the last key shown.
void PopupTreasure::SendKey(PopupTreasureItem* item, const Content& content) {
  // Two keys give index 1; with more keys than images the last image is used. Zero keys would give
  // -1, hence the check in ItemOnclick.
  const int last = std::min<int>(MainModel::keyQuantity, std::ssize(m_imageKeys)) - 1;
  Object* key = Instantiate(m_keyClone.Shared(), m_imageKeys[last]->Position(), Panel());
  // The content is captured by copy, since the caller's no longer exists when the key lands.
  MoveTo(key, Vec2(item->object->Position()), 0.5f).OnComplete([this, key, item, content] {
    OpenChest(item, content);
    Destroy(key);
  });
}

void PopupTreasure::OpenChest(PopupTreasureItem* item, const Content& content) {
  item->Open(content.icon, content.caption, content.isBest);
  if (content.isBest) Run(IHitSkin());
  if (m_specialProcess->object->Active()) Run(IShowProgress(item));
}

Task PopupTreasure::IShowProgress(Ref<PopupTreasureItem> item) {
  // CountChest ran with the tap already; ShowCount waits until the trail has come in.
  co_await item->IMoveTrailEffect(m_completedPositionTrail->Position(), 2);
  m_specialProcess->ShowCount();
}

Task PopupTreasure::IHitSkin() {
  co_await Seconds(1.5f);
  m_effectHitSkin->SetActive(true);
  m_skinSpine->Play("12_wow", true);
  co_await Seconds(5);
  m_skinSpine->Play("1_idle_inhome", true);
}
