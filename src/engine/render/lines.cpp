/*
 * Draws bands through points, fading trails behind objects and fading copies of other looks.
 * Trails and copies gather their history in LateFrame, which first drops what is older than
 * `seconds`. Both then draw through InWorld, so the past stays where it happened while the object
 * moves on.
 */
#include "engine/app/time.h"
#include "engine/render/ribbon.h"
#include "engine/render/shapes.h"
#include "engine/render/target.h"
#include "engine/scene/registry.h"

COMPONENT(LineView, Look) { FIELDS(points, width, closed, image, scroll); }
COMPONENT(TrailView, Look) { FIELDS(seconds, startWidth, endWidth); }
COMPONENT(AfterImages, Look) { FIELDS(every, seconds); }

namespace {
Bounds Wider(const Bounds& box, float by) { return {box.center, box.half + Vec2(by, by)}; }
}  // namespace

Bounds LineView::WorldBounds() const {
  // Widened before the transform, so the object's scale applies to the margin too.
  return points.empty() ? Bounds{object->Position(), {}} : Affine::Of(object)(Wider(Bounds::Around(points), width));
}

void LineView::Draw(const Painter& painter) {
  std::vector<RibbonPoint> band;
  for (Vec2 point : points) band.push_back({point, width, {}});
  DrawPieces(painter, image ? image.Get() : SoftStroke(), MakeRibbon(band, {image.Get(), closed, scroll}));
}

void TrailView::LateFrame() {
  Vec2 place = object->DrawnPosition();
  std::erase_if(m_steps, [this](const Step& step) { return step.time < Time::Now() - seconds; });
  // A new step needs a move of more than an eighth of the start width, 0.1 for a width of 0.8,
  // which keeps the list short in slow motion.
  if (m_steps.empty() || Distance(m_steps.back().place, place) > startWidth / 8)
    m_steps.push_back({place, Time::Now()});
}

Bounds TrailView::WorldBounds() const {
  std::vector<Vec2> places{object->DrawnPosition()};
  for (const Step& step : m_steps) places.push_back(step.place);
  return Wider(Bounds::Around(places), startWidth);
}

void TrailView::Draw(const Painter& painter) {
  std::vector<RibbonPoint> band;
  auto add = [&](Vec2 place, float age) {
    // At age 0.5 of 2 seconds `gone` is 0.25: a quarter of the way to endWidth, with alpha 0.75.
    // Zero seconds count as fully gone and avoid the division.
    float gone = seconds > 0 ? Clamp01(age / seconds) : 1;
    band.push_back({place, Lerp(startWidth, endWidth, gone), Color().WithAlpha(1 - gone)});
  };
  for (const Step& step : m_steps) add(step.place, Time::Now() - step.time);
  // The last step lags behind the object, so its present place closes the gap, unless that would
  // add the same point twice.
  if (!m_steps.empty() && !(m_steps.back().place == object->DrawnPosition())) add(object->DrawnPosition(), 0);
  DrawPieces(painter.InWorld(), SoftStroke(), MakeRibbon(band, {}));
}

struct AfterImages::Copy {
  Recording look;
  float time;
};

AfterImages::AfterImages() { color.a = 0.5f; }
// Defaulted here because Copy must be complete where the stored copies are destroyed.
AfterImages::~AfterImages() = default;
// Otherwise old copies could show up again when the component is enabled once more.
void AfterImages::Disabled() { m_copies.clear(); }

void AfterImages::LateFrame() {
  std::erase_if(m_copies, [this](const Copy& copy) { return copy.time <= Time::Now() - seconds; });
  if (!m_copies.empty() && Time::Now() - m_copies.back().time < every) return;
  Copy& copy = m_copies.emplace_back();
  copy.time = Time::Now();
  Painter painter(copy.look);
  // Leaves itself out, or each copy would contain the earlier copies.
  for (Look* look : object->GetAllInChildren<Look>())
    if (look != this && look->Shown()) look->DrawAt(painter);
}

Bounds AfterImages::WorldBounds() const {
  constexpr float kFarthest = 100;  // they are few and short: better drawn in vain than missed
  return {object->Position(), {kFarthest, kFarthest}};
}

void AfterImages::Draw(const Painter& painter) {
  for (const Copy& copy : m_copies) {
    float left = 1 - (Time::Now() - copy.time) / seconds;
    painter.InWorld().Tinted(Color().WithAlpha(Clamp01(left))).Again(copy.look);
  }
}
