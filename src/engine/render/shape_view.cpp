/*
 * Builds the meshes and the collider of a shape from its spline and draws them. Build turns the
 * curve into short lines once, and the collider, the fill and the bands all work from that
 * outline, so they fit each other. The fill is cut along the repeats of its picture, while the
 * outline is split into runs of ground and other sides that become ribbons. Drawing only reads the
 * stored pieces, so a changed spline shows after the next Build.
 */
#include "engine/physics/shapes.h"
#include "engine/render/polygon.h"
#include "engine/render/ribbon.h"
#include "engine/render/shapes.h"
#include "engine/scene/registry.h"

COMPONENT(ShapeView, Look) { FIELDS(spline, openEnded, fill, edge, top, edgeWidth, withCollider); }

namespace {
constexpr int kLinesPerCurve = 10;
constexpr float kFacesUp = 0.5f;  // the least upward part of a side's direction that counts as ground

void AddFan(MeshPiece& piece, std::span<const Vec2> convex, Vec2 pictureCorner, Vec2 pictureSize) {
  int first = static_cast<int>(piece.corners.size());
  for (Vec2 point : convex) {
    Vec2 way = point - pictureCorner;
    // The picture's v grows downwards while y grows upwards, hence the minus.
    piece.corners.push_back({point, {way.x / pictureSize.x, -way.y / pictureSize.y}, {}});
  }
  // Four points after 6 existing corners give 6, 7, 8 and 6, 8, 9. Fewer than three points add no
  // triangle.
  for (int i = 2; i < static_cast<int>(convex.size()); ++i)
    piece.indices.insert(piece.indices.end(), {first, first + i - 1, first + i});
}

// Lets the ground's band cover the corner where it meets a side.
void Overhang(RibbonPoint& end, const RibbonPoint& next) {
  end.place += (end.place - next.place).Normalized() * (end.width / 2);
}

// Positive when the outline runs anticlockwise.
float Area(std::span<const Vec2> outline) {
  float twice = 0;
  for (std::size_t i = 0; i < outline.size(); ++i) twice += Cross(outline[i], outline[(i + 1) % outline.size()]);
  return twice / 2;
}
}  // namespace

// Defined here because the header only declares MeshPiece, and the vectors need the whole type to
// be destroyed.
ShapeView::ShapeView() = default;
ShapeView::~ShapeView() = default;

std::vector<Vec2> ShapeView::Outline() const {
  std::vector<Vec2> outline;
  std::size_t sides = spline.size() - (openEnded && !spline.empty() ? 1 : 0);
  for (std::size_t i = 0; i < sides; ++i) {
    const SplinePoint &a = spline[i], &b = spline[(i + 1) % spline.size()];
    outline.push_back(a.position);
    Vec2 leaving = a.mode == SplinePoint::Linear ? Vec2() : a.rightTangent;
    Vec2 arriving = b.mode == SplinePoint::Linear ? Vec2() : b.leftTangent;
    if (leaving == Vec2() && arriving == Vec2()) continue;
    // Leaves out both ends: the start is already in, and the end comes in as the start of the next
    // side or as the last point.
    for (int step = 1; step < kLinesPerCurve; ++step)
      outline.push_back(CubicBezier(a.position, a.position + Vec3(leaving), b.position + Vec3(arriving), b.position,
                                    static_cast<float>(step) / kLinesPerCurve));
  }
  if (openEnded && !spline.empty()) outline.push_back(spline.back().position);
  return outline;
}

void ShapeView::Build() {
  m_fill.clear();
  m_edge.clear();
  m_top.clear();
  std::vector<Vec2> outline = Outline();
  if (outline.size() < 2) return;
  m_box = Bounds::Around(outline);
  // A band reaches half its width outwards, and at the sharpest joint twice that, which is just
  // edgeWidth.
  m_box.half += Vec2(edgeWidth, edgeWidth);
  if (withCollider) BuildCollider(outline);
  if (!openEnded) BuildFill(outline);
  // BuildEdges relies on this direction for the band's top, for what faces up and for inner
  // corners.
  if (!openEnded && Area(outline) > 0) std::reverse(outline.begin(), outline.end());  // outwards is left of the way
  BuildEdges(outline);
}

void ShapeView::BuildCollider(const std::vector<Vec2>& outline) {
  if (openEnded) {
    // Takes a collider that is already there, so building again doesn't pile them up.
    auto* line = Get<EdgeCollider>();
    (line ? line : object->Add<EdgeCollider>())->SetPoints(outline);
  } else {
    auto* polygon = Get<PolygonCollider>();
    (polygon ? polygon : object->Add<PolygonCollider>())->SetPaths({outline});
  }
}

