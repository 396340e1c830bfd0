#pragma once
// A record lists its fields once; the list serves reading, writing and templates.
//
//   struct LeaderBoardUser {
//     int id = 0;
//     std::string name;
//     RECORD(id, name)
//   };
//
// Reading: a missing or null member keeps its value, an unknown one is ignored. Writing keeps the declared order.
// Fields may be bool, numbers, text, enums (read by name or number, written as number), Vec2, Vec3 and Color (lists of
// numbers; a colour also as "#rrggbb"), records, std::optional, std::vector, std::array and maps of these. Another type
// joins them with its own JsonForm.
#include <array>
#include <concepts>
#include <cstdint>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/foreach.h"
#include "engine/base/math.h"
#include "engine/data/json.h"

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

// Reading throws BadData, which names the member: "items/2/name - a text is needed, not 5".
struct BadData : std::runtime_error {
  using std::runtime_error::runtime_error;
  BadData(std::string_view needed, const Json& found);
  BadData In(std::string_view member) const;  // the same fault, seen from one level further out
};

// How values of one type stand in JSON: Read(const Json&, T&) and Write(const T&).
template <class T>
struct JsonForm;

template <class T>
void ReadJson(const Json& from, T& to) {
  if (!from.is_null()) JsonForm<T>::Read(from, to);
}
template <class T>
Json WriteJson(const T& value) {
  return JsonForm<T>::Write(value);
}

// Text to record; none (and a log line that names `what`) when the text is damaged. "" and "null" are no record.
template <class T>
std::optional<T> ParseRecord(std::string_view text, std::string_view what);
template <class T>
std::string RecordText(const T& record) {
  return WriteJson(record).dump(-1, ' ', false, Json::error_handler_t::replace);
}

// --- The forms ---

namespace detail {
void ReadMember(const Json& from, std::string_view member, const std::function<void(const Json&)>& read);
void LogDamage(std::string_view what, std::string_view problem);
std::optional<Json> ParseText(std::string_view text, std::string_view what);
void ReadNumbers(const Json& from, std::initializer_list<float*> to, std::size_t needed);
Json ShortNumber(float value);  // 0.1f as 0.1, 3.0f as 3
Json ShortNumber(double value);
}  // namespace detail

template <>
struct JsonForm<bool> {
  static void Read(const Json& from, bool& to);
  static Json Write(bool value) { return value; }
};

template <std::integral T>
struct JsonForm<T> {
  static void Read(const Json& from, T& to) {
    if (from.is_number_unsigned() && std::in_range<T>(from.get<std::uint64_t>()))
      to = static_cast<T>(from.get<std::uint64_t>());
    else if (from.is_number_integer() && !from.is_number_unsigned() && std::in_range<T>(from.get<std::int64_t>()))
      to = static_cast<T>(from.get<std::int64_t>());
    else
      throw BadData("a whole number that fits is needed", from);
  }
  static Json Write(T value) { return value; }
};

template <std::floating_point T>
struct JsonForm<T> {
  static void Read(const Json& from, T& to) {
    if (!from.is_number()) throw BadData("a number is needed", from);
    to = from.get<T>();
  }
  static Json Write(T value) { return detail::ShortNumber(value); }
};

template <>
struct JsonForm<std::string> {
  static void Read(const Json& from, std::string& to);
  static Json Write(const std::string& value) { return value; }
};

template <class T>
requires std::is_enum_v<T>
struct JsonForm<T> {
  static void Read(const Json& from, T& to) {
    if (from.is_string()) {
      auto value = ParseEnum<T>(from.get_ref<const std::string&>());
      if (!value) throw BadData("no such name", from);
      to = *value;
    } else {
      std::underlying_type_t<T> number{};
      ReadJson(from, number);
      to = static_cast<T>(number);
    }
  }
  static Json Write(T value) { return static_cast<std::underlying_type_t<T>>(value); }
};

