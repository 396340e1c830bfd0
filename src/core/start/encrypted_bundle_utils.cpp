#include "core/start/encrypted_bundle_utils.h"

#include "engine/app/app.h"
#include "engine/data/digest.h"

std::string EncryptedBundleUtils::DecryptXOR(std::string data) {
  auto digest = Md5(ApplicationId());
  std::string key = fmt::format("{:02X}", fmt::join(digest, ""));
  for (std::size_t i = 0; i < data.size(); ++i) data[i] ^= key[i % key.size()];
  return data;
}
