/*
 * Runs the skin store around m_skinSelected, the skin in focus. ShowTab opens a page and hands it
 * OnSeclect as its callback; each selection dresses the ball, and OffersFor decides which buttons
 * go with it. Coin skins sell at their own prices or, if a common price is configured, by a random
 * draw that walks along the cells in DelayStroke. While m_scrolling marks that walk, selections
 * still change the ball but offer nothing.
 */
#include "meta/store/popup_skin.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "core/remote/remote_config.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(PopupSkin, PopupBase) {
  FIELDS(m_togglePremium, m_tabPremiumSkins, m_tabCoinSkins, m_tabRescueSkin, m_textPremiumSkins, m_textCoinSkins,
         m_textRescueSkins, m_ball, m_randomLabel, m_buttonBuy, m_buttonTry, m_buttonSelect, m_buttonGet,
         m_buttonBuyAllCoinSkins, m_buyAllCoinSkinsLabel, m_textGetFrom, m_textEquipped, m_buttonUnique,
         m_buttonTreasure, m_activeColor, m_deactiveColor, m_strokeImage, m_effFirework, m_blockInput,
         m_audioGetCoinSkin, m_audioPop);
  METHODS(TabPremiumSkinOnclick, TabCoinSkinOnclick, TabRescueSkinOnclick, BuyCoinSkinOnclick, TrySkinOnclick,
          GetSkinOnclick, SelectSkinOnclick, GetAllCoinSkinsOnClick, UniqueOnClick, IconTreasureOnClick);
}

namespace {

constexpr char S_GET_ALL_BUTTON_LABEL[] = "GET ALL\n({}/{})";
constexpr std::size_t kCellsOfTwoRows = 8;
constexpr float kHeightOfTwoRows = 474, kScrollTime = 0.5f, kStepTime = 0.1f;

// A common price above 0 turns buying into a random draw; otherwise each skin costs what its own
// row says.
bool RandomCoinSkin() { return RemoteConfig::shopCoinSkinConfig.priceCoin > 0; }

bool EnoughVideosForAll() {
  return MainModel::shopCoinSkinsGetAllCount >= RemoteConfig::shopCoinSkinConfig.adsGetAllSkinCount;
}

// Either enough videos or owning every coin skin completes the offer, so it also goes away for a
// player who bought them one by one.
bool GetAllCoinSkinsCompleted() {
  return EnoughVideosForAll() || std::ranges::all_of(MainModel::storeConfig.coin_skins,
                                                     [](auto& row) { return MainModel::IsSkinUnlock(row.skin); });
}

void GiveAllCoinSkins() {
  // Owned skins are skipped, so a repeated call adds just those still locked.
  for (auto& row : MainModel::storeConfig.coin_skins)
    if (!MainModel::IsSkinUnlock(row.skin)) MainModel::BuySkin(row.skin);
}

void ScrollTwoRows(Rect* grid) {
  // The grid may move no further than its height less that of its frame. With 1200 in a frame of
  // 700 the end is 500, so from 474 it goes to 500 and not to 948. A grid shorter than its frame
  // gives a negative end, which counts as 0.
  float end = grid->ActualSize().y - grid->object->Parent()->Get<Rect>()->ActualSize().y;
  AnchoredYTo(grid->object, std::min(grid->Anchored().y + kHeightOfTwoRows, std::max(end, 0.0f)), kScrollTime);
}

}  // namespace

void PopupSkin::Started() { Run(DelayStart()); }

Task PopupSkin::DelayStart() {
  co_await Frames(2);
  m_togglePremium->Set(true);
}

// --- Pages ---

void PopupSkin::TabPremiumSkinOnclick(Ref<Component> toggle) { ShowTab(toggle, m_tabPremiumSkins); }
void PopupSkin::TabCoinSkinOnclick(Ref<Component> toggle) { ShowTab(toggle, m_tabCoinSkins); }
void PopupSkin::TabRescueSkinOnclick(Ref<Component> toggle) { ShowTab(toggle, m_tabRescueSkin); }

