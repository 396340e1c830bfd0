/*
 * Turns JSON text into a tree of Json values and back, with nlohmann/json doing the parsing and
 * printing. FromLibrary and ToLibrary copy whole trees between the two forms. Objects are plain
 * lists of members in the order they were added, so access by name is a linear search and rests on
 * find. Typed access goes through Take, which throws when a value holds another type.
 */
#include "engine/data/json.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace {

using Library = nlohmann::ordered_json;

constexpr int kDeepest = 200;  // texts from outside must not fill the stack

Json FromLibrary(const Library& from, int depth = 0) {
  // The outermost value is at depth 0: one inside 200 others still passes, one inside 201 makes
  // parse fail.
  if (depth > kDeepest) throw Json::parse_error("a JSON text is nested too deeply");
  switch (from.type()) {
    case Library::value_t::boolean:
      return from.get<bool>();
    case Library::value_t::number_integer:
      return from.get<std::int64_t>();
    case Library::value_t::number_unsigned:
      // A whole number above the int64 limit, such as 18446744073709551615, becomes a double of
      // about 1.8e19 instead of wrapping to -1.
      return from.get<std::uint64_t>() > INT64_MAX ? Json(from.get<double>()) : Json(from.get<std::int64_t>());
    case Library::value_t::number_float:
      return from.get<double>();
    case Library::value_t::string:
      return from.get_ref<const std::string&>();
    case Library::value_t::array: {
      std::vector<Json> list;
      list.reserve(from.size());
      for (auto& element : from) list.push_back(FromLibrary(element, depth + 1));
      return list;
    }
    case Library::value_t::object: {
      Json object = Json::object();
      object.items().reserve(from.size());
      for (auto& [name, value] : from.items()) object.items().emplace_back(name, FromLibrary(value, depth + 1));
      return object;
    }
    default:
      return nullptr;
  }
}

Library ToLibrary(const Json& from) {
  if (from.is_boolean()) return from.get<bool>();
  // Asked before the general number, so that 7 is printed as 7 and not as 7.0.
  if (from.is_number_integer()) return from.get<std::int64_t>();
  if (from.is_number()) return from.get<double>();
  if (from.is_string()) return from.get<std::string>();
  if (from.is_array()) {
    Library list = Library::array();
    for (auto& element : from) list.push_back(ToLibrary(element));
    return list;
  }
  if (from.is_object()) {
    Library object = Library::object();
    for (auto& [name, value] : from.items()) object[name] = ToLibrary(value);
    return object;
  }
  return nullptr;
}

template <class T, class Variant>
auto& Take(Variant& value, const char* needed) {
  if (auto* held = std::get_if<T>(&value)) return *held;
  throw Json::exception(std::string("a JSON value is not ") + needed);
}

}  // namespace

Json::Json(std::initializer_list<Json> values) {
  // Reads as an object when each value is a pair that starts with a text: {{"a", 1}, {"b", 2}} is
  // an object, {"a", 1} a list of two. No values at all also make an object.
  bool isObject = std::ranges::all_of(
      values, [](auto& value) { return value.is_array() && value.size() == 2 && value.front().is_string(); });
  if (!isObject) {
    m_value = std::vector<Json>(values);
    return;
  }
  std::vector<Member> members;
  for (auto& value : values) members.emplace_back(value.front().Text(), value.back());
  m_value = std::move(members);
}

Json Json::object() { return std::vector<Member>(); }

Json Json::parse(std::string_view text) {
  try {
    return FromLibrary(Library::parse(text));
  } catch (const Library::exception& error) {
    throw parse_error(error.what());
  }
}

// The text "null" gives the same result as a broken one.
Json Json::parse_or_null(std::string_view text) {
  try {
    return parse(text);
  } catch (const parse_error&) {
    return nullptr;
  }
}

std::string Json::dump(int indent, char fill, bool ascii, error_handler_t) const {
  // Invalid UTF-8 is printed as the replacement character instead of throwing, whichever handler
  // was passed.
  return ToLibrary(*this).dump(indent, fill, ascii, Library::error_handler_t::replace);
}

std::size_t Json::size() const {
  if (auto* list = std::get_if<std::vector<Json>>(&m_value)) return list->size();
  if (auto* members = std::get_if<std::vector<Member>>(&m_value)) return members->size();
  // A single value counts as a list of itself: for 7, size() is 1 and at(0) gives 7 through
  // ValueAt.
  return is_null() ? 0 : 1;
}

const std::vector<Json::Member>& Json::items() const { return Take<std::vector<Member>>(m_value, "an object"); }
std::vector<Json::Member>& Json::items() { return Take<std::vector<Member>>(m_value, "an object"); }

const Json& Json::at(std::string_view name) const {
  if (auto* value = Find(name)) return *value;
  throw exception("a JSON object has no member \"" + std::string(name) + "\"");
}

const Json& Json::at(std::size_t place) const {
  if (place >= size()) throw exception("a JSON list is shorter than needed");
  return ValueAt(place);
}

Json& Json::operator[](std::string_view name) {
  if (is_null()) *this = object();
  // On a value that is neither null nor an object, Find gives nothing and items() below throws. A
  // returned reference lasts until members are added or erased.
  if (auto* value = Find(name)) return const_cast<Json&>(*value);
  return items().emplace_back(std::string(name), Json()).second;
}

void Json::push_back(Json value) {
  if (is_null()) *this = array();
  Take<std::vector<Json>>(m_value, "a list").push_back(std::move(value));
}

void Json::erase(std::string_view name) {
  std::erase_if(items(), [&](auto& member) { return member.first == name; });
}

Json::const_iterator Json::find(std::string_view name) const {
  if (!is_object()) return end();
  auto& all = items();
  auto found = std::ranges::find(all, name, &Member::first);
  // For an absent name the distance is the member count, one past the last place.
  return {this, static_cast<std::size_t>(found - all.begin())};
}

const std::string& Json::Text() const { return Take<std::string>(m_value, "a text"); }
bool Json::Flag() const { return Take<bool>(m_value, "true or false"); }

std::int64_t Json::Whole() const {
  // Drops the fraction, toward zero: 2.9 gives 2 and -2.9 gives -2.
  if (auto* number = std::get_if<double>(&m_value)) return static_cast<std::int64_t>(*number);
  return Take<std::int64_t>(m_value, "a number");
}

double Json::Number() const {
  if (auto* whole = std::get_if<std::int64_t>(&m_value)) return static_cast<double>(*whole);
  return Take<double>(m_value, "a number");
}

const Json* Json::Find(std::string_view name) const {
  auto found = find(name);
  return found == end() ? nullptr : &*found;
}

const Json& Json::ValueAt(std::size_t place) const {
  // Doesn't check the place; at() compares it with size() first.
  if (auto* list = std::get_if<std::vector<Json>>(&m_value)) return (*list)[place];
  if (auto* members = std::get_if<std::vector<Member>>(&m_value)) return (*members)[place].second;
  return *this;
}
