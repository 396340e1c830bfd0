#pragma once
#include "engine/engine.h"

// The offers of the home screen that come and go with the clock, each with its time left: the free lucky spin, the
// event store, the Ramadan event and the skin pack; and how long the chest of the levels still fills.
class HomeTimers : public Component {
 public:
  Ref<TextView> m_textTimeLuckySpin;
  Ref<Object> m_buttonEventStore;
  Ref<TextView> m_textEventStore;
  Ref<Object> m_buttonEventRamadan;
  Ref<ImageView> m_buttonEventRamadanProcess;
  Ref<TextView> m_buttonEventRamadanText;
  Ref<Object> m_buttonSkinPack;
  Ref<TextView> m_buttonSkinPackLabel;
  Ref<TextView> m_textChest;
  Ref<Object> m_notiChest;

  void Created() override;
  void Started() override;
  void OnUpdateSpin();
  void OnClaimChest();
  static bool HasChestReward();

 private:
  void ShowEventStore();
  void ShowRamadan();
  void ShowSkinPack();
  Task ICountSkinPack();
  Task ICountChest();
  TaskSlot m_luckyTimer, m_skinPackTimer, m_chestTimer;
};
