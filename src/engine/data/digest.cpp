/*
 * Hashes a byte string with the libraries at hand: OpenSSL for MD5, SDL for CRC-32, begun from 0.
 */
#include "engine/data/digest.h"

#include <SDL.h>
#include <openssl/evp.h>

std::array<std::uint8_t, 16> Md5(std::string_view bytes) {
  std::array<std::uint8_t, 16> digest{};
  EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
  return digest;
}

std::uint32_t Crc32(std::string_view bytes) { return SDL_crc32(0, bytes.data(), bytes.size()); }
