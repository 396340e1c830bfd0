/*
 * Builds a figure from its JSON file: first its own values, then parts, skins and clips. Skins and
 * clips name parts, so the parts must be read before them. Indexes into `parts` link everything,
 * from parents and drawing order to the clips' curves.
 */
#include "engine/anim/figure_data.h"

#include <numeric>

#include "engine/base/log.h"
#include "engine/data/catalogue.h"

namespace {
std::shared_ptr<const FigureData> LoadFigure(const std::string& file) {
  return std::make_shared<FigureData>(ReadJsonFile(file), file);
}
const bool kLoadsFigures = AddLoader(LoadFigure);
}  // namespace

FigureData::FigureData(const Json& json, const std::string& file) {
  try {
    ReadJson(json, *this);
    // Picture sizes are divided by this. Any bad value caught here also sets it back to 100.
    if (pixelsPerUnit <= 0) throw BadData("pixelsPerUnit must be above 0");
  } catch (const BadData& bad) {
    LogWarning("{}: {}", file, bad.what());
    pixelsPerUnit = 100;
  }
  // ReadSection throws for anything but an object; returning leaves an empty figure.
  if (!json.is_object()) return;
  ReadSection(file, json, "parts", [&](const std::string& part, const Json& member) { AddPart(part, member); });
  drawOrder.resize(parts.size());
  std::iota(drawOrder.begin(), drawOrder.end(), 0);
  // Stable, so equal orders keep their sequence: orders 0, 1, 0 are drawn as parts 0, 2, 1.
  std::stable_sort(drawOrder.begin(), drawOrder.end(), [&](int a, int b) { return parts[a].order < parts[b].order; });

  ReadSection(file, json, "skins", [&](const std::string& skin, const Json& member) {
    std::map<std::string, std::string> images;
    ReadJson(member, images);
    for (const auto& [part, image] : images)
      if (PartIndex(part) < 0) throw BadData(" - there is no part of this name").In(part);
    skins[skin] = std::move(images);
  });

  std::vector<std::string> targets;
  // The list follows `parts`, and Refuse keeps it from growing, so a curve's index is a part's
  // index.
  for (const FigurePart& part : parts) targets.push_back(part.name);
  ReadSection(file, json, "clips", [&](const std::string& clip, const Json& member) {
    clips.push_back(ReadClip(clip, member, targets, NewTargets::Refuse));
  });
}

void FigureData::AddPart(const std::string& name, const Json& json) {
  FigurePart part{name};
  ReadJson(json, part);
  auto find = [&](const std::string& other, const char* member) {
    // Just the parts added so far are found. A parent's index is thus below its child's, which
    // rules out circles and lets Places work in one pass. If a part is left out, those that name
    // it fail too.
    int index = PartIndex(other);
    if (index < 0 && !other.empty()) throw BadData(" - there is no part \"" + other + "\" above").In(member);
    return index;
  };
  part.parentIndex = find(part.parent, "parent");
  part.pointsAtIndex = find(part.pointsAt, "pointsAt");
  parts.push_back(std::move(part));
}

int FigureData::PartIndex(std::string_view part) const {
  for (std::size_t i = 0; i < parts.size(); i++)
    if (parts[i].name == part) return static_cast<int>(i);
  return -1;
}
