#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/anim/figure_data.h"

// One for each part, in the skins joined by "+"; of these the later one wins. They are read now. None if a skin is
// unknown: `unknown` gets its name then.
std::vector<Image> FigurePictures(const FigureData& figure, std::string_view skin, std::string* unknown = nullptr);
