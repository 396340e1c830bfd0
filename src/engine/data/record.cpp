/*
 * Turns JSON values into typed fields and back, and words the faults met on the way. A reader that
 * meets the wrong kind of value throws BadData with an excerpt of it; ReadMember catches that and
 * throws it again with the member's name in front, so the path grows from the inside out. Text
 * that can't be parsed ends as a log line and no value.
 */
#include "engine/data/record.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/base/log.h"

namespace {
// Dumped as ASCII, so that the cut at 40 bytes can't split a multi-byte character.
std::string Excerpt(const Json& json) {
  std::string text = json.dump(-1, ' ', true, Json::error_handler_t::replace);
  return text.size() <= 40 ? text : text.substr(0, 40) + "...";
}

template <class T>
Json Shortest(T value) {
  // JSON has no form for infinity or NaN, so both become 0.
  if (!std::isfinite(value)) return 0;
  // Below 1e15 a double still holds whole numbers exactly and the cast fits 64 bits.
  if (value == std::trunc(value) && std::abs(value) < 1e15) return static_cast<std::int64_t>(value);
  // Going through text drops the noise of widening: 0.1f prints as "0.1" and is read as the double
  // 0.1, not 0.10000000149.
  std::string text = fmt::format("{}", value);
  double read = 0;
  std::from_chars(text.data(), text.data() + text.size(), read);
  return read;
}

// "#rrggbb" or "#rrggbbaa"
std::optional<Color> ColorFromHex(std::string_view text) {
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  unsigned bits = 0;
  auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  // Six digits get an opaque alpha: "#ff8000" becomes 0xff8000ff, so red is 1, green 128/255, blue
  // 0 and alpha 1.
  if (text.size() == 7) bits = bits << 8 | 0xff;
  auto channel = [&](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255; };
  return Color{channel(24), channel(16), channel(8), channel(0)};
}
}  // namespace

BadData::BadData(std::string_view needed, const Json& found)
    : BadData(fmt::format(" - {}, not {}", needed, Excerpt(found))) {}

// A message that starts with " - " has no path yet, so the first name joins it directly and later
// ones with a slash: " - a text is needed" becomes "name - ...", then "2/name - ...".
BadData BadData::In(std::string_view member) const {
  std::string_view inner = what();
  return BadData(fmt::format("{}{}{}", member, inner.starts_with(" - ") ? "" : "/", inner));
}

void JsonForm<bool>::Read(const Json& from, bool& to) {
  if (!from.is_boolean()) throw BadData("true or false is needed", from);
  to = from.get<bool>();
}

void JsonForm<std::string>::Read(const Json& from, std::string& to) {
  if (!from.is_string()) throw BadData("a text is needed", from);
  to = from.get<std::string>();
}

void JsonForm<Color>::Read(const Json& from, Color& to) {
  if (!from.is_string()) return detail::ReadNumbers(from, {&to.r, &to.g, &to.b, &to.a}, 3);
  auto color = ColorFromHex(from.get_ref<const std::string&>());
  if (!color) throw BadData("a colour like \"#rrggbb\" is needed", from);
  to = *color;
}

namespace detail {
void ReadMember(const Json& from, std::string_view member, const std::function<void(const Json&)>& read) {
  auto found = from.find(member);
  if (found == from.end()) return;
  try {
    read(*found);
  } catch (const BadData& bad) {
    throw bad.In(member);
  }
}

void LogDamage(std::string_view what, std::string_view problem) {
  if (problem.starts_with(" - ")) problem.remove_prefix(3);  // the record itself, not one of its members
  LogWarning("{} is damaged: {}", what, problem);
}

std::optional<Json> ParseText(std::string_view text, std::string_view what) {
  if (text.find_first_not_of(" \t\r\n") == text.npos) return std::nullopt;
  try {
    Json json = Json::parse(text);
    if (json.is_null()) return std::nullopt;
    return json;
  } catch (const Json::exception& error) {
    LogDamage(what, error.what());
    return std::nullopt;
  }
}

// Everything is checked before the first number is stored, so a refused list changes no target. A
// list may be shorter than the targets, down to `needed`: a colour of three numbers keeps the
// alpha it had.
void ReadNumbers(const Json& from, std::initializer_list<float*> to, std::size_t needed) {
  auto isNumber = [](const Json& json) { return json.is_number(); };
  if (!from.is_array() || from.size() < needed || from.size() > to.size() ||
      !std::all_of(from.begin(), from.end(), isNumber))
    throw BadData(fmt::format("a list of {} numbers is needed", to.size()), from);
  auto target = to.begin();
  for (const Json& number : from) **target++ = number.get<float>();
}

Json ShortNumber(float value) { return Shortest(value); }
Json ShortNumber(double value) { return Shortest(value); }
}  // namespace detail