template <>
struct JsonForm<Vec2> {
  static void Read(const Json& from, Vec2& to) { detail::ReadNumbers(from, {&to.x, &to.y}, 2); }
  static Json Write(Vec2 v) { return {WriteJson(v.x), WriteJson(v.y)}; }
};
template <>
struct JsonForm<Vec3> {
  static void Read(const Json& from, Vec3& to) { detail::ReadNumbers(from, {&to.x, &to.y, &to.z}, 2); }
  static Json Write(const Vec3& v) { return {WriteJson(v.x), WriteJson(v.y), WriteJson(v.z)}; }
};
template <>
struct JsonForm<Color> {
  static void Read(const Json& from, Color& to);
  static Json Write(const Color& c) { return {WriteJson(c.r), WriteJson(c.g), WriteJson(c.b), WriteJson(c.a)}; }
};

template <IsRecord T>
struct JsonForm<T> {
  static void Read(const Json& from, T& to) {
    if (!from.is_object()) throw BadData("an object is needed", from);
    T::EachField(to, [&](const char* name, auto& field) {
      detail::ReadMember(from, name, [&](const Json& member) { ReadJson(member, field); });
    });
  }
  static Json Write(const T& record) {
    Json json = Json::object();
    T::EachField(record, [&](const char* name, const auto& field) { json[name] = WriteJson(field); });
    return json;
  }
};

template <class T>
struct JsonForm<std::optional<T>> {
  static void Read(const Json& from, std::optional<T>& to) { ReadJson(from, to.emplace()); }
  static Json Write(const std::optional<T>& value) { return value ? WriteJson(*value) : Json(); }
};

template <class T>
struct JsonForm<std::vector<T>> {
  static void Read(const Json& from, std::vector<T>& to) {
    if (!from.is_array()) throw BadData("a list is needed", from);
    std::vector<T> read;
    read.reserve(from.size());
    for (const Json& element : from) {
      T value{};
      try {
        ReadJson(element, value);
      } catch (const BadData& bad) {
        throw bad.In(std::to_string(read.size()));
      }
      read.push_back(std::move(value));
    }
    to = std::move(read);
  }
  static Json Write(const std::vector<T>& list) {
    Json json = Json::array();
    for (const T& element : list) json.push_back(WriteJson(element));
    return json;
  }
};

template <class T, std::size_t N>
struct JsonForm<std::array<T, N>> {
  static void Read(const Json& from, std::array<T, N>& to) {
    std::vector<T> list;
    ReadJson(from, list);
    if (list.size() != N) throw BadData("a list of " + std::to_string(N) + " is needed", from);
    std::move(list.begin(), list.end(), to.begin());
  }
  static Json Write(const std::array<T, N>& list) { return WriteJson(std::vector<T>(list.begin(), list.end())); }
};

template <class T>
concept IsMap = requires {
  typename T::mapped_type;
};

template <IsMap T>
struct JsonForm<T> {  // a number as key stands as text
  using Key = typename T::key_type;
  static void Read(const Json& from, T& to) {
    if (!from.is_object()) throw BadData("an object is needed", from);
    T read;
    for (const auto& [name, member] : from.items()) {
      try {
        if constexpr (std::is_same_v<Key, std::string>) {
          ReadJson(member, read[name]);
        } else {
          Key key{};
          JsonForm<Key>::Read(Json::parse_or_null(name), key);
          ReadJson(member, read[key]);
        }
      } catch (const BadData& bad) {
        throw bad.In(name);
      }
    }
    to = std::move(read);
  }
  static Json Write(const T& map) {
    Json json = Json::object();
    for (const auto& [key, value] : map) {
      if constexpr (std::is_same_v<Key, std::string>)
        json[key] = WriteJson(value);
      else
        json[WriteJson(key).dump()] = WriteJson(value);
    }
    return json;
  }
};

template <class T>
std::optional<T> ParseRecord(std::string_view text, std::string_view what) {
  auto json = detail::ParseText(text, what);
  if (!json) return std::nullopt;
  try {
    T record{};
    ReadJson(*json, record);
    return record;
  } catch (const BadData& bad) {
    detail::LogDamage(what, bad.what());
    return std::nullopt;
  }
}
