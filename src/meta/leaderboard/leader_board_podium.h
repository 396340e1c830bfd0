#pragma once
#include "engine/engine.h"
#include "meta/leaderboard/rank_info.h"

// The best players of a level, as balls on a podium.
class LeaderBoardPodium : public Component {
 public:
  std::vector<Ref<FigureView>> m_skeletonAvatars;  // first place first, as in the next ones
  std::vector<Ref<TextView>> m_textNameTops;
  std::vector<Ref<ImageView>> m_fxLights;

  void Created() override;
  void Show(const TopRankInfo& list);  // instead of those who stood there
  void Reached(int rank);              // the player steps up, and those below make room

 private:
  struct Place {
    std::string skin, name;  // no skin: nobody
    bool isPlayer = false;
  };
  Task IReached(std::size_t place);
  void Clear(std::size_t place);
  void Fill(std::size_t place, float seconds, float delay = 0);

  std::vector<Place> m_places;
  TaskSlot m_reached;
};
