#pragma once
#include "engine/engine.h"

// Islands that travel one after another along a rope. At its end they shake, drop the ball and begin anew, or go round.
class ObjectInfinityIsland : public Component {
 public:
  float islandSpeed = 1;  // the islands cover a tenth of it
  bool loop = false;      // from the last point back to the first
  std::vector<Ref<Object>> islands{nullptr};
  std::vector<int> childStartIndexs{0};  // the point behind each island at the start
  std::vector<Vec3> localNodes{Vec3()};  // the rope's points
  int m_quantity = 0;                    // islands that UpdateAllIslandPos makes
  TemplateAsset m_child;                 // one of them
  Ref<Object> m_islandContainer;         // their parent
  Ref<LineView> m_rope;
  Ref<Object> startPoint, endPoint;  // shown at the rope's ends

  void UpdateAllIslandPos();  // makes the islands, evenly along the rope, and draws it
  const std::vector<Vec3>& worldNode() const { return m_worldNodes; }

  void Created() override;
  void Started() override;

 private:
  void UpdateRope();
  std::vector<Vec3> m_worldNodes;
};

class ObjectIslandInfinityChild : public Component {  // on each island
 public:
  void Init(ObjectInfinityIsland* parent, int startIndex);

  void Created() override;
  void PhysicsStep() override;

 private:
  void TargetNextPoint();
  void SetMoving(bool moving);
  Task IRestart();

  Ref<ObjectInfinityIsland> m_parent;
  Ref<Body> m_rigidbody;
  Ref<ClipPlayer> m_gearAnimation;
  int m_passedIndex = 0, m_targetIndex = 0;
  bool m_moving = false;
};