void PopupSkin::ShowTab(Component* toggle, SkinTab* shown) {
  // Calls for a toggle that isn't on are ignored, so the tab being left doesn't open its page
  // again.
  if (!As<Toggle>(toggle)->On()) return;
  PlayClick(*this);
  // The stroke sits in a cell of the coin page, so it is taken back before that page is hidden. A
  // draw under way ends too.
  if (shown != m_tabCoinSkins) StopStroke();
  for (auto [tab, caption] : {std::pair<SkinTab*, TextView*>{m_tabPremiumSkins, m_textPremiumSkins},
                              {m_tabCoinSkins, m_textCoinSkins},
                              {m_tabRescueSkin, m_textRescueSkins}}) {
    tab->object->SetActive(tab == shown);
    caption->color = tab == shown ? m_activeColor : m_deactiveColor;
  }
  ShowGetAll();
  // Comes after the loop because OffersFor picks its rules by the page that is active when a skin
  // is selected.
  shown->Init([this](const std::string& skin) { OnSeclect(skin); });
}

// --- The skin in focus ---

PopupSkin::Offers PopupSkin::OffersFor(const std::string& skin) const {
  const bool owned = MainModel::IsSkinUnlock(skin), worn = skin == MainModel::currentSkin();
  // The starting point for each page: an owned skin can be selected unless it is worn. The
  // branches below add the ways to get one that isn't owned.
  Offers offers{.select = owned && !worn, .equipped = worn};
  if (m_tabCoinSkins->object->Active()) {
    // The draw here merely tells whether a skin is left, and its result is dropped; the purchase
    // draws for itself.
    offers.buy = !owned && !worn && !GetRandomCoinSkin().empty();
  } else if (m_tabRescueSkin->object->Active()) {
    auto* captive = MainModel::storeConfig.GetRescueSkin(skin);
    offers.tryOn = !owned && !RemoteConfig::hideTryRescueSkin;
    // A captive of level 30 can be had from map level 30 on, but not at 29. Without a rescue row
    // there is nothing to get.
    offers.get = !owned && captive && ConfigLoader::instance->fakeMapLevel() >= captive->level;
  } else if (GameExtension::IsPremiumSkin(skin)) {
    offers.tryOn = !owned;
    // Replaces the starting value, so an owned premium skin keeps its select button even while it
    // is worn.
    offers.select = owned;
  } else if (GameExtension::IsTreasureSkin(skin)) {
    offers.fromTreasure = !owned;
  } else if (GameExtension::IsUniqueSkin(skin)) {
    offers.fromUnique = !owned && !worn;
  }
  return offers;
}

void PopupSkin::OnSeclect(const std::string& skin) {
  GameExtension::SetSkin(m_ball, skin);
  m_aura.Show(m_ball, FindSkillDisplay(skin));
  // The stroke stays on the skin just drawn until another one is selected.
  if (!m_scrolling && skin != m_skinSelected) m_strokeImage->object->SetActive(false);
  m_skinSelected = skin;
  // Buttons stay hidden at each step of a draw, and the equipped text keeps the state it had, so
  // nothing flickers as the focus runs along the cells.
  const Offers offers = m_scrolling ? Offers{.equipped = m_textEquipped->Active()} : OffersFor(skin);
  for (auto [part, shown] : {std::pair{m_buttonBuy, offers.buy},
                             {m_randomLabel, offers.buy && RandomCoinSkin()},
                             {m_buttonTry, offers.tryOn},
                             {m_buttonGet, offers.get},
                             {m_buttonSelect, offers.select},
                             {m_textEquipped, offers.equipped},
                             {m_textGetFrom, offers.fromUnique || offers.fromTreasure},
                             {m_buttonUnique, offers.fromUnique},
                             {m_buttonTreasure, offers.fromTreasure}})
    part->SetActive(shown);
  ShowPrice(skin);
  if (!m_scrolling) ShowGetAll();
}

