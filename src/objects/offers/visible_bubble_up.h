#pragma once
#include "engine/engine.h"

// Tells when its object comes into view.
class VisibleBubbleUp : public Component {
 public:
  Event<VisibleBubbleUp*> objectBecameVisible;

  void Seen() override { objectBecameVisible(this); }
};
