/*
 * Leads the chest that has its turn through filling, waiting, opening and leaving. ShowChest reads
 * it from the save and runs IScheduleChest, which counts down and then unlocks the button. A tap
 * claims the chest, which pays, and IOpenChest then presents the gift. Opening and an unused last
 * window both end in HideChest, whose clip calls HideChestComplete to bring the next chest, unless
 * a cutscene runs or the chain rests.
 */
#include "meta/rewards/idle_chest_manager.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "play/cutscene/cut_scene_controller.h"
#include "services/ads/ads_manager.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(IdleChestManager, Component) {
  FIELDS(m_chestConditions, m_chestReward, m_chestSpine, m_skinRewardSpine, m_timerText, m_button, m_iconAds, m_avatar,
         m_coinHeartDisplay, m_rewardIcons, m_itemGoldPotion, m_coinCompleteHolder, m_moveChestEase);
  METHODS(OnChestClick, HideChestComplete, MoveChestToCenter);
}

namespace {
constexpr Vec2 kOnTheLeft{130, -320}, kOnTheRight{-130, -280};  // from the screen's upper corner
constexpr int kHeartIcon = 0, kCoinIcon = 1;
// 59:59, the most that minutes and seconds can show. A longer time stands at this until less than
// an hour is left.
constexpr int kLongestShown = 59 * 60 + 59;

// On the side where the big form's countdown isn't.
bool OnTheRight() { return !RemoteConfig::showX4ExtendRight; }

// LocalMoveTo works in the space of the item's parent, so the target's position is converted into
// it.
Vec2 PlaceBeside(const Object* item, const Object* target) { return item->Parent()->ToLocal(target->Position()); }
}  // namespace

void IdleChestManager::Created() {
  auto* place = Get<Rect>();
  place->SetAnchor({OnTheRight() ? 1.0f : 0.0f, 1});
  place->SetAnchored(OnTheRight() ? kOnTheRight : kOnTheLeft);
  // The finish of a transition is ignored on purpose of the flag: it is cleared when the game
  // scene's UI becomes active again, by the listener below.
  CutSceneController::transitionEvent.Listen(this, [this](bool, float, bool finish) {
    if (!finish) m_inCutscene = true;
  });
  GameController::activateUIGameSceneEvent.Listen(this, [this](bool toActive) { m_inCutscene = !toActive; });
}

// The display hides the chest at times, and what it was doing ends with that.
void IdleChestManager::Enabled() {
  // An opening cut short by the hiding never reaches HideChestComplete, and a flag left set would
  // block every later tap.
  m_claiming = false;
  for (Object* part : {m_coinHeartDisplay.Get(), m_itemGoldPotion.Get(), m_skinRewardSpine->object->Parent()})
    part->SetActive(false);
  ShowChest();
}

// --- Filling ---

void IdleChestManager::ShowChest() {
  // Built anew each time, as the index in the save has moved on after a claim.
  m_chest = IdleChest(m_chestConditions, m_chestReward);
  // The figure's skins are numbered from 1, the chests from 0.
  GameExtension::SetSkin(m_chestSpine, std::to_string(m_chest.Index() + 1));
  m_iconAds->SetActive(m_chest.NeedsAds());
  PlaySide("idle-chest-show");
  m_counting.Run(this, IScheduleChest());
}

void IdleChestManager::PlaySide(const std::string& clip) {
  Get<ClipPlayer>()->Play(OnTheRight() ? clip : clip + "-left");
}

Task IdleChestManager::IScheduleChest() {
  std::function<void(int)> show = [this](int seconds) {
    m_timerText->text = TimeExtension::FormatTime(FormatTimeType::MinSec, std::min(seconds, kLongestShown));
  };
  m_button->interactable = false;
  m_timerText->object->Parent()->SetActive(true);
  m_chestSpine->Play("idle", true);
  // If the chest is full already, the window is kept, so hiding and showing the display doesn't
  // grant another hour.
  if (!m_chest.Ready()) IdleChest::LastWindow().Forget();  // it opens when the chest is full
  co_await ICountDown(m_chest.Filling(), show, [] {});

  m_button->interactable = true;
  m_chestSpine->Play("ready", true);
  m_timerText->text = "Ready";
  if (!m_chest.IsLast()) co_return;
  // The window begins when the full chest is first shown here, not at the moment it filled while
  // the game was closed.
  co_await ICountDown(IdleChest::LastWindow(), show, [] {});
  // Nobody took the last chest in its hour: the chain ends without paying. The index stays at the
  // last chest until ChainRests deletes it after the rest.
  m_button->interactable = false;
  IdleChest::EndChain();
  HideChest();
}

void IdleChestManager::HideChest() {
  m_coinHeartDisplay->SetActive(false);
  PlaySide("idle-chest-hide");
}

void IdleChestManager::HideChestComplete() {
  m_claiming = false;
  if (m_inCutscene)
    object->SetActive(false);  // the display shows it again
  else if (!IdleChest::ChainRests())
    ShowChest();
}

