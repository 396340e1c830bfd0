#pragma once
#include "core/popups/popup_base.h"
#include "core/popups/popup_type.h"
#include "meta/leaderboard/leader_board_podium.h"
#include "meta/leaderboard/rank_info.h"

// The player's best in a level.
class UIBoardLevel : public Component {
 public:
  Ref<TextView> m_textLevel, m_textScore;
  Ref<Object> m_stars;

  void Initialized(int level);  // its global number
};

// The best players of the level that is about to begin. It begins with the play button.
class PopupLeaderBoardLevel : public PopupBase {
 public:
  Ref<UIBoardLevel> m_uiBoardLevel;
  Ref<LeaderBoardPodium> m_podium;
  Ref<ScrollView> m_scrollRect;
  TemplateAsset m_item;   // an ItemInfoUser
  Ref<Object> m_loading;  // until a list comes

  void Created() override;
  void Started() override;
  void BackToSelectOnclick();
  void PlayOnclick();

 protected:
  PopupType Type() const override { return PopupType::LeaderBoardLevel; }

 private:
  void OnUpdateTopUser(TopRankInfo list);
  Task IShow();
  void ShowRows();

  TopRankInfo m_configTopUser;
  TaskSlot m_show;
};
