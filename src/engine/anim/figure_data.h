#pragma once
// A figure's file: jointed parts, skins and clips. docs/figures.md shows how to write one.
#include "engine/anim/keys.h"

struct FigurePart {
  std::string name;
  std::string parent;  // stands further up in the file; "": the figure itself
  std::string image;   // "": a bare joint
  Vec2 position;       // of the joint, from the parent's
  Vec2 offset;         // of the picture's centre from the joint
  float rotation = 0;
  Vec2 scale{1, 1};
  Color color;
  int order = 0;         // of drawing; equal ones as they stand in the file
  bool upright = false;  // doesn't turn with the figure's object
  std::string pointsAt;  // turns its right side towards this part
  RECORD(parent, image, position, offset, rotation, scale, color, order, upright, pointsAt)

  int parentIndex = -1, pointsAtIndex = -1;
};

class FigureData {
 public:
  FigureData() = default;
  FigureData(const Json& json, const std::string& file);  // what is damaged is logged with its place and left out

  std::vector<FigurePart> parts;  // parents first
  std::vector<int> drawOrder;
  std::map<std::string, std::map<std::string, std::string>, std::less<>> skins;  // skin: {part: image}
  std::vector<Clip> clips;
  float blend = 0;  // seconds from one clip's pose into the next one's
  float pixelsPerUnit = 100;
  RECORD(blend, pixelsPerUnit)

  int PartIndex(std::string_view part) const;  // -1: none
  bool HasSkin(std::string_view skin) const { return skins.contains(skin); }

 private:
  void AddPart(const std::string& name, const Json& json);
};