// --- Opening ---

void IdleChestManager::OnChestClick() {
  if (m_claiming || !m_chest.Ready()) return;
  // After a video this object may be gone or hidden. The copied chest still pays and is tracked
  // then, and just the opening is left out.
  auto claim = [self = Ref(this), chest = m_chest] {
    const auto gift = chest.Claim();
    if (!gift) return;
    TrackingManager::ImpressionIdleChestIngame(chest.Index());
    if (chest.NeedsAds()) TrackingManager::WatchAdIngameIdleChest();
    if (self && self->ActiveAndOn()) self->Run(self->IOpenChest(*gift));
  };
  m_chest.NeedsAds() ? AdsManager::api->ShowVideoReward("WATCH_AD_INGAME_IDLE_CHEST", claim) : claim();
}

Task IdleChestManager::IOpenChest(IdleChestGift gift) {
  m_claiming = true;
  // Otherwise the last chest's window could run out during the opening, and IScheduleChest would
  // end the chain and hide the chest a second time.
  m_counting.Stop();
  m_button->interactable = false;
  m_iconAds->SetActive(false);
  m_timerText->object->Parent()->SetActive(false);
  co_await m_chestSpine->Play("open", false);
  Present(gift);
  co_await Seconds(2);
  HideChest();
}

// Runs in real time, so it moves even while game time stands still. It claims nothing, it just
// plays the opening at the end.
void IdleChestManager::MoveChestToCenter() {
  constexpr float kTime = 2;
  ScaleTo(object, 2, kTime).RealTime();
  LocalMoveTo(object, PlaceBeside(object, m_coinCompleteHolder), kTime)
      .Ease(m_moveChestEase)
      .RealTime()
      .OnComplete([this] { m_chestSpine->Play("open", false); });
}

// It is paid already.
void IdleChestManager::Present(const IdleChestGift& gift) {
  switch (gift.type) {
    case IdleRewardType::Coin:
      ShowCoinHeartDisplay(gift.value, kCoinIcon);
      return GameController::GetCoinAdsIngame(gift.value, object->Position());
    case IdleRewardType::Heart:
      ShowCoinHeartDisplay(gift.value, kHeartIcon);
      // The event takes the new total, which already contains the gift, while the display above
      // shows the amount won.
      return GameController::updateHeartEvent(MainModel::totalHeart, object->Position());
    case IdleRewardType::Skin:
      return ShowSkinReward(gift.skin);
    case IdleRewardType::GoldPotion:
      return FlyGoldPotion();
  }
}

void IdleChestManager::ShowCoinHeartDisplay(int value, int iconIndex) {
  Object* display = m_coinHeartDisplay;
  display->SetActive(true);
  display->Find("text")->Get<TextView>()->text = fmt::format("+{}", value);
  display->Find("icon")->Get<ImageView>()->image = m_rewardIcons.at(iconIndex);
  // Place and scale are set back before each show, since the last one left the display 100 higher
  // and at full size.
  display->Get<Rect>()->SetAnchored({0, 0});
  display->SetLocalScale(0);
  ScaleTo(display, 1, 0.5f).Ease(Ease::OutBack);
  AnchoredYTo(display, 100, 0.5f);
}

void IdleChestManager::FlyGoldPotion() {
  Object* potion = m_itemGoldPotion;
  auto* look = potion->Get<CanvasGroup>();
  potion->SetActive(true);
  potion->Get<Rect>()->SetAnchored({0, 0});
  potion->SetLocalScale(0);
  // The last flight faded it to 0, and without this a second potion would fly unseen.
  look->alpha = 1;
  Sequence flight(potion);
  flight.Append(ScaleTo(potion, 1, 0.1f));
  flight.Append(LocalMoveTo(potion, PlaceBeside(potion, m_avatar), 0.8f).Ease(Ease::InCubic));
  flight.Append(ScaleTo(potion, 0, 0.5f)).Join(FadeTo(look, 0, 0.5f));
}

void IdleChestManager::ShowSkinReward(const std::string& skin) {
  Object* ball = m_skinRewardSpine->object->Parent();
  ball->SetActive(true);
  GameExtension::SetSkin(m_skinRewardSpine, skin);
  ball->Get<Rect>()->SetAnchored({0, 0});
  ball->SetLocalScale(0);
  // Four seconds in all: one up, one down, half a second to swell, one of waiting and half a
  // second to the avatar.
  Sequence way(ball);
  way.Append(AnchoredYTo(ball, 100, 1).Ease(Ease::OutBack)).Join(ScaleTo(ball, 1, 0.5f));
  way.Append(AnchoredYTo(ball, 0, 1));
  way.Append(ScaleTo(ball, 1.3f, 0.5f).Ease(Ease::OutBack)).AppendWait(1);
  way.Append(LocalMoveTo(ball, PlaceBeside(ball, m_avatar), 0.5f)).Join(ScaleTo(ball, 0, 0.5f).Ease(Ease::InBack));
}
