#pragma once
#include "core/sound_manager.h"
#include "objects/offers/offer_bubble.h"

// A potion in a bubble. A circle spreads from where it breaks, and the enemies in it turn to gold.
class ObjectGoldPotion : public DropableBubble {
 public:
  float m_showTime = 3;               // of the spreading
  float m_radius = 0;                 // in the end
  Ref<CircleCollider> m_effColiider;  // the circle, on a child
  Ref<Particles> m_claimEff, m_spreadEff;
  Ref<Object> m_coreSpreadEff, m_core2SpreadEff;  // pictures of radius 1 that grow with the circle
  Sound m_audioCollect, m_audioSpread;

  void Created() override { m_effColiider->object->SetActive(false); }
  void Started() override;
  void Broken();
  void UpdateRadius() { SpreadTo(m_radius); }

 protected:
  VideoOffer Offer() const override;
  void Opened() override { Broken(); }

 private:
  void SpreadTo(float radius);
  HeldSound m_collectSound, m_spreadSound;
};

class ObjectGoldPotionChild : public Component {  // on the circle
 public:
  Sound m_audioTransform;

  void AreaEntered(Collider* other) override;

 private:
  std::vector<HeldSound> m_sounds;
};
