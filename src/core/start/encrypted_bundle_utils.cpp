/*
 * Scrambles data by XOR with a repeating text key, made from the MD5 of a base key.
 */
#include "core/start/encrypted_bundle_utils.h"

#include "engine/app/app.h"
#include "engine/data/digest.h"

std::string EncryptedBundleUtils::KeyText(const std::string& baseKey) {
  return fmt::format("{:02X}", fmt::join(Md5(baseKey), ""));
}

std::string EncryptedBundleUtils::DecryptXOR(std::string data) { return DecryptXOR(std::move(data), ApplicationId()); }

std::string EncryptedBundleUtils::DecryptXOR(std::string data, const std::string& baseKey) {
  std::string key = KeyText(baseKey);
  // The 32-character key starts over at byte 32; a second pass restores the data.
  for (std::size_t i = 0; i < data.size(); ++i) data[i] ^= key[i % key.size()];
  return data;
}
