#pragma once
#include <string>

namespace EncryptedBundleUtils {
// Scrambles and descrambles alike, with a key made from the application's identifier.
std::string DecryptXOR(std::string data);
}  // namespace EncryptedBundleUtils
