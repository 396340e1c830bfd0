#pragma once
#include "objects/offers/flying_bubble.h"
#include "objects/offers/offer_bubble.h"

// A bubble that shows the ball in another skin and puts that on.
class SkinBubble : public OfferBubble {
 public:
  int m_skin = 1;
  Ref<FigureView> m_spine;  // the ball inside

  void UpdateSkin();
  virtual std::string Skin() const { return std::to_string(m_skin); }

  void Started() override;
};

// From here on the ball wears it.
class TrialSkinBubble : public SkinBubble {
 protected:
  VideoOffer Offer() const override;
  void Opened() override;
};

class ObjectAdsSkin : public TrialSkinBubble {
 protected:
  bool IconFollowsForm() const override { return false; }
};

class ObjectAdsSkinPath : public FlyingBubbleOf<TrialSkinBubble> {};

class ObjectAdsSkinPathChild : public BubbleVisionOf<ObjectAdsSkinPath> {};

// Holds a skin that the player doesn't own; there is none of these for who owns them all.
class ObjectAdsSkinRandom : public TrialSkinBubble {
 public:
  std::string Skin() const override { return m_chosenSkin; }

  void Started() override;

 protected:
  VideoOffer Offer() const override;
  bool IconFollowsForm() const override { return false; }

 private:
  void ChooseRandomSkin();
  std::string m_chosenSkin;
};

// The ball wears it in this level, and may keep it afterwards for some videos.
class ObjectAdsKeepSkin : public SkinBubble {
 public:
  int m_adsCondition = 1;

  ObjectAdsKeepSkin() { m_isFree = true; }

 protected:
  VideoOffer Offer() const override { return {.resumes = true}; }
  void Opened() override;
};
