#pragma once
#include <vector>

#include "engine/engine.h"

// A blade that runs forth and back along its path.
class RunningSaw : public Component {
 public:
  std::vector<Vec3> m_path;  // world positions
  float m_moveTime = 4;      // from the first point to the last
  Ref<Object> m_saw;
  float m_firstDelay = 0;

  const std::vector<Vec3>& GetPath() const { return m_path; }
  void UpdatePath(const Vec3& value, int index) { m_path.at(index) = value; }

  void Started() override;

 private:
  Task IMove();
};

class ObjectSaw : public RunningSaw {
 public:
  int m_healthReduce = 20;
};

class ObjectSawChild : public Component {  // on the blade
 public:
  Ref<ObjectSaw> m_object;

  void AreaEntered(Collider* other) override;
};
