#pragma once
// Many files in one container, read from memory.
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

using Bundle = std::map<std::string, std::string, std::less<>>;  // name → bytes

std::optional<Bundle> ReadBundle(std::string_view bytes, std::uint32_t crc = 0);  // 0: unchecked; none when damaged
std::string WriteBundle(const Bundle& bundle);
