#pragma once
#include "core/sound_manager.h"
#include "enemies/monsters/path_flight.h"

// A flyer on its path that only a weapon brings down.
class ObjectMonsterFly1 : public Component {
 public:
  std::vector<Vec3> m_path;  // in the world
  float m_moveTime = 4;      // for one way
  int m_healthReduce = 20;
  Ref<Object> m_body;
  Ref<FigureView> m_spine;
  TemplateAsset m_effectDead, m_effectBlood;
  Ref<Body> m_rigidbody;
  Sound m_audioHit, m_audioHurt;

  const std::vector<Vec3>& GetPath() const { return m_path; }
  void UpdatePath(const Vec3& value, int index) { m_path.at(index) = value; }
  bool IsDead() const { return m_dead; }
  void Dead(int direction);  // thrown there: 1 is to the right, -1 to the left

  void Started() override { m_flight.Start(object, m_path, m_moveTime); }
  void AreaEntered(Collider* other) override;

 private:
  void InitEffectBlood();
  void Land();
  void OnDead();

  PathFlight m_flight;
  bool m_dead = false, m_landed = false;
};