void PopupSkin::ShowPrice(const std::string& skin) {
  // A skin without a coin row leaves the old price text in place.
  if (auto* row = MainModel::storeConfig.GetCoinSkin(skin))
    m_buttonBuy->Find("text-price")->Get<TextView>()->text =
        GameUtils::CoinToString(RandomCoinSkin() ? RemoteConfig::shopCoinSkinConfig.priceCoin : row->price);
}

void PopupSkin::TrySkinOnclick() {
  PlayClick(*this);
  // The skin is copied at the click, since the focus can move on before the video ends.
  AdsManager::api->ShowVideoReward([skin = m_skinSelected] { MainController::TrySkin(skin, true); });
}

void PopupSkin::GetSkinOnclick() {
  PlayClick(*this);
  auto take = [skin = m_skinSelected] {
    MainController::BuyCoinSkin(0, skin);
    MainController::SelectSkin(skin);
    TrackingManager::WatchAdsUnlockSkin(skin);
  };
  // Holds its own copy of the skin, so the log names the one that was clicked.
  auto report = [skin = m_skinSelected] { TrackingManager::Log("IMPRESSION_WATCH_AD_UNLOCK_SKIN", {{"skin", skin}}); };
  AdsManager::api->ShowVideoReward("WATCH_AD_UNLOCK_SKIN", take, {}, report);
}

void PopupSkin::SelectSkinOnclick() {
  PlayClick(*this);
  MainController::SelectSkin(m_skinSelected);
}

// --- Where the others are earned ---

void PopupSkin::SendTo(PopupType store) {
  PlayClick(*this);
  MainController::ActiveHandOnButton(store, true);
  Close();
}

void PopupSkin::UniqueOnClick() {
  SendTo(PopupType::UniqueSkinStore);
  TrackingManager::ImpressionIconUnique();
}

void PopupSkin::IconTreasureOnClick() {
  SendTo(PopupType::Treasure);
  TrackingManager::ImpressionIconTreasure();
}

// --- All coin skins for some videos ---

void PopupSkin::ShowGetAll() {
  // Reads which page is active, so ShowTab calls this after switching the pages.
  m_buttonBuyAllCoinSkins->SetActive(m_tabCoinSkins->object->Active() && !GetAllCoinSkinsCompleted());
  m_buyAllCoinSkinsLabel->text = fmt::format(S_GET_ALL_BUTTON_LABEL, MainModel::shopCoinSkinsGetAllCount,
                                             RemoteConfig::shopCoinSkinConfig.adsGetAllSkinCount);
}

void PopupSkin::GetAllCoinSkinsOnClick() {
  PlayClick(*this);
  AdsManager::api->ShowVideoReward("SHOP_COIN_SKINS_GET_ALL", [self = Ref(this)] {
    // Counting, saving and giving come before the check of self, so a video that ends after the
    // store has closed still counts. With 5 needed, the fifth video gives the skins and the first
    // four just raise the label.
    ++MainModel::shopCoinSkinsGetAllCount;
    MainModel::SaveAllInfo();
    TrackingManager::ShopCoinSkinGetAllWatchAd();
    if (EnoughVideosForAll()) GiveAllCoinSkins();
    if (!self) return;
    self->ShowGetAll();
    // A page that hasn't started yet is left alone.
    if (EnoughVideosForAll() && self->m_tabCoinSkins->Started()) self->m_tabCoinSkins->Refresh();
  });
}

// --- Buying ---

std::string PopupSkin::GetRandomCoinSkin() {
  std::vector<std::string> left;
  // Skin "1" is kept out of the draw even if it isn't owned.
  for (auto& row : MainModel::storeConfig.coin_skins)
    if (row.skin != "1" && !MainModel::IsSkinUnlock(row.skin)) left.push_back(row.skin);
  return left.empty() ? "" : PickRandom(left);
}

