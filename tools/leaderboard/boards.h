#pragma once
// The leaderboards of all levels, in one file: what a real server would keep.
#include <map>
#include <string>
#include <vector>

#include "leaderboard/local_server.h"
#include "meta/leaderboard/rank_info.h"
#include "meta/leaderboard/server_records.h"

class Boards {
 public:
  explicit Boards(std::string file);  // "": they are gone with the program
  void Invite(int count);             // made-up players, with a score in every level
  bool Empty() const { return m_players.empty(); }

  std::string Answer(const LocalRequest& request);  // as the game expects it

 private:
  struct Player {
    LoginInfo info;
    bool madeUp = false;
    std::map<int, int> best;  // by level
    RECORD(info, madeUp, best)

    int Point(int level) const;
  };

  Json Login(const LoginRequest& request);
  Json Rename(const LoginInfo& request);
  Json Update(const UpdateDataRequest& request);
  Json List(const LocalRequest& request) const;

  Player& Add(std::string name);
  Player* Find(const std::string& userId);
  std::vector<RankInfo> Ranks(int level, const std::string& userId) const;  // only this player's own id is told
  void Save() const;

  const std::string m_file;
  std::vector<Player> m_players;
};
