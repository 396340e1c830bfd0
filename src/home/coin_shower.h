#pragma once
// Won coins burst out of one place, fill an area for a moment and fly one by one to where coins are counted. Sits on
// the area's rectangle, whose child "coin" is copied. Ends with the activity of its object.
#include <functional>

#include "core/sound_manager.h"
#include "engine/engine.h"

class CoinShower : public Component {
 public:
  Ref<Object> m_coinLevelStartPos;
  Ref<Object> m_coinCompleteFinishPos;  // none: the home screen's coin bar
  Sound m_audioCollectCoin, m_audioRainCoin;
  int m_mostCoins = 20;  // shown; the rest are only paid

  // The coins of a level, which the wallet has already: just the coin bar is stepped up to the total.
  void CreateCompleteCoin(int count);
  // `counted` hears the place of each coin that has landed; `allOff` comes when the last one is on its way.
  void Rain(int count, std::function<void(int index)> counted, std::function<void()> allOff = {});

  void Created() override;
  void Disabled() override;

 private:
  Task IRain(int coins, std::function<void(int index)> counted, std::function<void()> allOff);
  Object* Burst();

  Ref<Object> m_coin;
};
