#pragma once
// How the home screen shows a granted reward: a badge with "+" and the amount, from which icons fly to where the
// reward is counted. The player's model has it already; only the displayed counters step along.
#include <functional>

#include "core/sound_manager.h"
#include "engine/engine.h"

class RewardFlyIn : public Component {
 public:
  Ref<Object> m_layerEffect;  // the flying icons' parent
  Sound m_audioBonus;

 protected:
  struct Way {
    Vec2 bend;  // the first stretch, from the badge
    float startScale, arrivalScale;
  };
  using Counted = std::function<void(int index)>;  // that icon is there and has faded

  void ShowBadge(Object* badge, const char* label, int amount);
  Task IFly(Ref<Object> badge, int icons, Ref<Object> target, Way way, Counted counted);  // then hides the badge
  virtual void TakenOff() {}
  virtual void Arrived() {}

 private:
  void FlyIcon(const Object* icon, Object* target, const Way& way, std::function<void()> counted);
};

class BonusCoinUI : public RewardFlyIn {
 public:
  Ref<Object> m_bonusCoin;
  Sound m_audioCollectCoin, m_audioRainCoin;

  void Created() override;
  void OnBonusCoin(int coin);

 private:
  Task IFlyCoins(int coin);
  void Arrived() override;
};

// The rewards that fly to the player's avatar, one icon for each.
class AvatarFlyIn : public RewardFlyIn {
 public:
  Sound m_audioCollect;

 protected:
  void Show(Object* badge, const char* label, int amount, Counted counted = {});

 private:
  Task IFlyToAvatar(Ref<Object> badge, int amount, Counted counted);
  void TakenOff() override;
};

class BonusHeartUI : public AvatarFlyIn {
 public:
  Ref<Object> m_bonusHeart;
  void Created() override;
  void OnBonusHeart(int heart);
};

class BonusAdsTokenUI : public AvatarFlyIn {
 public:
  Ref<Object> m_bonusAdsToken;
  void Created() override;
  void OnBonusAdsToken(int token);
};

class BonusGoldPotionUI : public AvatarFlyIn {
 public:
  Ref<Object> m_bonusGoldPotion;
  void Created() override;
  void OnBonusGoldPotion(int goldPotion);
};

class BonusMagnetUI : public AvatarFlyIn {
 public:
  Ref<Object> m_bonusMagnet;
  void Created() override;
  void OnBonusMagnet(int magnet);
};
