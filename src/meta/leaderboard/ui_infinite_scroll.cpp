/*
 * Keeps a few rows in endless use. LateFrame looks where the outermost rows stand, and Recycle
 * carries one that is too far out to the other end. The deque stays in the order of the list,
 * which is why checking its two ends is enough.
 */
#include "meta/leaderboard/ui_infinite_scroll.h"

#include "core/main_controller.h"

COMPONENT(UI_InfiniteScroll, Component) { FIELDS(m_content, _threshold, InitByUser, _isHorizontal); }

void UI_InfiniteScroll::Created() {
  if (!InitByUser) Init();
}

void UI_InfiniteScroll::Init() { Take(m_content->Children()); }

void UI_InfiniteScroll::SetNewItems(const std::vector<Object*>& rows) {
  for (Object* old : m_content->Children()) Destroy(old);
  for (Object* row : rows) row->SetParent(m_content, Keep::Local);
  Take(rows);
}

void UI_InfiniteScroll::Take(const std::vector<Object*>& rows) {
  items.assign(rows.begin(), rows.end());
  // Positive when the rows are in order. The 0 for fewer than two keeps LateFrame from reading an
  // empty list or looping on a way of 0.
  _recordOffset = items.size() < 2 ? 0 : Place(items[0]) - Place(items[1]);
  m_disableScroll = false;
}

float UI_InfiniteScroll::Place(const Object* item) const {
  const Vec2 place = m_content->LocalPosition() + item->LocalPosition();
  return _isHorizontal ? -place.x : place.y;
}

// A fast list passes several rows in one frame, so the outermost row goes first.
void UI_InfiniteScroll::LateFrame() {
  if (m_disableScroll || _recordOffset <= 0) return;
  // Seven rows 100 apart give 350: with a threshold of 100, a row above 450 goes 700 down and one
  // below -350 goes 700 up, so neither is sent straight back.
  const float margin = _recordOffset * static_cast<float>(items.size()) / 2;
  while (Place(items.front()) > margin + _threshold) Recycle(RecycleDirection::Up);
  while (Place(items.back()) < -margin) Recycle(RecycleDirection::Down);
}

void UI_InfiniteScroll::Recycle(RecycleDirection direction) {
  const bool up = direction == RecycleDirection::Up;
  Object* item = up ? items.front() : items.back();
  up ? items.pop_front() : items.pop_back();
  // The row is already out of the deque, hence the + 1.
  const float way = _recordOffset * static_cast<float>(items.size() + 1) * (up ? -1 : 1);
  item->SetLocalPosition(Vec2(item->LocalPosition()) + (_isHorizontal ? Vec2{-way, 0} : Vec2{0, way}));
  up ? items.push_back(item) : items.push_front(item);
  if (!_isHorizontal) MainController::UpdateRank(item, static_cast<int>(direction));
}
