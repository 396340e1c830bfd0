#pragma once
// How the engine's modules put their loaders into the catalogue. Game code uses asset.h.
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/data/asset.h"
#include "engine/data/bundle.h"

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

Json ReadJsonFile(const std::string& file);  // throws BadData with line and column
std::optional<std::string> ReadAssetFile(
    const std::string& file);  // also one out of a bundle; none when it can't be read

// Pictures and JSON files may come in bundles: bundles/NAME.json lists what is in NAME.bundle, and the first LoadLater
// of any of it has the bundle fetched; a Load waits for it. Who fetches also keeps it in memory, and gives none when it
// can't be had.
using FetchedBundle = std::shared_ptr<const Bundle>;
using BundleFetcher =
    std::function<void(const std::string& url, std::uint32_t crc, std::function<void(FetchedBundle)> done)>;
using BundleWaiter = std::function<FetchedBundle(const std::string& url, std::uint32_t crc)>;
bool SetBundleFetcher(BundleFetcher later, BundleWaiter now);
struct BundleList {
  std::uint32_t crc = 0;
  std::vector<std::string> files;  // such as "art/snow.png"
  RECORD(crc, files)
};

namespace Catalogue {
void Open(const std::string& folder);
void Close();
void Advance();  // what was asked for later; drops what has rested for some seconds
}  // namespace Catalogue
