#pragma once
// What goes to and from the leaderboard server beside the ranks. Member names are the wire's.
#include <optional>
#include <string>

#include "engine/engine.h"

template <class T>
struct ResponseInfo {
  int status = 0, code = 0;
  std::optional<T> data;
  RECORD(status, code, data)

  bool Ok() const { return status == 1 && code == 0 && data; }
};

struct LoginRequest {
  std::string user_id;  // "" asks for a new one
  RECORD(user_id)
};

struct LoginInfo {
  std::string user_id, name;
  std::string avatar;  // a skin
  RECORD(user_id, name, avatar)
};

struct UploadDataInfo {
  int point = 0;
  RECORD(point)
};

struct UpdateDataRequest {
  std::string user_id;
  UploadDataInfo level_criteria;
  int level = 0;  // the global level number
  std::string order_by = "point";
  RECORD(user_id, level_criteria, level, order_by)
};
