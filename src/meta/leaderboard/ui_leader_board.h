#pragma once
#include "core/sound_manager.h"
#include "meta/leaderboard/item_info_user.h"
#include "meta/leaderboard/ui_infinite_scroll.h"

// The ranks around the player after a level: the player's row is lifted, climbs past the others while its score counts
// up, and drops into its new place.
class UILeaderBoard : public Component {
 public:
  static inline Event<int /*rank*/> onUpdateTopUser;  // the player has settled in the top three

  TemplateAsset m_item;                     // an ItemInfoUser
  Ref<Object> m_content;                    // of the rows, in the middle of their window
  Ref<UI_InfiniteScroll> m_infiniteScroll;  // that window
  float m_spacing = 6;
  Ref<Object> m_fireWorkRight, m_fireWorkLeft;
  std::vector<Ref<Object>> m_fireWorkBottom;
  Sound m_audioLeaderBoardCount, m_audioCongrats, m_audioTopCheers1, m_audioTopCheers2;

  void Created() override;
  void Initialized(const NearbyRankInfo& nearbyInfo, const RankInfo& oldRank);  // once

 private:
  void OnUpdateUiRank(Object* item, int direction);
  void OnDisplay();
  void ShowRows(const std::vector<RankInfo>& rows, int begin, int end, int playerRank, bool fromTop);
  Task IScrollRank(float seconds);
  void ScaleItemUser();
  void SnapNow(float seconds);
  void CountUp(ItemInfoUser* row, float seconds);
  Task IWaitCheckRank();
  void Land();
  void PushDown();
  void MakeRoom(ItemInfoUser* view);
  void ShowFollowers();
  Task IFireWork();
  ItemInfoUser* PlayerView() const;
  float Distance() const;  // from one row to the next

  std::vector<RankInfo> m_tempRank;  // the whole way
  RankInfo m_newRankInfo, m_oldRankInfo;
  NearbyRankInfo m_nearbyRank;
  std::vector<Ref<ItemInfoUser>> m_itemInfoUsers;  // the few rows that run over it
  Ref<ItemInfoUser> m_objectUser;                  // the lifted row
  HeldSound m_sound;
  int m_beginRank = 0, m_finishRank = 0;  // the part of the way that they show
  bool m_isScroll = false, m_isScaleUser = false;
  bool m_isMove = false;  // from the fifth place to the first
};
