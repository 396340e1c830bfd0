/*
 * Lays a grid of half-unit cells over the solid colliders and measures ways through it. The
 * constructor marks each cell by what covers its centre, then finds the air too high above a
 * floor. To spreads out from a goal over the whole grid once, and From merely looks up a cell, so
 * one spread serves many starting places. Distances points back to its grid, which must outlive it
 * and stay in its place.
 */
#include "level_grid.h"

#include <limits>
#include <queue>

namespace {
constexpr float kCell = 0.5f;
constexpr float kThroughGround = 25, kThroughDoor = 4;  // times as far
constexpr float kUp = 1.3f, kUpHigh = 2;
constexpr float kJump = 3.5f;  // beyond is high
constexpr float kRoomAbove = 8;
}  // namespace

LevelGrid::LevelGrid() {
  const LayerMask solid = Layers({"ground", "wall", "one-way"});
  std::vector<const Collider*> colliders;
  std::vector<Vec2> corners;
  for (auto* collider : FindAll<Collider>()) {
    if (collider->IsTrigger() || !solid.Has(collider->object->Layer())) continue;
    colliders.push_back(collider);
    corners.push_back(collider->WorldBounds().Min());
    // Room above the top of each collider, so that ways over it lie within the grid too.
    corners.push_back(collider->WorldBounds().Max() + Vec2(0, kRoomAbove));
  }
  m_bounds = Bounds::Around(corners);
  m_width = int(m_bounds.half.x * 2 / kCell) + 1;
  m_height = int(m_bounds.half.y * 2 / kCell) + 1;
  m_cells.resize(std::size_t(m_width) * m_height);
  for (auto* collider : colliders) {
    Bounds box = collider->WorldBounds();
    bool moves = collider->object->Get<Body>() || collider->object->Layer() != LayerNamed("ground");
    Cell kind = collider->object->Layer() == LayerNamed("one-way") ? Cell::Ledge : moves ? Cell::Door : Cell::Ground;
    for (int cell = 0; cell < std::ssize(m_cells); ++cell) {
      Vec2 center = m_bounds.Min() + Vec2(cell % m_width + 0.5f, cell / m_width + 0.5f) * kCell;
      // Where colliders overlap, the later kind in the enum wins, whatever their order: ground
      // over door, door over ledge. The cheap test of the box comes first.
      if (m_cells[cell] < kind && box.Contains(center) && collider->Contains(center)) m_cells[cell] = kind;
    }
  }
  FindHighAir();
}

void LevelGrid::FindHighAir() {
  for (int x = 0; x < m_width; ++x)
    for (int y = 0, floor = 0; y < m_height; ++y) {
      Cell& cell = m_cells[y * m_width + x];
      if (cell != Cell::Air)
        floor = y;
      else if ((y - floor) * kCell > kJump)
        cell = Cell::HighAir;
    }
}

int LevelGrid::CellAt(Vec2 place) const {
  Vec2 at = (place - m_bounds.Min()) / kCell;
  // A place outside the grid counts as the nearest cell at its edge.
  return std::clamp(int(at.y), 0, m_height - 1) * m_width + std::clamp(int(at.x), 0, m_width - 1);
}

LevelGrid::Distances LevelGrid::To(Vec2 goal) const {
  Distances distances;
  distances.m_grid = this;
  auto& cells = distances.m_cells;
  cells.assign(m_cells.size(), std::numeric_limits<float>::max());
  using Entry = std::pair<float, int>;
  std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open;
  cells[CellAt(goal)] = 0;
  open.push({0, CellAt(goal)});
  while (!open.empty()) {
    auto [distance, cell] = open.top();
    open.pop();
    // A cell is pushed again whenever a shorter way to it turns up; its older entries are dropped
    // here.
    if (distance > cells[cell]) continue;
    for (int dy = -1; dy <= 1; ++dy)
      for (int dx = -1; dx <= 1; ++dx) {
        int x = cell % m_width + dx, y = cell / m_width + dy;
        if (x < 0 || y < 0 || x >= m_width || y >= m_height) continue;
        int next = y * m_width + x;
        float step = kCell * std::hypot(float(dx), float(dy));
        // The search runs from the goal backwards, so the ball moves from next to cell. One cell
        // straight up costs 0.5 * 1.3 = 0.65, or 1 into high air.
        if (dy < 0) step *= m_cells[cell] == Cell::HighAir ? kUpHigh : kUp;  // the ball comes from there, upwards
        // Ground is dear but never closed, so every cell gets a finite distance. One cell sideways
        // into ground costs 0.5 * 25 = 12.5.
        if (m_cells[next] == Cell::Ground) step *= kThroughGround;
        if (m_cells[next] == Cell::Door) step *= kThroughDoor;
        if (distance + step >= cells[next]) continue;
        cells[next] = distance + step;
        open.push({cells[next], next});
      }
  }
  return distances;
}

float LevelGrid::Distances::From(Vec2 place) const { return m_cells[m_grid->CellAt(place)]; }
