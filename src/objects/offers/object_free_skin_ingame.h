#pragma once
#include "objects/offers/offer_bubble.h"

// A bubble with a ball in another skin. Its popup offers that skin.
class ObjectFreeSkinIngame : public OfferBubble {
 public:
  int m_skin = 1;
  Ref<FigureView> m_spine;  // the ball inside

  void Started() override;
  void AreaEntered(Collider* other) override;

 protected:
  void Opened() override { Destroy(object); }
};
