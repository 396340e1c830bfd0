#pragma once
#include "engine/engine.h"

class BallMovement;

// Shows beside the ball what its skin can do: a trail, an icon above it, and the heart of a free life.
class PassiveSkillManager : public Component {
 public:
  TemplateAsset m_trailFire, m_trailIce, m_trailRainbow, m_heart;
  TemplateAsset m_skillIconPrefab;  // a figure with the clips "crown" and "ring"
  bool m_givesFreeLife = true;

  void SpawnPassiveSkill(const std::string& skin);
  void ShowHideIcon(bool toShow);

  void Created() override;
  void Started() override;
  void LateFrame() override;

 private:
  void SpawnTrail(const TemplateAsset& trail);
  void SpawnIcon(float height, const char* clip);
  bool GiveFreeLife();  // once a level
  void ChangeParent(Object* playerParent);
  void OnActiveZazEror();
  void OnCutscene(bool isFull, float duration, bool finish) { ShowHideIcon(finish); }
  void OnChangeSkin(std::string oldSkin, std::string newSkin) { SpawnPassiveSkill(newSkin); }

  Ref<BallMovement> m_player;
  Ref<Object> m_trail, m_skillIcon;
  float m_baseYOffset = 0;  // the icon's height above the ball …
  Vec3 m_spineOffset;       // … and where it is now
};
