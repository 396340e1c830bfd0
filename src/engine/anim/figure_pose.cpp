// How a figure stands: what its clips make of its parts, and drawing them.
#include "engine/anim/figure.h"
#include "engine/anim/figure_pictures.h"
#include "engine/anim/playhead.h"
#include "engine/base/log.h"
#include "engine/render/draw.h"
#include "engine/ui/rect.h"

namespace {
constexpr float kInterfaceScale = 100;  // canvas units in a unit of figure space
}  // namespace

// Takes up a changed figure or skin.
void FigureView::Refresh() {
  bool newFigure = m_shownFigure != figure;
  if (newFigure) {
    m_shownFigure = figure;
    for (Track& track : m_tracks) {
      if (track.now) track.now->Rebind(figure);
      for (auto& [playhead, delay] : track.queue) playhead->Rebind(figure);
    }
    // Sized before Play below, whose Blend copies m_pose. MakePose reads m_blendFrom by the same
    // indexes, so a copy with the old figure's count has to go.
    m_pose.assign(Data().parts.size(), {});
    m_blendFrom.clear();
  }
  if (newFigure || m_shownSkin != skin) ChooseImages();
  if (!m_started && !startClip.empty() && figure) Play(startClip, startLoops);
  // Comes after the start clip, so that the first picture already shows it.
  if (newFigure) MakePose(0);
}

void FigureView::ChooseImages() {
  // Noted even if the skin turns out unknown; otherwise the warning would come again each frame.
  m_shownSkin = skin;
  m_images.assign(Data().parts.size(), {});
  if (!figure) return;
  std::string unknown;
  m_images = FigurePictures(Data(), skin, &unknown);
  if (!unknown.empty()) LogWarning("Figure {} ({}) has no skin \"{}\"", figure.Address(), object->name, unknown);
}

void FigureView::Blend(float seconds) {
  if (seconds <= 0) return;
  // The pose is taken as it stands, also halfway through a blend, so a new clip goes on from what
  // is seen. With 0 seconds a running blend is left alone.
  m_blendFrom = m_pose;
  m_blendTime = 0;
  m_blendLength = seconds;
}

void FigureView::MakePose(float seconds) {
  // Starts from rest and goes up the tracks; a higher one overwrites just the channels its curves
  // have keys for.
  m_pose.assign(Data().parts.size(), {});
  m_clipImages.assign(m_pose.size(), nullptr);
  for (const Track& track : m_tracks) {
    if (!track.now || !track.now->clip) continue;
    for (const auto& [part, curve] : track.now->clip->curves) {
      curve.Apply(track.now->time, m_pose[part]);
      // These pointers lead into the clips' curves, so they must be made anew when the figure
      // changes, as Refresh does.
      if (const Image* image = curve.ImageAt(track.now->time)) m_clipImages[part] = image;
    }
  }
  if (m_blendFrom.empty()) return;
  m_blendTime += seconds;
  if (m_blendTime >= m_blendLength) return m_blendFrom.clear();
  // The old pose's share shrinks: 0.05 s into a blend of 0.2 s it is 0.75, so an X going from 10
  // to 2 stands at 8.
  for (std::size_t i = 0; i < m_pose.size(); i++) m_pose[i].BlendTo(m_blendFrom[i], 1 - m_blendTime / m_blendLength);
}

// From each part's space to the figure's.
std::vector<Affine> FigureView::Places() const {
  const auto& parts = Data().parts;
  Object::Pose pose = object->DrawnPose();
  // Cancels the object's rotation. A single mirroring reverses the sense of turning, two cancel
  // out: for a rotation of 30 this is -30, with flipX alone 30, with both -30.
  float upright = pose.rotation * (pose.Mirrored() != flipX ? 1 : -1);

  std::vector<Affine> places(parts.size());
  // WorldBounds and BonePosition don't refresh, so m_pose may still have another figure's count;
  // parts beyond it keep the default place.
  for (std::size_t i = 0; i < std::min(parts.size(), m_pose.size()); i++) {
    const FigurePart& part = parts[i];
    const Affine parent = part.parentIndex < 0 ? Affine() : places[part.parentIndex];
    Vec2 joint = part.position + m_pose[i].Offset();
    if (m_aim && part.name == "aim") joint = *m_aim;
    float turn = part.rotation + m_pose[i].Turn() + (part.upright ? upright : 0);
    if (part.pointsAtIndex >= 0) {
      Vec2 way = places[part.pointsAtIndex].origin - parent(joint);
      // The direction is measured along the parent's axes, because `turn` applies within the
      // parent. With an unturned parent, a joint at (1, 1) and a target at (1, 3), the way is (0,
      // 2), a quarter turn.
      turn += AngleOf({Dot(way, parent.x), Dot(way, parent.y)});
    }
    places[i] = parent * Affine::Pose(joint, turn, part.scale * m_pose[i].Scale());
  }
  return places;
}

Affine FigureView::ToObject() const {
  float unit = Get<Rect>() ? kInterfaceScale : 1;
  return Affine::Pose({}, 0, {flipX ? -unit : unit, unit});
}

const Texture* FigureView::PictureOf(std::size_t part) const {
  if (part >= m_images.size()) return nullptr;
  const Image* instead = part < m_clipImages.size() ? m_clipImages[part] : nullptr;
  // A clip's image wins even when it is empty, which hides the part.
  return (instead ? *instead : m_images[part]).Get();
}

Bounds FigureView::BoxOf(std::size_t part, const Texture& picture) const {
  // Half the size, as a box reaches out both ways from its centre: 200 pixels at 100 per unit give
  // 1, so the picture is 2 units wide.
  return {Data().parts[part].offset, picture.Size() / (2 * Data().pixelsPerUnit)};
}

void FigureView::Draw(const Painter& painter) {
  Refresh();
  auto places = Places();
  Painter own = painter.At(ToObject());
  for (int i : Data().drawOrder) {
    const FigurePart& part = Data().parts[i];
    const Texture* picture = PictureOf(i);
    if (picture) own.At(places[i]).Tinted(part.color).Picture(picture, BoxOf(i, *picture), m_pose[i].Tint());
  }
}

Bounds FigureView::WorldBounds() const {
  Affine toWorld = Affine::Of(object) * ToObject();
  auto places = Places();
  std::vector<Vec2> corners;
  for (std::size_t i = 0; i < places.size(); i++) {
    const Texture* picture = PictureOf(i);
    if (!picture) continue;
    Bounds box = BoxOf(i, *picture);
    // All four corners are needed, since a turned box reaches further than two opposite ones show.
    for (Vec2 corner : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{1, 1}, Vec2{-1, 1}})
      corners.push_back((toWorld * places[i])(box.center + box.half * corner));
  }
  return corners.empty() ? Bounds{object->Position(), {}} : Bounds::Around(corners);
}

Vec2 FigureView::BonePosition(std::string_view part) const {
  int index = Data().PartIndex(part);
  if (index < 0) {
    LogWarning("Figure {} ({}) has no part \"{}\"", figure.Address(), object->name, part);
    return object->Position();
  }
  return object->ToWorld((ToObject() * Places()[index]).origin);
}
