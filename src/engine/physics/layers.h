#pragma once
// 32 named layers; which of them meet stands in assets/config/layers.json.
#include <cstdint>
#include <string_view>

struct LayerMask {
  std::uint32_t bits = 0;
  constexpr bool Has(int layer) const { return bits >> layer & 1; }
};
constexpr LayerMask kAllLayers{0xffffffff};

int LayerNamed(std::string_view name);  // 0 and a log line for an unknown one
std::string_view LayerName(int layer);
LayerMask Layers(std::initializer_list<std::string_view> names);
bool LayersMeet(int a, int b);
LayerMask DefaultQueryMask();  // all but "no-query"