// One piece for every repeat of the picture. Whole ones are plain boxes, which are quick to draw.
void ShapeView::BuildFill(std::span<const Vec2> outline) {
  // Both the cutting and the fans need convex parts, which the outline itself may not be.
  std::vector<Hull> hulls = CutIntoHulls(outline);
  Vec2 picture = fill ? fill->Size() / kPixelsPerUnit : m_box.half * 2;
  // With a picture the repeats start at the local origin, so the pattern stays in place when the
  // outline changes.
  Vec2 start = fill ? Vec2() : m_box.Min();
  // Floor is needed left of and below the start: with a picture 2 wide, -1 belongs to cell -1, but
  // a bare cast would give 0.
  auto cellOf = [&](Vec2 p) {
    return std::pair(static_cast<int>(std::floor((p.x - start.x) / picture.x)),
                     static_cast<int>(std::floor((p.y - start.y) / picture.y)));
  };
  auto [left, bottom] = cellOf(m_box.Min());
  auto [right, top] = cellOf(m_box.Max());
  for (int y = bottom; y <= top; ++y)
    for (int x = left; x <= right; ++x) {
      Vec2 corner = start + picture * Vec2(static_cast<float>(x), static_cast<float>(y));
      Bounds cell = Bounds::Between(corner, corner + picture);
      Vec2 topLeft{corner.x, corner.y + picture.y};
      MeshPiece piece{cell, {}, {}};
      if (AnyCrosses(outline, cell)) {
        for (const Hull& hull : hulls) AddFan(piece, CutToBox(hull.points, cell), topLeft, picture);
      } else if (InsideOutline(cell.center, outline)) {
        const Vec2 whole[] = {topLeft, cell.Max(), {cell.Max().x, corner.y}, corner};
        AddFan(piece, whole, topLeft, picture);
      }
      if (!piece.indices.empty()) m_fill.push_back(std::move(piece));
    }
}

// The outline in runs of sides that get the same band.
void ShapeView::BuildEdges(std::span<const Vec2> outline) {
  std::size_t count = outline.size(), sides = openEnded ? count - 1 : count;
  auto isTop = [&](std::size_t side) {
    // With the outside on the left, the x of the way equals the upward part of the outward
    // direction, so slopes under 60 degrees are ground.
    Vec2 along = (outline[(side + 1) % count] - outline[side % count]).Normalized();
    return top && along.x > kFacesUp;
  };
  auto isInner = [&](std::size_t corner) {  // at the foot of a wall, where an overhang would stick in it
    if (openEnded && (corner == 0 || corner == sides)) return false;
    Vec2 at = outline[corner % count];
    // On a clockwise outline a left turn is a corner that points inwards.
    return Cross(at - outline[(corner + count - 1) % count], outline[(corner + 1) % count] - at) > 0;
  };
  std::size_t first = 0;  // of a run, so that none is cut where the outline closes
  while (!openEnded && first < sides && isTop(first) == isTop(first + sides - 1)) ++first;
  bool oneRun = first == sides;
  if (oneRun) first = 0;
  for (std::size_t side = first; side < first + sides;) {
    bool up = isTop(side);
    std::size_t start = side;
    std::vector<RibbonPoint> run{{outline[side % count], edgeWidth, {}}};
    while (side < first + sides && isTop(side) == up) run.push_back({outline[++side % count], edgeWidth, {}});
    bool closed = oneRun && !openEnded;
    // The walk came back to its first point, and MakeRibbon closes the band itself.
    if (closed) run.pop_back();
    const Texture* picture = up ? top.Get() : edge.Get();
    if (!picture) continue;
    if (up && !closed && !isInner(start)) Overhang(run.front(), run[1]);
    // `side` is now the run's end corner. A run has at least two points, so the one before it
    // exists.
    if (up && !closed && !isInner(side)) Overhang(run.back(), run[run.size() - 2]);
    auto pieces = MakeRibbon(run, {picture, closed, 0});
    auto& all = up ? m_top : m_edge;
    all.insert(all.end(), pieces.begin(), pieces.end());
  }
}

Bounds ShapeView::WorldBounds() const { return Affine::Of(object)(m_box); }

// The top comes last, so its overhanging ends cover the edge bands.
void ShapeView::Draw(const Painter& painter) {
  DrawPieces(painter, fill.Get(), m_fill);
  DrawPieces(painter, edge.Get(), m_edge);
  DrawPieces(painter, top.Get(), m_top);
}
