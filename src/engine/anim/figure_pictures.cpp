/*
 * Chooses and loads a picture for each part, from the worn skins or else from the part itself.
 */
#include "engine/anim/figure_pictures.h"

#include "engine/data/text.h"

std::vector<Image> FigurePictures(const FigureData& figure, std::string_view skin, std::string* unknown) {
  std::vector<Image> pictures(figure.parts.size());
  std::map<std::string, std::string> worn;  // part: image
  for (const std::string& name : skin.empty() ? std::vector<std::string>() : Split(skin, '+')) {
    auto found = figure.skins.find(name);
    if (found == figure.skins.end()) {
      if (unknown) *unknown = name;
      // Nothing is loaded yet, so every picture is empty.
      return pictures;
    }
    // With "a+b", b's image replaces a's for the same part.
    for (const auto& [part, image] : found->second) worn[part] = image;
  }
  for (std::size_t i = 0; i < pictures.size(); i++) {
    auto own = worn.find(figure.parts[i].name);
    // An empty image in a skin also wins, leaving the part bare.
    const std::string& image = own == worn.end() ? figure.parts[i].image : own->second;
    if (!image.empty()) pictures[i] = Load<Texture>(image);
  }
  return pictures;
}
