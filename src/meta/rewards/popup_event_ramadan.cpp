/*
 * Fills a bar and its chests from the player's star total, and records each opened chest by its
 * index, written as a string, so that the next opening shows it as opened. Play goes to the
 * event's view.
 */
#include "meta/rewards/popup_event_ramadan.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"

COMPONENT(PopupEventRamadan, PopupBase) {
  FIELDS(m_processImage, m_processText, m_chests);
  METHODS(PlayOnClick);
}

namespace {
constexpr int kStarsOfBar = 30;
}

void PopupEventRamadan::Started() {
  const int stars = MainModel::GetTotalRamadanStars();
  m_processImage->fill = static_cast<float>(stars) / kStarsOfBar;
  m_processText->text = fmt::format("{}/{}", stars, kStarsOfBar);
  const auto& claimed = MainModel::ramadanRewardChestClaimed;
  for (int i = 0; i < std::ssize(m_chests); ++i) {
    const std::string index = std::to_string(i);
    // The same total goes to each chest, which compares it with its own condition; 15 stars fill
    // half the bar.
    m_chests[i]->Init(std::ranges::find(claimed, index) != claimed.end(), stars);
    m_chests[i]->openedEvent.Listen(this, [index] { MainModel::UpdateRamadanRewardChestClaimed(index); });
  }
}

void PopupEventRamadan::PointerDown() {
  for (auto& chest : m_chests) chest->HideRewardPreview();
}

void PopupEventRamadan::PlayOnClick() {
  PlayClick(*this);
  MainController::ShowRamadanView();
  ConfigLoader::instance->SavePlayedModes(PlayMode::Ramadan, true);
  Close();
}
