/*
 * Finds the display of a skin's skill in the config and places its pictures around a ball,
 * remembering them in m_parts for removal.
 */
#include "meta/store/skill_aura.h"

#include <ranges>

#include "core/config/config_loader.h"

const SkillDisplay* FindSkillDisplay(const std::string& skin, int skill) {
  const UniqueSkinConfig& config = ConfigLoader::instance->uniqueSkinConfig;
  const UniqueSkin* unique = config.GetUniqueSkin(skin);
  if (!unique || skill >= std::ssize(unique->skill)) return nullptr;
  // Searched from the back, so of several displays for one booster type the last wins. The result
  // points into the config and isn't the caller's to free.
  auto displays = config.skillDisplays | std::views::reverse;
  auto display = std::ranges::find(displays, unique->skill[skill], &SkillDisplay::boosterType);
  return display == displays.end() ? nullptr : &*display;
}

void SkillAura::Show(const FigureView* ball, const SkillDisplay* display) {
  Clear();
  if (!display) return;
  // The order among the siblings becomes underBallIcon, ball, effect, overBallIcon: the effect is
  // placed last, directly after the ball, and pushes overBallIcon up by one.
  if (Object* under = Put(display->underBallIcon, ball->object)) under->SetSiblingIndex(ball->object->SiblingIndex());
  for (const std::string& address : {display->overBallIcon, display->effect})
    if (Object* over = Put(address, ball->object)) over->SetSiblingIndex(ball->object->SiblingIndex() + 1);
}

Object* SkillAura::Put(const std::string& address, const Object* ball) {
  if (address.empty()) return nullptr;
  Object* part = Instantiate(Load<Template>(address).Shared(), ball->Parent());
  if (!part) return nullptr;
  part->SetLocalPosition(ball->LocalPosition());
  part->SetLocalScale(ball->LocalScale());
  m_parts.push_back(part);
  return part;
}

void SkillAura::Clear() {
  for (Object* part : m_parts)
    if (part) Destroy(part);
  m_parts.clear();
}
