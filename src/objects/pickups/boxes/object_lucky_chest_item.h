#pragma once
#include "objects/flow/people/object_chooseable.h"

class ObjectLuckyChest;

// One of the three lucky chests. Where the ball stops a hammer comes up, and the choice button brings it down. It all
// runs on real time.
class ObjectLuckyChestItem : public ObjectChooseable {
 public:
  Ref<Object> m_reward;  // holds the icons; shown by its scale
  Ref<Object> m_iconCoin, m_iconHeart;
  Ref<Object> m_iconHammer;  // its child "explode-pos" is where it hits
  TemplateAsset m_fxDead;    // a puff as the hammer comes and goes
  TemplateAsset m_fxExplo;
  int m_knockDownCount = 1;  // slams that open it
  Sound m_soundHammerAppear, m_soundHammerSlam;

  void Init(int rewardId, ObjectLuckyChest* controller);
  Task IReveal();  // shows what is inside, and closes
  void StartOpenLuckyChest();

  bool IsOpened() const { return m_isOpened; }
  bool IsSelected() const { return m_isSelected; }
  void SetOpened() { m_isOpened = true; }
  int ChestRewardID() const { return m_chestRewardID; }

  void PlayerIn() override;
  void PlayerOut() override;
  void OnPlayerMakeChoice(ObjectChooseable* chosen) override;

  void Created() override;

 private:
  void OnReady();
  void Puff();
  void ShowHammer();
  void HideHammer();
  Task ISlam();
  Task IOpen();

  Ref<FigureView> m_spine;
  Ref<ObjectLuckyChest> m_controller;
  int m_chestRewardID = 0;
  bool m_ready = false;       // the shuffle is over
  bool m_isSelected = false;  // the ball is here
  bool m_isOpened = false;    // picked
};
