#pragma once
#include "engine/engine.h"
#include "meta/leaderboard/rank_info.h"

// A place on the podium.
class ObjectChampions : public Component {
 public:
  Ref<WorldText> m_textName, m_textScore;
  Ref<FigureView> m_skin;  // the ball

  void ShowUi(bool active);
  void Initialized(const RankInfo& rankInfo, const std::string& nameUser);
};

// A podium with the best players of this level. It can't be seen before the leaderboard server has named them.
class ObjectStage : public Component {
 public:
  std::vector<Ref<ObjectChampions>> m_champions;  // the first place first
  Ref<FigureView> m_skeletonStage;
  Ref<BoxCollider> m_colliderReconnect;  // the ball in it asks once more, until there is an answer
  Ref<Collider> m_colliderCameraPath;    // the area of the camera that shows the podium
  Sound m_audioHowls;

  void Created() override;
  void Started() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override { m_reconnect = false; }

 private:
  void AskForList();
  void OnLoadTopUser(TopRankInfo topRank);
  void OnHowlsLeaderBoard(Object* parent);

  bool m_init = false;       // the answer has come
  bool m_reconnect = false;  // asked since the ball came into the area
  bool m_canShowLeaderBoard = false;
};
