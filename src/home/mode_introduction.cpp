/*
 * Keeps a queue of modes to announce and plays them one at a time. OnActive adds or removes a mode
 * and, if nothing is running, starts IShow for the front entry. When its icon has landed, IShow
 * asks for its own mode to be taken out, which leads back into OnActive and so to the next entry.
 * The panel is visible as long as the queue holds something.
 */
#include "home/mode_introduction.h"

#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"

COMPONENT(ModeIntroduction, Component) {
  FIELDS(m_moveInTime, m_moveOutTime, m_idleTime, m_panel, m_ramadan, m_redBlue, m_stickFight, m_premiumMode,
         m_dailyChallengeMode, m_buttonModeSelection, m_buttonDailyChallenge, m_iconStartPos);
}

void ModeIntroduction::Started() {
  m_panel->SetActive(false);
  DisableAllIcons();
  MainController::introduceNewModeEvent.Listen(this, &ModeIntroduction::OnActive);
}

void ModeIntroduction::DisableAllIcons() {
  for (Object* icon : m_panel->Children()) {
    icon->SetActive(false);
    // The last flight left its icon at a button, so each one goes back to the start; IFly restores
    // the scale.
    icon->Get<Rect>()->SetAnchored(m_iconStartPos);
  }
}

Object* ModeIntroduction::IconOf(PlayMode mode) const {
  switch (mode) {
    case PlayMode::Ramadan:
      return m_ramadan;
    case PlayMode::RedBlue:
      return m_redBlue;
    case PlayMode::StickFight:
      return m_stickFight;
    case PlayMode::PremiumMode:
      return m_premiumMode;
    case PlayMode::DailyChallenge:
      return MainModel::dailyChallengeInfo ? m_dailyChallengeMode.Get() : nullptr;
    default:
      return nullptr;
  }
}

void ModeIntroduction::OnActive(PlayMode mode, bool toShow, MainController::Callback callback) {
  // A mode stands in the queue at most once; a repeated request is ignored together with its
  // callback. The push invalidates this iterator, but toShow keeps the erase from running after
  // it.
  auto known = std::ranges::find(m_toShowModes, mode, &Introduction::mode);
  if (toShow && known == m_toShowModes.end()) m_toShowModes.push_back({mode, std::move(callback)});
  if (!toShow && known != m_toShowModes.end()) m_toShowModes.erase(known);

  m_panel->SetActive(!m_toShowModes.empty());
  if (m_toShowModes.empty() || m_showing) return;
  m_showing = true;
  auto& next = m_toShowModes.front();
  // The entry stays at the front while it is shown. Its callback is moved out because the entry is
  // erased before IShow calls it.
  Run(IShow(next.mode, std::exchange(next.callback, {})));
}

Task ModeIntroduction::IShow(PlayMode mode, MainController::Callback callback) {
  const bool daily = mode == PlayMode::DailyChallenge;
  ConfigLoader::instance->SavePlayedModes(mode, false);  // it is marked as new
  DisableAllIcons();
  if (daily) ShowChallengeWorld();
  if (Object* icon = IconOf(mode)) co_await IFly(icon, daily ? m_buttonDailyChallenge : m_buttonModeSelection);
  if (!daily) MainController::ActiveHandOnButton(PopupType::ModeSelection, true);
  // This has to come before the request below, or OnActive would return early and the queue would
  // stall.
  m_showing = false;
  MainController::IntroduceNewMode(mode, false, nullptr);  // the next one begins
  if (callback) callback();
}

void ModeIntroduction::ShowChallengeWorld() {
  const auto& challenge = MainModel::dailyChallengeInfo;
  const auto* world = challenge ? ConfigLoader::instance->GetWorldByIndex(challenge->m_currentWorld) : nullptr;
  if (!world || world->worldPrefab.empty()) return;
  auto* picture = m_dailyChallengeMode->GetInChildren<FigureView>(true);
  // The world's prefab is needed just for its figure, which the icon takes over before the
  // instance is destroyed.
  Object* island = Instantiate(Load<Template>(world->worldPrefab).Shared(), m_dailyChallengeMode);
  picture->figure = island->GetInChildren<FigureView>(true)->figure;
  Destroy(island);
}

Task ModeIntroduction::IFly(Ref<Object> icon, Ref<Object> target) {
  constexpr float kMaskAlpha = 0.6f, kMaskFadeTime = 0.8f;
  auto* mask = m_panel->Get<ImageView>();
  // The next introduction doesn't wait for the mask's fade: with m_moveOutTime at 0.5, 0.3 seconds
  // of it would still be left to clear the new mask.
  KillTweens(mask);
  mask->color = Color(0, 0, 0, kMaskAlpha);
  icon->SetActive(true);
  icon->SetLocalScale(1);
  co_await AnchoredTo(icon, {0, 0}, m_moveInTime).Ease(Ease::OutBack);
  co_await Seconds(m_idleTime);
  FadeTo(mask, 0, kMaskFadeTime);
  MoveTo(icon, Vec2(target->Position()), m_moveOutTime);
  co_await ScaleTo(icon, 0, m_moveOutTime);
}
