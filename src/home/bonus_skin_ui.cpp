/*
 * Presents a skin whenever bonusSkinEvent brings one. OnBonusSkin first puts the parts back to
 * their start, whatever an earlier presentation left behind, and then runs IPresent, which raises
 * figure and light and ends by hiding the panel.
 */
#include "home/bonus_skin_ui.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "home/main_scene.h"

COMPONENT(BonusSkinUI, Component) { FIELDS(m_bonusSkin, m_light, m_spineRect, m_spine); }

namespace {
constexpr Vec2 kBelowScreen{0, -900};
constexpr float kAvatarScale = 1.25f;
}  // namespace

void BonusSkinUI::Created() {
  // Read before a presentation can enlarge the figure, so that each one starts from the same
  // scale.
  m_restScale = m_spine->object->LocalScale();
  MainController::bonusSkinEvent.Listen(this, &BonusSkinUI::OnBonusSkin);
}

void BonusSkinUI::OnBonusSkin(const std::string& skin) {
  m_bonusSkin->SetActive(true);
  GameExtension::SetSkin(m_spine, skin);
  for (const Ref<Rect>& part : {m_light, m_spineRect}) {
    // Tweens of an unfinished presentation would pull the parts away from their start again.
    KillTweens(part->object);
    part->object->SetActive(true);
    part->SetAnchored(kBelowScreen);
  }
  KillTweens(m_spine->object);
  m_spine->object->SetActive(true);
  m_spine->object->SetLocalScale(m_restScale);
  m_presenting.Run(this, IPresent());
}

Task BonusSkinUI::IPresent() {
  co_await Seconds(0.5f);
  // Not awaited, so figure and light rise together.
  AnchoredYTo(m_spineRect->object, 0, 1).Ease(Ease::OutBack);
  co_await AnchoredYTo(m_light->object, 0, 1).Ease(Ease::OutBack);
  co_await Seconds(1);
  m_light->object->SetActive(false);
  ScaleTo(m_spine->object, kAvatarScale, 0.5f);
  co_await MoveTo(m_spineRect->object, Vec2(MainScene::m_avatarObject->Position()), 1);
  m_spine->object->SetActive(false);
  m_bonusSkin->SetActive(false);
}
