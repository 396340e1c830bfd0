#pragma once
#include "objects/offers/flying_bubble.h"
#include "objects/offers/offer_bubble.h"

// A bubble with hearts, coins, the magnet or the big form inside.
class RewardBubble : public OfferBubble {
 public:
  enum class Type { Heart, Coin, Magnet, ZazEror, Teleport };  // only flying ones can teleport

  Type m_spriteType = Type::Heart;
  int m_quantity = 1;  // of coins: units
  Ref<Sprite> m_sprite;
  Ref<WorldText> m_text;
  std::vector<Image> m_sprites;      // by type
  Ref<WorldText> m_textCointEffect;  // tells what coins were paid

  void UpdateSprite();
  void UpdateText();

  void Started() override;

 protected:
  VideoOffer Offer() const override;
  void Taken() override;
  void Opened() override;
  virtual void GiveReward();
};

class ObjectAds : public RewardBubble {
 protected:
  void Touched(Collider* hero) override;
};

class ObjectAdsPath : public FlyingBubbleOf<RewardBubble> {
 public:
  Vec3 m_destination;  // where a teleport leads

  Vec3 GetDestination() const { return m_destination; }
  void UpdateDestination(Vec3 des) { m_destination = des; }

 protected:
  void GiveReward() override;
};

class ObjectAdsPathChild : public BubbleVisionOf<ObjectAdsPath> {};
