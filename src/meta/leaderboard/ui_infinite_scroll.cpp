#include "meta/leaderboard/ui_infinite_scroll.h"

#include "core/main_controller.h"

COMPONENT(UI_InfiniteScroll, Component) { FIELDS(m_content, _threshold); }

void UI_InfiniteScroll::Init() {
  const auto rows = m_content->Children();
  items.assign(rows.begin(), rows.end());
  _recordOffsetY = items.size() < 2 ? 0 : Height(items[0]) - Height(items[1]);
  m_disableScroll = false;
}

float UI_InfiniteScroll::Height(const Object* item) const {
  return m_content->LocalPosition().y + item->LocalPosition().y;
}

// A fast list passes several rows in one frame, so the outermost row goes first.
void UI_InfiniteScroll::LateFrame() {
  if (m_disableScroll || _recordOffsetY <= 0) return;
  const float margin = _recordOffsetY * static_cast<float>(items.size()) / 2;
  while (Height(items.front()) > margin + _threshold) Recycle(RecycleDirection::Up);
  while (Height(items.back()) < -margin) Recycle(RecycleDirection::Down);
}

void UI_InfiniteScroll::Recycle(RecycleDirection direction) {
  const bool up = direction == RecycleDirection::Up;
  Object* item = up ? items.front() : items.back();
  up ? items.pop_front() : items.pop_back();
  const float way = _recordOffsetY * static_cast<float>(items.size() + 1);
  item->SetLocalPosition(Vec2(item->LocalPosition()) + Vec2{0, up ? -way : way});
  up ? items.push_back(item) : items.push_front(item);
  MainController::UpdateRank(item, static_cast<int>(direction));
}