void PopupSkin::BuyCoinSkinOnclick() {
  PlayClick(*this);
  if (!RandomCoinSkin()) return BuySkinAtItsPrice();
  std::string skin = GetRandomCoinSkin();
  // A second click during a draw ends here, as does one with no skin left, so the running draw
  // isn't restarted.
  if (m_scrolling || skin.empty()) return;
  // The balance is checked before the walk, but the coins are taken at its end.
  if (MainModel::totalCoin < RemoteConfig::shopCoinSkinConfig.priceCoin)
    return MainController::OpenPopup(PopupType::WatchAds, true);
  TrackingManager::BuyCoinSkinRandom(skin);
  // The slot keeps hold of the walk so that StopStroke can end it.
  m_randomSkinRoutine.Run(this, DelayStroke(skin));
}

void PopupSkin::BuySkinAtItsPrice() {
  // The skin in focus may have no coin row, and then nothing is sold.
  auto* row = MainModel::storeConfig.GetCoinSkin(m_skinSelected);
  if (!row) return;
  if (MainModel::totalCoin < row->price) return MainController::OpenPopup(PopupType::WatchAds, true);
  MainController::BuyCoinSkin(row->price, row->skin);
  MainController::SelectSkin(row->skin);
}

// Goes from cell to cell up to the drawn one, and buys it there.
Task PopupSkin::DelayStroke(std::string skin) {
  // Set before the first wait, so that selections made from here on count as part of the draw.
  m_scrolling = true;
  m_blockInput->SetActive(true);
  if (m_effFirework) m_effFirework->SetActive(false);
  auto allCells = [this] { return m_tabCoinSkins->Started(); };
  // The walk goes over the page's cells, so it waits until the page has started.
  co_await WaitUntil(allCells);

  Object* grid = m_tabCoinSkins->m_content;
  AnchoredYTo(grid, 0, 0.25f);
  // Clicking a cell brings its skin into focus, and the walk stops once that is the drawn one. The
  // test for i == 0 visits the first cell even if the drawn skin was in focus before. If no cell
  // has the skin, the walk ends after the last cell and the skin is bought all the same.
  for (std::size_t i = 0; i < m_tabCoinSkins->Items().size() && (i == 0 || m_skinSelected != skin); ++i) {
    StoreSkinItem* item = m_tabCoinSkins->Items()[i];
    // The grid moves on at cells 8, 16 and so on, just before the walk enters rows that may lie
    // below the frame.
    if (i > 0 && i % kCellsOfTwoRows == 0) ScrollTwoRows(grid->Get<Rect>());
    m_tabCoinSkins->ItemOnclick(item);
    ActiveStroke(item->object);
    SoundManager::PlaySound(object->id, m_audioPop);
    co_await Seconds(kStepTime);
  }

  // Must be cleared before OnSeclect, which would otherwise keep the buttons hidden. The purchase
  // also comes first, so that the new skin is offered as owned.
  m_scrolling = false;
  MainController::BuyCoinSkin(RemoteConfig::shopCoinSkinConfig.priceCoin, skin);
  OnSeclect(skin);
  if (m_effFirework) m_effFirework->SetActive(true);
  SoundManager::PlaySound(object->id, m_audioGetCoinSkin);
  co_await NextFrame();
  m_blockInput->SetActive(false);
}

void PopupSkin::ActiveStroke(Object* targetItem) {
  m_strokeImage->object->SetActive(true);
  // As a child of the cell, the stroke moves along when the grid scrolls. Its size, scale and
  // anchor are then set anew for this parent.
  m_strokeImage->object->SetParent(targetItem, Keep::Local);
  m_strokeImage->ToNativeSize();
  m_strokeImage->object->SetLocalScale(1);
  m_strokeImage->Get<Rect>()->SetAnchored({0, 0});
  m_strokeImage->object->SetFirst();
}

// Also in the middle of a draw, which then costs and gives nothing.
void PopupSkin::StopStroke() {
  // A stopped walk never reaches its own last lines, so the flag and the input block are cleared
  // here. Without that, the store would stay blocked.
  m_randomSkinRoutine.Stop();
  m_scrolling = false;
  m_blockInput->SetActive(false);
  // Back under the panel, the stroke no longer depends on the cell it marked.
  m_strokeImage->object->SetParent(Panel(), Keep::Local);
  m_strokeImage->object->SetActive(false);
}
