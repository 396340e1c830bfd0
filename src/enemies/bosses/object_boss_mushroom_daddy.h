#pragma once
#include "enemies/bosses/object_boss_mushroom.h"

// The big mushroom rolls into a wall, leaps onto the ball and lies stunned. Half beaten, it also throws spores.
class ObjectBossMushroomDaddy : public ObjectBossMushroom {
 public:
  Ease m_jumpEase = Ease::OutBack;
  float m_jumpDuration = 1;
  TemplateAsset m_bulletPrefab;
  std::vector<Ref<Object>> m_shotPoints;  // a spore leaves from each

  ObjectBossMushroomDaddy() { m_moveSpeed = 3; }

 protected:
  Task IFight() override;
  bool CanHit() const override { return m_stunned; }
  void LeaveFight() override;

 private:
  Task IShoot();
  Task IRoll();
  Task ILeap();
  Task IStun();
  void Shoot();
  Vec2 AboveBall() const;
  bool Landing() const;

  Tween m_leap;
  bool m_stunned = false;
};
