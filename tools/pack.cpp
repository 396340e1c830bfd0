// Puts a folder's files into one scrambled bundle with a list of them beside it: pack FOLDER OUT, without ending.
#include <filesystem>
#include <iostream>

#include "core/start/encrypted_bundle_utils.h"
#include "engine/data/catalogue.h"
#include "engine/data/digest.h"
#include "engine/data/files.h"

namespace fs = std::filesystem;

int main(int count, char** words) {
  if (count != 3) return std::cerr << "pack FOLDER OUT\n", 2;
  const fs::path folder = words[1];
  const std::string out = words[2];
  Bundle bundle;
  BundleList list;
  for (const auto& file : fs::recursive_directory_iterator(folder))
    if (file.is_regular_file()) bundle[fs::relative(file, folder).string()] = ReadFile(file.path().string()).value();
  for (const auto& [name, bytes] : bundle) list.files.push_back(name);
  const std::string packed = WriteBundle(bundle);
  list.crc = Crc32(packed);
  const bool written = WriteFile(out + ".bundle", EncryptedBundleUtils::DecryptXOR(packed)) &&
                       WriteFile(out + ".json", WriteJson(list).dump());
  return written ? 0 : 1;
}
