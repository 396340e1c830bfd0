/*
 * Shows a waiting chest on its button shortly after the home screen starts, and hides it when the
 * popup for claiming it opens. The show task runs in m_showing, so that the popup can stop it at
 * whatever point it has reached.
 */
#include "home/pre_treasure_button.h"

#include "core/config/config_loader.h"
#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"

COMPONENT(PreTreasureButton, Component) { FIELDS(m_buttonPreTreasure, m_spine); }

namespace {
constexpr Vec2 kBelowScreen{0, -800};
constexpr float kKeyArrivalScale = 1.5f;

// True just for a first win of the level that holds the treasure. After a loss or a replay the
// chest appears without its flight.
bool JustFound() {
  const auto& result = MainModel::levelResult;
  return result && result->isComplete && !result->isReplay &&
         result->fakeLevelIndex == MainModel::availablePreTreasureLevel;
}
}  // namespace

void PreTreasureButton::Created() { MainController::openPopupEvent.Listen(this, &PreTreasureButton::OnOpenPopup); }

void PreTreasureButton::Started() {
  if (MainModel::availablePreTreasureLevel >= 0) m_showing.Run(this, IShow(), Until::Destroyed);
}

void PreTreasureButton::OnOpenPopup(PopupType type, bool) {
  if (type != PopupType::ClaimPreTreasure) return;
  m_showing.Stop();
  m_buttonPreTreasure->SetActive(false);
}

Task PreTreasureButton::IShow() {
  // Taken before the wait, so that a result which changes meanwhile has no effect.
  const bool justFound = JustFound();
  co_await Seconds(0.5f);
  const PreTreasure* treasure = ConfigLoader::instance->GetTreasure(MainModel::availablePreTreasureLevel);
  m_buttonPreTreasure->SetActive(treasure);
  if (!treasure) co_return;
  GameExtension::SetSkin(m_spine, std::to_string(treasure->chestLevel));
  if (justFound) co_await IFlyIn();
}

Task PreTreasureButton::IFlyIn() {
  // The button's own chest turns transparent but keeps its place as the target. The copy inherits
  // that alpha and needs its own set back.
  m_spine->color.a = 0;
  FigureView* chest = Copy(m_spine.Get(), object);
  chest->color.a = 1;
  chest->Get<Rect>()->SetAnchor({0.5f, 0.5f});
  chest->Get<Rect>()->SetAnchored(kBelowScreen);
  co_await AnchoredYTo(chest->object, 0, 1).Ease(Ease::OutBack);
  co_await MoveTo(chest->object, Vec2(m_spine->object->Position()), 1);
  m_spine->color.a = 1;
  ScaleTo(chest->object, chest->object->LocalScale() * kKeyArrivalScale, 0.5f);
  co_await FadeTo(chest, 0, 0.5f);
  Destroy(chest->object);
}
