#pragma once
// Text and number forms. Stored, sent and logged numbers use "." and the shortest form, whatever the locale.
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

std::string ToText(float value);
std::string ToText(double value);
std::string ToText(long long value);
std::optional<int> ParseInt(std::string_view text);  // the whole text or nothing
std::optional<long long> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

std::vector<std::string> Split(std::string_view text, char separator);  // "" gives one empty piece
std::string Join(std::span<const std::string> pieces, std::string_view separator);
std::string_view Trim(std::string_view text);
std::string ToLower(std::string_view text);  // ASCII
std::string ToUpper(std::string_view text);
std::string Replaced(std::string text, std::string_view from, std::string_view to);
bool IsLetterOrDigit(char32_t c);
std::u32string FromUtf8(std::string_view text);
std::string ToUtf8(std::u32string_view text);

std::string WithThousands(long long value, bool vietnamese);  // "1.234" or "1,234"
