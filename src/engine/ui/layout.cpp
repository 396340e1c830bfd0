/*
 * Places the active children of an object in a row, a column or a grid. Changes only put a layout
 * into the shared queue; LayoutQueue::Run empties it in rounds, because rebuilding one layout can
 * resize its rectangle and so queue another. A rebuild first works out slots from the top left,
 * then may fit the own rectangle to them, and last moves the children into their slots.
 */
#include <algorithm>
#include <cmath>

#include "engine/scene/registry.h"
#include "engine/ui/layout_queue.h"
#include "engine/ui/rect.h"

COMPONENT(Layout, Component) {
  FIELDS(kind, spacing, cell, padding, columns, fitToContent, align);
  METHODS(Rebuild);
}

namespace {

std::vector<Ref<Layout>> queue;

// Layouts inside each other settle within a few rounds; more would be two that never agree.
constexpr int kMostRounds = 20;

// Places count from the top left, downwards.
struct Slot {
  Vec2 place, size;
};

// Direction is (1, 0) or (0, 1) and masks the axes: a slot is as long as its item, but as wide as
// the widest of all, so items can be aligned across the line.
std::vector<Slot> Line(const std::vector<Rect*>& items, Vec2 direction, Vec2 spacing) {
  Vec2 across = Vec2{1, 1} - direction, widest;
  for (auto* item : items) {
    Vec2 size = item->ActualSize();
    widest = {std::max(widest.x, size.x), std::max(widest.y, size.y)};
  }
  std::vector<Slot> slots;
  Vec2 place;
  for (auto* item : items) {
    Vec2 length = item->ActualSize() * direction;
    slots.push_back({place, length + widest * across});
    place += length + spacing * direction;
  }
  return slots;
}

// Fills row by row; columns must be at least 1, which Rebuild sees to.
std::vector<Slot> Grid(std::size_t count, std::size_t columns, Vec2 cell, Vec2 spacing) {
  std::vector<Slot> slots;
  for (std::size_t i = 0; i < count; ++i) {
    Vec2 index{static_cast<float>(i % columns), static_cast<float>(i / columns)};
    slots.push_back({index * (cell + spacing), cell});
  }
  return slots;
}

}  // namespace

void LayoutQueue::Run() {
  // The queue is swapped out before the loop, so what a rebuild adds waits for the next round.
  // What is left after the last round stays queued for the next Run.
  for (int round = 0; round < kMostRounds && !queue.empty(); ++round)
    for (auto& layout : std::exchange(queue, {}))
      if (layout) layout->Rebuild();
}

void Layout::RebuildLater() {
  if (m_waiting) return;
  m_waiting = true;
  queue.emplace_back(this);
}
void Layout::Enabled() { RebuildLater(); }
void Layout::ChildrenChanged() { RebuildLater(); }

void Layout::Rebuild() {
  auto* own = Get<Rect>();
  if (!own) return;
  m_waiting = true;  // the changes made here call for no further rebuild
  std::vector<Rect*> items;
  for (Object* child : object->Children())
    if (auto* item = child->Active() ? child->Get<Rect>() : nullptr) items.push_back(item);

  Vec2 edges{padding * 2, padding * 2};
  std::vector<Slot> slots;
  if (kind == LayoutKind::Grid) {
    // The last column needs no spacing after it, hence the one added: width 320, cell 100 and
    // spacing 10 give 330 / 110 = 3 columns. The 0.01 below keeps a rounding error from losing
    // one.
    float fitting = (own->ActualSize().x - edges.x + spacing.x) / std::max(cell.x + spacing.x, 1.0f);
    int across = columns > 0 ? columns : std::max(1, static_cast<int>(fitting + 0.01f));
    slots = Grid(items.size(), across, cell, spacing);
    for (auto* item : items) item->SetSize(cell);
  } else {
    slots = Line(items, kind == LayoutKind::Horizontal ? Vec2{1, 0} : Vec2{0, 1}, spacing);
  }
  Vec2 content;
  for (auto& slot : slots)
    content = {std::max(content.x, slot.place.x + slot.size.x), std::max(content.y, slot.place.y + slot.size.y)};

  if (fitToContent) {
    Vec2 change = content + edges - own->ActualSize();
    // A row fits its width, a column or grid its height; the other axis stays.
    own->SetSize(own->Size() + change * (kind == LayoutKind::Horizontal ? Vec2{1, 0} : Vec2{0, 1}));
  }
  // Align counts from the bottom left, slots from the top left, so y is turned over.
  Vec2 fromTopLeft{align.x, 1 - align.y};
  Bounds box = own->LocalBounds();
  Vec2 start = edges / 2 + (own->ActualSize() - edges - content) * fromTopLeft;
  for (std::size_t i = 0; i < items.size(); ++i) {
    Bounds item = items[i]->LocalBounds();
    Vec2 place = start + slots[i].place + (slots[i].size - item.half * 2) * fromTopLeft;
    // A local position is the pivot's place, so the offset from pivot to top left corner is taken
    // off.
    items[i]->object->SetLocalPosition(Vec2{box.Min().x + place.x, box.Max().y - place.y} -
                                       Vec2{item.Min().x, item.Max().y});
  }
  m_waiting = false;
}
