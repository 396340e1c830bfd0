#pragma once
#include "modes/stick/fighter/blow.h"

// A single blast. It lies inactive in who carries it, with its collider as the area that it reaches.
class STObjectBomb : public Component {
 public:
  TemplateAsset m_effectExplosion;
  ContactFilter m_contactFilter2D;  // whom it reaches

  void Init(int damage, int scale);                                  // explodes; the scale is the effect's
  float GetSize() const { return Get<CircleCollider>()->Radius(); }  // its reach
  void SetSize(float size) { Get<CircleCollider>()->SetRadius(size); }

 private:
  void HitTargets(const Blow& blow) const;
};
