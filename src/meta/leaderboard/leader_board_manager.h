#pragma once
// The client of the game's own leaderboard server. Its failures stay inside it: whoever waits for a list goes on
// waiting.
#include "engine/engine.h"
#include "meta/leaderboard/rank_info.h"
#include "meta/leaderboard/server_records.h"

class LeaderBoardManager : public Component {
 public:
  static inline Ref<LeaderBoardManager> api;
  static inline Event<TopRankInfo> onUpdateTopUserEvent;  // the list that GetTopUser asked for
  static inline Event<TopRankInfo> fetchLoginUserEvent;   // the one of FetchTopUser
  static inline Event<> onUpdateUserResultEvent;          // the server took the new name

  std::string BASE_URL;  // scheme and host; without one nothing is sent

  void Created() override;
  void Init();  // reads who the player is, and logs in

  // These do nothing until the player is logged in, but that the list asked for last comes then.
  void GetTopUser(int level);  // a list asked for within the last seconds is used again
  void FetchTopUser(int level);
  void UpdateData(int level, int point);
  void UpdateUser(const std::string& newName);

  bool ready() const { return m_login && m_firsTime; }
  bool LoggedIn() const { return m_login; }
  std::string NameUser() const;                                  // "You" when ready; "" before the first login
  std::optional<TopRankInfo> TopUserLevel() const;               // the latest list; none when ready
  std::optional<NearbyRankInfo> GetNearbyRank(int level) const;  // the latest answer to a score, if it is that level's

 private:
  void LoadData();
  void SaveData() const;
  Task ILogin();
  void FetchAfterLogin();
  Task IAskForList(int level, const char* action, Event<TopRankInfo>* arrived);
  Task IUpdateData(int level, int point);
  Task IUpdateUser(std::string newName);

  Answer<WebReply> Send(const char* method, std::string_view path, std::string_view query, std::string body) const;
  template <class T>
  Answer<WebReply> Post(std::string_view path, const T& record) const {
    return Send("POST", path, "", RecordText(record));
  }
  template <class T>
  std::optional<T> Result(const WebReply& reply, std::string_view what, std::string_view action, double began) const;

  bool m_firsTime = false;  // the save held "leader_board_ready"
  bool m_login = false;
  std::optional<LoginInfo> m_user;
  std::optional<int> m_levelWanted;    // asked for before the login
  double m_timeResponeTopUser = -100;  // when the latest list was asked for
  TopRankInfo m_topUserLevel;
  std::optional<NearbyRankInfo> m_nearbyRankInfo;
  int m_scoresUnderWay = 0;  // until they are answered, the ranks known are old ones
  TaskSlot m_loggingIn, m_coroutineGetTop;
};
