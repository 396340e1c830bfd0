/*
 * Digests over bytes in memory; the bundle reader compares the CRC-32.
 */
#pragma once
#include <array>
#include <cstdint>
#include <string_view>

std::array<std::uint8_t, 16> Md5(std::string_view bytes);
std::uint32_t Crc32(std::string_view bytes);
