#include "home/daily_challenge_button.h"

#include "core/config/config_loader.h"
#include "core/main_model.h"

COMPONENT(DailyChallengeButton, Component) { FIELDS(m_buttonDailyChallengeMode, m_island, m_dailyChallengeTimer); }

void DailyChallengeButton::Started() {
  m_showDailyChallengeIntro = MainModel::InitDailyChallengeInfo();
  if (MainModel::dailyChallengeInfo && !m_showDailyChallengeIntro) Show();
}

void DailyChallengeButton::Introduced() {
  if (!std::exchange(m_showDailyChallengeIntro, false)) return;
  auto* group = m_buttonDailyChallengeMode->Get<CanvasGroup>();
  group->alpha = 0.1f;
  FadeTo(group, 1, 0.2f);
  Show();
}

void DailyChallengeButton::Show() {
  m_buttonDailyChallengeMode->SetActive(true);
  MakeIsland();
  Run(ICountDown(), Until::Destroyed);
}

void DailyChallengeButton::MakeIsland() {
  auto* world = ConfigLoader::instance->GetWorldByIndex(MainModel::dailyChallengeInfo->m_currentWorld);
  if (!world || world->levelPrefab.empty()) return;
  Object* island = Instantiate(Load<Template>(world->levelPrefab).Shared(), m_island);
  island->SetLocalPosition(Vec2());
  island->SetLocalScale(0.7f);
  if (auto* button = island->Get<Button>()) Destroy(button);  // a part of this button's picture
}

Task DailyChallengeButton::ICountDown() {
  for (;;) {
    const bool ended = MainModel::dailyChallengeInfo->DailyChallengeEnded();
    m_dailyChallengeTimer->text = MainModel::dailyChallengeInfo->TimeString();
    if (ended) co_return;
    co_await Seconds(1);
  }
}
