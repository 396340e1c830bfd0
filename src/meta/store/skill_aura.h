#pragma once
#include "core/config/config_assets.h"
#include "engine/engine.h"

// What the skill of a skin looks like; none without such a skill or a picture of it.
const SkillDisplay* FindSkillDisplay(const std::string& skin, int skill = 0);

// Shows around a ball of the interface what its skin can do. The templates are drawn for a ball of scale 1 and follow
// the ball's place and scale.
class SkillAura {
 public:
  void Show(const FigureView* ball, const SkillDisplay* display);  // in place of the former one; none: nothing
  void Clear();

 private:
  Object* Put(const std::string& address, const Object* ball);
  std::vector<Ref<Object>> m_parts;
};
