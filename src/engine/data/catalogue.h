#pragma once
// How the engine's modules put their loaders into the catalogue. Game code uses asset.h.
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/data/asset.h"

// A loader gives the asset, or throws what is wrong with the file, or gives none when it has logged that itself.
//
//   std::shared_ptr<const FigureData> LoadFigure(const std::string& file);
//   const bool kLoadsFigures = AddLoader(LoadFigure);
using AnyLoader = std::function<std::shared_ptr<const void>(const std::string& file)>;
bool AddLoader(AssetKind kind, AnyLoader load);
template <class T>
bool AddLoader(std::shared_ptr<const T> (*load)(const std::string& file)) {
  return AddLoader(KindOf(static_cast<const T*>(nullptr)), load);
}

std::string AssetFile(AssetKind kind, std::string_view address);  // "" when there is none
Json ReadJsonFile(const std::string& file);                       // throws BadData with line and column

namespace Catalogue {
void Open(const std::string& folder);
void Close();
void Advance();  // what was asked for later; drops what has rested for some seconds
}  // namespace Catalogue
