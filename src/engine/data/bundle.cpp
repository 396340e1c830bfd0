/*
 * Packs named byte strings into one CBOR map and unpacks them, refusing the whole container when a
 * part is wrong.
 */
#include "engine/data/bundle.h"

#include <nlohmann/json.hpp>

#include "engine/data/digest.h"

using nlohmann::json;

std::optional<Bundle> ReadBundle(std::string_view bytes, std::uint32_t crc) {
  if (crc != 0 && Crc32(bytes) != crc) return std::nullopt;
  // With exceptions off, broken CBOR gives a discarded value, which isn't an object and so fails
  // the next check.
  const json files = json::from_cbor(bytes, true, false);
  if (!files.is_object()) return std::nullopt;
  Bundle bundle;
  for (const auto& [name, file] : files.items()) {
    if (!file.is_binary()) return std::nullopt;
    bundle.emplace(name, std::string(file.get_binary().begin(), file.get_binary().end()));
  }
  return bundle;
}

std::string WriteBundle(const Bundle& bundle) {
  json files = json::object();
  for (const auto& [name, bytes] : bundle) files[name] = json::binary({bytes.begin(), bytes.end()});
  std::string written;
  json::to_cbor(files, written);
  return written;
}
