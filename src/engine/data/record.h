#pragma once
// A record lists its fields once; the list serves reading, writing and templates.
//
//   struct LeaderBoardUser {
//     int id = 0;
//     std::string name;
//     RECORD(id, name)
//   };
//
// Reading: a missing member keeps its value, an unknown one is ignored. Writing keeps the declared order.
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/foreach.h"
#include "engine/base/math.h"

using Json = nlohmann::ordered_json;

#define RECORD_FIELD_(name) visit(#name, self.name);
#define RECORD(...)                                  \
  template <class Self, class Visit>                 \
  static void EachField(Self& self, Visit&& visit) { \
    EACH(RECORD_FIELD_, __VA_ARGS__)                 \
  }

template <class T>
concept IsRecord = requires(T& r) {
  T::EachField(r, [](const char*, auto&) {});
};

// Reading throws BadData, which names the member.
struct BadData : std::runtime_error {
  using std::runtime_error::runtime_error;
};

template <class T>
void ReadJson(const Json& from, T& to);
template <class T>
Json WriteJson(const T& value);

// Text to record; none (and a log line that names `what`) when the text is damaged. "" and "null" are no record.
template <class T>
std::optional<T> ParseRecord(std::string_view text, std::string_view what);
template <class T>
std::string RecordText(const T& record) {
  return WriteJson(record).dump();
}
