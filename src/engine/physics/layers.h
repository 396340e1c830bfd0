#pragma once
// 32 named layers; which of them meet stands in assets/config/layers.json.
#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "engine/data/record.h"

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

template <>
struct JsonForm<LayerMask> {  // a list of layer names, "*" for all
  static void Read(const Json& from, LayerMask& to);
  static Json Write(LayerMask mask);
};
