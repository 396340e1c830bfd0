/*
 * Converts between text, numbers and Unicode characters, and offers small helpers for cutting and
 * changing text. The number parsers share one template that accepts the whole text or nothing.
 * UTF-8 is decoded one character at a time, with damage turned into replacement characters instead
 * of an error. Case changes touch ASCII letters alone, so multi-byte characters pass through
 * unchanged.
 */
#include "engine/data/text.h"

#include <fmt/format.h>
#include <locale.h>
#include <wctype.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>

namespace {
template <class T>
std::optional<T> ParseWhole(std::string_view text) {
  T value{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // from_chars stops at the first character it can't use, so the end is compared too: "12a" gives
  // nothing, as do " 12" and "+12".
  if (text.empty() || error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

template <class Change>
std::string Changed(std::string_view text, Change change) {
  std::string result(text);
  std::transform(result.begin(), result.end(), result.begin(), change);
  return result;
}

constexpr char32_t kReplacement = 0xfffd;

// Takes one character off the front; a damaged byte counts as one replacement character.
char32_t TakeCharacter(std::string_view& text) {
  auto first = static_cast<unsigned char>(text.front());
  text.remove_prefix(1);
  if (first < 0x80) return first;
  std::size_t more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : 1;
  // Bytes 0x80 to 0xc1 can't start a character: they are continuation bytes or would begin a
  // needlessly long form.
  if (first < 0xc2 || first > 0xf4 || text.size() < more) return kReplacement;
  // Keeps the payload bits of the first byte. For e2 82 ac, `more` is 2 and the mask 0x0f, so c
  // goes 0x2, 0x82, 0x20ac.
  char32_t c = first & (0x3f >> more);
  for (std::size_t i = 0; i < more; i++) {
    auto next = static_cast<unsigned char>(text[i]);
    if ((next & 0xc0) != 0x80) return kReplacement;
    c = c << 6 | (next & 0x3f);
  }
  constexpr char32_t kSmallest[] = {0, 0x80, 0x800, 0x10000};
  // Refuses overlong forms, values past the end of Unicode, and surrogates.
  if (c < kSmallest[more] || c > 0x10ffff || (c >= 0xd800 && c < 0xe000)) return kReplacement;
  text.remove_prefix(more);
  return c;
}
}  // namespace

std::string ToText(float value) { return fmt::format("{}", value); }
std::string ToText(double value) { return fmt::format("{}", value); }
std::string ToText(long long value) { return fmt::format("{}", value); }

std::optional<int> ParseInt(std::string_view text) { return ParseWhole<int>(text); }
std::optional<long long> ParseLong(std::string_view text) { return ParseWhole<long long>(text); }
std::optional<float> ParseFloat(std::string_view text) {
  auto value = ParseWhole<float>(text);
  // from_chars also reads "inf" and "nan", which are refused here.
  return value && std::isfinite(*value) ? value : std::nullopt;
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  // Empty pieces are kept: "a,,b" gives three, and "a," ends with an empty one.
  for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    pieces.emplace_back(text.substr(0, end));
  pieces.emplace_back(text);
  return pieces;
}

std::string Join(std::span<const std::string> pieces, std::string_view separator) {
  return fmt::format("{}", fmt::join(pieces, separator));
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view kSpace = " \t\r\n\v\f";
  auto first = text.find_first_not_of(kSpace);
  return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(kSpace) - first + 1);
}

std::string ToLower(std::string_view text) {
  return Changed(text, [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
}
std::string ToUpper(std::string_view text) {
  return Changed(text, [](char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c; });
}

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
  // An empty pattern matches at every place, so the loop below would never end.
  if (from.empty()) return text;
  // The search goes on behind the inserted text, so replacing "a" with "aa" ends too.
  for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
    text.replace(at, from.size(), to);
  return text;
}

bool IsLetterOrDigit(char32_t c) {
  static const locale_t kUnicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  // Without the Unicode locale, characters beyond ASCII count as neither letter nor digit.
  if (c < 0x80 || !kUnicode) return c < 0x80 && std::isalnum(static_cast<int>(c));
  return iswalnum_l(static_cast<wint_t>(c), kUnicode);
}

std::u32string FromUtf8(std::string_view text) {
  std::u32string result;
  while (!text.empty()) result += TakeCharacter(text);
  return result;
}

std::string ToUtf8(std::u32string_view text) {
  std::string result;
  for (char32_t c : text) {
    if (c < 0x80) {
      result += static_cast<char>(c);
      continue;
    }
    int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    // The shift builds the length mark of the first byte: for 0x20ac `more` is 2, the mark 0xe0
    // and the byte 0xe2; 82 and ac follow.
    result += static_cast<char>((0xff00 >> (more + 1) & 0xff) | c >> 6 * more);
    while (more-- > 0) result += static_cast<char>(0x80 | (c >> 6 * more & 0x3f));
  }
  return result;
}

std::string WithThousands(long long value, bool vietnamese) {
  std::string text = ToText(value);
  // Works from the right: 1234567 gets its marks at 4 and then 1. With a minus sign the limit is
  // 1, so -123 doesn't become -,123.
  for (auto at = static_cast<int>(text.size()) - 3; at > (value < 0 ? 1 : 0); at -= 3)
    text.insert(static_cast<std::size_t>(at), 1, vietnamese ? '.' : ',');
  return text;
}
