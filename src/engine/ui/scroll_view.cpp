/*
 * Moves a content object within a view by drag, wheel or call, either freely between its ends or
 * from page to page. Drags set the place directly; letting go, the wheel and animated page changes
 * start a glide, of which there is one at a time. None of them raises events: LateFrame compares
 * place and page with what it last saw and reports the difference. A negative m_page means that
 * the page isn't known yet.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/app/time.h"
#include "engine/ui/widgets.h"

COMPONENT(ScrollView, Draggable) {
  FIELDS(content, horizontal, vertical, endless, snaps);
  METHODS(NextPage, PreviousPage);
}

namespace {

constexpr float kDragStart = 12;      // canvas units before a press becomes a drag
constexpr float kGlideTime = 0.35f;   // after letting go
constexpr float kCarry = 0.2f;        // seconds of the last speed that the content runs on
constexpr float kBeyondEnds = 0.35f;  // how much of a drag past the ends is followed
constexpr float kNotch = 140;         // canvas units of a wheel's notch

// Without any way to scroll the share is 0, which avoids dividing by zero.
float Share(float value, float from, float to) { return from == to ? 0 : (value - from) / (to - from); }

}  // namespace

Vec2 ScrollView::Place() const { return content->LocalPosition(); }

void ScrollView::SetPlace(Vec2 place) {
  Vec2 now = Place();
  // An axis that doesn't scroll keeps its place, whatever is asked for.
  content->SetLocalPosition({horizontal ? place.x : now.x, vertical ? place.y : now.y});
}

// The places of the content that show its bottom left and its top right end. A short one keeps to the top left.
ScrollView::Ends ScrollView::Reach() const {
  auto *view = Get<Rect>(), *rect = content->Get<Rect>();
  if (!view || !rect) return {Place(), Place()};
  Bounds box = view->LocalBounds(), inner = rect->LocalBounds();
  // For a view from -50 to 50 and content from -150 to 150 the ends are 100 and -100: the content
  // moves against the direction in which one looks.
  Ends ends{box.Min() - inner.Min(), box.Max() - inner.Max()};
  if (inner.half.x <= box.half.x) ends.topRight.x = ends.bottomLeft.x;
  if (inner.half.y <= box.half.y) ends.bottomLeft.y = ends.topRight.y;
  return ends;
}

Vec2 ScrollView::Within(Vec2 place) const {
  if (endless) return place;
  auto [a, b] = Reach();
  // The bottom left end is usually the greater number, and clamp needs its limits in order.
  return {std::clamp(place.x, std::min(a.x, b.x), std::max(a.x, b.x)),
          std::clamp(place.y, std::min(a.y, b.y), std::max(a.y, b.y))};
}

Vec2 ScrollView::Normalized() const {
  if (!content) return {};
  Ends ends = Reach();
  return {Share(Place().x, ends.bottomLeft.x, ends.topRight.x), Share(Place().y, ends.bottomLeft.y, ends.topRight.y)};
}

void ScrollView::SetNormalized(Vec2 position) {
  if (!content) return;
  // A running glide would overwrite the new place in its next step.
  m_glide.Kill();
  Ends ends = Reach();
  SetPlace(ends.bottomLeft + (ends.topRight - ends.bottomLeft) * position);
}

// --- Pages ---

std::vector<Object*> ScrollView::Pages() const {
  std::vector<Object*> pages;
  if (content && snaps)
    for (Object* child : content->Children())
      if (child->Active()) pages.push_back(child);
  return pages;
}

// The content's place that brings the page to the middle of the view.
Vec2 ScrollView::PlaceOf(const Object* page) const {
  auto *view = Get<Rect>(), *rect = page->Get<Rect>();
  Vec2 middle = page->LocalPosition();
  if (rect) middle += rect->LocalBounds().center;
  return (view ? view->LocalBounds().center : Vec2{}) - middle;
}

// Distance counts only along the axes that scroll. Of equally near pages the first wins; without
// pages the result is -1, which GoToPage ignores.
int ScrollView::NearestPage(Vec2 place) const {
  Vec2 axes{horizontal ? 1.0f : 0.0f, vertical ? 1.0f : 0.0f};
  int nearest = -1, index = 0;
  float shortest = std::numeric_limits<float>::infinity();
  for (const Object* page : Pages()) {
    float distance = ((PlaceOf(page) - place) * axes).Length();
    if (distance < shortest) shortest = distance, nearest = index;
    ++index;
  }
  return nearest;
}

int ScrollView::Page() const { return m_page < 0 && content ? NearestPage(Place()) : m_page; }

void ScrollView::GoToPage(int page, bool animated) {
  // Page places are read from the children, so a layout still waiting has to run first.
  if (auto* layout = content ? content->Get<Layout>() : nullptr) layout->Rebuild();
  auto pages = Pages();
  if (page < 0 || page >= static_cast<int>(pages.size())) return;
  m_page = page;
  // Makes LateFrame raise pageEvent even if the page is the same as before.
  m_reported = -1;
  if (animated)
    GlideTo(PlaceOf(pages[page]));
  else
    m_glide.Kill(), SetPlace(PlaceOf(pages[page]));
}

// --- Movement ---

void ScrollView::GlideTo(Vec2 place) {
  m_glide.Kill();
  m_glide = TweenValue(this, Vec3(Place()), Vec3(place), kGlideTime,
                       [this](const Vec3& now) {
                         if (content) SetPlace(now);
                       })
                .Ease(Ease::OutCubic)
                .RealTime();
}

// Whoever moved the content: its new place is told here, once a frame.
void ScrollView::LateFrame() {
  if (!content) return;
  // The first page found is taken as already reported, so it raises no event.
  if (m_page < 0) m_page = m_reported = Page();
  Vec2 place = Place();
  // Smoothed, so that one uneven frame doesn't decide the throw: from 0, 10 units in 0.02 s are
  // 500 a second, and the speed becomes 200.
  if (m_dragging && Time::RealDelta() > 0) m_speed = Lerp(m_speed, (place - m_lastPlace) / Time::RealDelta(), 0.4f);
  if (!(place == m_lastPlace)) {
    m_lastPlace = place;
    // During a glide m_page already holds its target, so pages passed on the way aren't reported.
    if (!m_glide.Running()) m_page = NearestPage(place);
    changedEvent(Normalized());
  }
  if (m_page != m_reported) {
    m_reported = m_page;
    pageEvent(m_page);
  }
}

void ScrollView::Disabled() {
  if (m_dragging) DragEnded();
  // DragEnded may just have started a glide; this brings it to its end at once.
  m_glide.Complete();
}

bool ScrollView::Wants(Vec2 way) const {
  if (!content || m_dragging) return false;
  float across = std::abs(way.x), along = std::abs(way.y);
  // With one axis the movement must go mainly along it: a horizontal view refuses (15, 20), which
  // a vertical one around it may then take. With both axes either direction will do.
  return (horizontal && across > kDragStart && (across > along || vertical)) ||
         (vertical && along > kDragStart && (along > across || horizontal));
}

void ScrollView::DragBegan(Vec2 world) {
  m_glide.Kill();
  m_dragging = true;
  m_speed = {};
  // The offset between content and finger, added again in Dragged so that the content doesn't jump
  // to the finger.
  m_grabbed = Place() - object->ToLocal(world);
}

void ScrollView::Dragged(Vec2 world) {
  if (!content) return;
  Vec2 wanted = object->ToLocal(world) + m_grabbed;
  Vec2 inside = Within(wanted);
  // 100 units past an end move the content only 35. Snapping views follow fully, and endless ones
  // have no outside.
  SetPlace(snaps ? wanted : inside + (wanted - inside) * kBeyondEnds);
}

void ScrollView::DragEnded() {
  m_dragging = false;
  if (!content) return;
  // At 500 units a second the content is aimed 100 further on, so a quick flick can reach the next
  // page.
  Vec2 place = Place() + m_speed * kCarry;
  if (snaps) {
    int page = NearestPage(place), before = m_reported;
    GoToPage(page);
    // GoToPage has cleared m_reported; falling back to the same page would otherwise raise
    // pageEvent again.
    if (page == before) m_reported = page;  // no news
  } else {
    GlideTo(Within(place));
  }
}

void ScrollView::Wheel(float notches) {
  if (!content || !SwitchedOn()) return;
  // Upwards goes to the previous page. Page is the target of a running glide, so quick notches add
  // up.
  if (snaps) return GoToPage(Page() - static_cast<int>(Sign(notches)));
  // Turning upwards moves the content down and shows what lies above; with both axes on, the wheel
  // moves the vertical one.
  Vec2 way = vertical ? Vec2{0, -notches} : Vec2{notches, 0};
  GlideTo(Within(Place() + way * kNotch));
}
