/*
 * Runs four separate parts of the home screen: the coin count, the loading cover, the pause while
 * offline and the player's ball. Coins, cover and skin follow events of MainController, while the
 * connection is polled by a task.
 */
#include "home/home_widgets.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/remote/remote_config.h"

COMPONENT(CoinBarUI, Component) { FIELDS(m_textCoin); }
COMPONENT(CircleLoading, Component) { FIELDS(m_fader); }
COMPONENT(InternetUI, Component) { FIELDS(m_panel); }
COMPONENT(BallUi, Component) { FIELDS(m_spine, m_idleTime, m_animations); }

// --- Coins ---

void CoinBarUI::Created() { MainController::updateCoinEvent.Listen(this, &CoinBarUI::OnUpdateCoin); }

void CoinBarUI::Started() { MainController::UpdateCoin(0); }  // counts up from nothing as the screen opens

void CoinBarUI::OnUpdateCoin(int coin) {
  auto show = [this](int value) {
    // Kept up to date at each step, so a tween cut short at 140 on its way from 100 to 200 is
    // followed by one that starts at 140.
    m_currentCoins = value;
    m_textCoin->text = GameUtils::CoinToString(value);
  };
  m_coinTween.Kill();
  if (coin == m_currentCoins)
    show(coin);
  else
    m_coinTween = TweenValue(this, m_currentCoins, coin, 1, show);
}

// --- Loading ---

void CircleLoading::Created() { MainController::activeLoadingEvent.Listen(this, &CircleLoading::OnActive); }

void CircleLoading::OnActive(bool active, int childIndex) {
  m_fader->SetActive(active);
  int index = 0;
  for (Object* look : m_fader->Children()) look->SetActive(index++ == childIndex);
  // The hiding task of an earlier loading would otherwise cut this one short.
  StopTasks();
  if (active) Run(IHideLater());
}

Task CircleLoading::IHideLater() {
  co_await Seconds(5);
  m_fader->SetActive(false);
}

// --- Connection ---

void InternetUI::Started() { Run(IWatch()); }

Task InternetUI::IWatch() {
  for (;;) {
    if (NetworkReachable()) {
      m_hold.Release();
      m_panel->SetActive(false);
    } else if (RemoteConfig::showNoInternet && MainModel::readyToCheckInternet && !m_panel->Active()) {
      m_hold = TimeHold(this);
      m_panel->SetActive(true);
    }
    // Real time, since the hold stops the game's own and the loop must still notice that the
    // connection is back.
    co_await RealSeconds(5);
  }
}

// --- The ball ---

void BallUi::Created() {
  m_spine->SetSkin(MainModel::currentSkin());
  MainController::changeSkinEvent.Listen(this, [this](std::string, std::string newSkin) { m_spine->SetSkin(newSkin); });
}

void BallUi::Started() {
  if (!m_customAnim) Run(IIdle());
}

Task BallUi::IIdle() {
  for (;;) {
    m_spine->Play("1_idle_inhome", true);
    co_await Seconds(m_idleTime);
    co_await m_spine->Play(PickRandom(m_animations), false);
  }
}

void BallUi::SetAnimation(const std::string& animation) {
  // Keeps Started from beginning the idle loop if this call comes first; StopTasks ends a loop
  // that already runs.
  m_customAnim = true;
  StopTasks();
  m_spine->Play(animation, true);
}
