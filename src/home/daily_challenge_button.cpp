/*
 * Shows the way to the daily challenge with a picture of its world and a countdown. A known
 * challenge is shown by Started. For a new one, MakeRoom first has to hold the place invisibly,
 * and Introduced then fades the button in and calls Show.
 */
#include "home/daily_challenge_button.h"

#include "core/config/config_loader.h"
#include "core/main_model.h"
#include "home/maps/world_level_island.h"

COMPONENT(DailyChallengeButton, Component) { FIELDS(m_buttonDailyChallengeMode, m_island, m_dailyChallengeTimer); }

void DailyChallengeButton::Started() {
  m_showDailyChallengeIntro = MainModel::InitDailyChallengeInfo();
  if (MainModel::dailyChallengeInfo && !m_showDailyChallengeIntro) Show();
}

void DailyChallengeButton::MakeRoom() {
  auto* group = m_buttonDailyChallengeMode->Get<CanvasGroup>();
  // Transparent instead of inactive, so that the button already has its place while it can't be
  // seen or tapped.
  group->alpha = 0;
  group->takesTaps = false;
  m_buttonDailyChallengeMode->SetActive(true);
}

void DailyChallengeButton::Introduced() {
  // Clearing the flag here makes a second call do nothing; otherwise another island and another
  // countdown would be added.
  if (!std::exchange(m_showDailyChallengeIntro, false)) return;
  auto* group = m_buttonDailyChallengeMode->Get<CanvasGroup>();
  group->takesTaps = true;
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
  // Without a world or prefab only the picture is missing; the countdown still runs.
  if (!world || world->levelPrefab.empty()) return;
  auto* island = Instantiate(Load<Template>(world->levelPrefab).Shared(), m_island)->Get<WorldLevelIsland>();
  island->object->SetLocalPosition(Vec2());
  island->object->SetLocalScale(0.7f);
  island->UpdateText("");
  island->UpdateIcon(false);
  island->DisplayStar(false, 0);
  island->UpdateCrown(false, false);
  island->ActivateFlag(false);
  for (auto* button : island->object->GetAllInChildren<Button>(true)) Destroy(button);  // just a picture here
}

Task DailyChallengeButton::ICountDown() {
  for (;;) {
    // Asked before the text is written, so the text written last dates from after the end and no
    // stale remaining time stays on show.
    const bool ended = MainModel::dailyChallengeInfo->DailyChallengeEnded();
    m_dailyChallengeTimer->text = MainModel::dailyChallengeInfo->TimeString();
    if (ended) co_return;
    co_await Seconds(1);
  }
}
