#pragma once
// The names of an enum's values, taken from the compiler: EnumName(Ease::OutBack) is "OutBack".
// Values from 0 to 63 have names; others are known by number only.
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace detail {
template <auto V>
constexpr std::string_view NameOfValue() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... [with auto V = Ease::OutBack; ...]", "(Ease)99" without a name
  text.remove_prefix(text.find("V = ") + 4);
  text = text.substr(0, text.find_first_of(";]"));
  if (text.find(')') != text.npos && text.find("::", text.rfind(')')) == text.npos) return {};
  return text.substr(text.rfind(':') + 1);
}

template <class E, std::size_t... I>
constexpr auto NamesOf(std::index_sequence<I...>) {
  return std::array{NameOfValue<static_cast<E>(I)>()...};
}
template <class E>
inline constexpr auto kEnumNames = NamesOf<E>(std::make_index_sequence<64>());
}  // namespace detail

template <class E>
requires std::is_enum_v<E>
constexpr std::string_view EnumName(E value) {  // "" when it has none
  auto index = static_cast<std::size_t>(value);
  return index < detail::kEnumNames<E>.size() ? detail::kEnumNames<E>[index] : std::string_view();
}

template <class E>
requires std::is_enum_v<E> std::optional<E> ParseEnum(std::string_view name) {
  for (std::size_t i = 0; i < detail::kEnumNames<E>.size(); i++)
    if (!name.empty() && detail::kEnumNames<E>[i] == name) return static_cast<E>(i);
  return std::nullopt;
}
