#pragma once
#include <string>

namespace EncryptedBundleUtils {
std::string KeyText(const std::string& baseKey);  // 32 characters

// Scrambles and descrambles alike; without a base key with the application's identifier.
std::string DecryptXOR(std::string data);
std::string DecryptXOR(std::string data, const std::string& baseKey);
}  // namespace EncryptedBundleUtils
