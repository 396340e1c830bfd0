#pragma once
#include "engine/engine.h"

// On the picture of a thrown thing: it goes when it has fallen out of view. One that still rises comes back.
class STObjectAutoDestroyBullet : public Component {
 public:
  Ref<Body> m_parentRigidbody;  // none: the nearest one above

  void Created() override;
  void Unseen() override;
};
