/*
 * Turns layer names into numbers and masks, and answers which layers meet. Lookups go through
 * Table, which reads the config at the first call and keeps the result until ReadLayersAgain drops
 * it. A layer's number is its place in the list of names, so a new order there changes what a
 * number means, while masks in JSON are kept by name.
 */
#include "engine/physics/layers.h"

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/data/asset.h"

namespace {
constexpr int kLayerCount = 32;

struct LayerConfig {
  std::vector<std::string> layers{"default", "no-query"};
  std::map<std::string, std::vector<std::string>> apart;  // who doesn't meet whom; "*" is everybody
  RECORD(layers, apart)
};

struct LayerTable {
  std::vector<std::string> names;
  std::array<std::uint32_t, kLayerCount> meets;

  LayerTable() {
    LayerConfig config;
    try {
      if (const Json* json = LoadConfig("layers")) ReadJson(*json, config);
    } catch (const BadData& damage) {
      LogWarning("layers.json - {}", damage.what());
    }
    names = config.layers;
    if (names.size() > kLayerCount) {
      LogWarning("layers.json - only the first {} layers are used", kLayerCount);
      names.resize(kLayerCount);
    }
    meets.fill(kAllLayers.bits);
    for (const auto& [name, others] : config.apart)
      for (const std::string& other : others) SetApart(Find(name), other);
  }

  // The constructor needs this too, so it works on the members alone: going through Table there
  // would start the construction again.
  int Find(std::string_view name) const {
    auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return static_cast<int>(found - names.begin());
    LogWarning("No layer is named \"{}\"", name);
    return 0;
  }

 private:
  // Clears both directions, so that LayersMeet may be asked in either order. Layer 1 apart from
  // layer 3 makes others 8: meets[1] loses bit 3, and meets[3] loses bit 1.
  void SetApart(int layer, const std::string& other) {
    std::uint32_t others = other == "*" ? kAllLayers.bits : 1u << Find(other);
    meets[layer] &= ~others;
    for (int i = 0; i < kLayerCount; ++i)
      if (others >> i & 1) meets[i] &= ~(1u << layer);
  }
};

std::optional<LayerTable> s_table;

const LayerTable& Table() {
  if (!s_table) s_table.emplace();
  return *s_table;
}
}  // namespace

void ReadLayersAgain() { s_table.reset(); }

int LayerNamed(std::string_view name) { return Table().Find(name); }

// The view points into the table, so it must not be kept across ReadLayersAgain. A number without
// a name gives an empty view.
std::string_view LayerName(int layer) {
  const auto& names = Table().names;
  return layer >= 0 && layer < static_cast<int>(names.size()) ? std::string_view(names[layer]) : "";
}

LayerMask Layers(std::initializer_list<std::string_view> names) {
  LayerMask mask;
  for (std::string_view name : names) mask.bits |= 1u << LayerNamed(name);
  return mask;
}

// Both must lie in 0 to 31, as one is an index and the other a shift.
bool LayersMeet(int a, int b) { return Table().meets[a] >> b & 1; }

LayerMask DefaultQueryMask() { return {kAllLayers.bits & ~Layers({"no-query"}).bits}; }

void JsonForm<LayerMask>::Read(const Json& from, LayerMask& to) {
  if (from.is_string() && from.get<std::string>() == "*") {
    to = kAllLayers;
    return;
  }
  std::vector<std::string> names;
  ReadJson(from, names);
  to = {};
  for (const std::string& name : names) to.bits |= 1u << LayerNamed(name);
}

// Bits beyond the named layers have no name to write and are left out.
Json JsonForm<LayerMask>::Write(LayerMask mask) {
  if (mask.bits == kAllLayers.bits) return "*";
  Json names = Json::array();
  for (std::size_t i = 0; i < Table().names.size(); ++i)
    if (mask.Has(static_cast<int>(i))) names.push_back(Table().names[i]);
  return names;
}
