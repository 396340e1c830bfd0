/*
 * Decides where triangles end up: in memory, in batches for the graphics card, or in a recording.
 * Make picks the screen target by whether the window draws into memory. The batching target
 * gathers triangles until the sheet or clip changes, so the last batch only appears with a final
 * Flush.
 */
#include "engine/render/target.h"

#include <cmath>

#include "engine/render/soft_target.h"
#include "engine/render/window.h"

Bounds Around(std::span<const SDL_Vertex> corners) {
  // Starts from the first corner, so there must be at least one.
  Vec2 min{corners[0].position.x, corners[0].position.y}, max = min;
  for (const SDL_Vertex& corner : corners) {
    min = {std::min(min.x, corner.position.x), std::min(min.y, corner.position.y)};
    max = {std::max(max.x, corner.position.x), std::max(max.y, corner.position.y)};
  }
  return Bounds::Between(min, max);
}

bool ScreenTarget::Covers(const Bounds& box) const {
  Vec2 half = Screen::Size() / 2;
  return box.Overlaps({half, half});
}

SDL_Rect Pixels(const Bounds& box) {
  // An edge at 10.5 gives 10, one at 10.6 gives 11. Sizes are differences of rounded edges, so
  // boxes that touch neither overlap nor leave a gap.
  auto whole = [](float v) { return static_cast<int>(std::ceil(v - 0.5f)); };  // the first pixel centre within
  int left = whole(box.Min().x), top = whole(box.Min().y);
  return {left, top, whole(box.Max().x) - left, whole(box.Max().y) - top};
}

namespace {
// Gathers neighbours with the same sheet and clip into one draw call.
class BatchTarget final : public ScreenTarget {
 public:
  void Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners, std::span<const int> indices,
                 const Bounds* clip) override {
    std::optional<Bounds> cut = clip ? std::optional(*clip) : std::nullopt;
    // Must come before the new sheet and clip are stored, because Flush draws the gathered corners
    // with the old ones.
    if (sheet != m_sheet || cut != m_clip) Flush();
    m_sheet = sheet;
    m_clip = cut;
    int first = static_cast<int>(m_corners.size());
    m_corners.insert(m_corners.end(), corners.begin(), corners.end());
    // Indices count from the caller's own first corner. With 4 corners already gathered, 0, 1, 2
    // become 4, 5, 6.
    for (int index : indices) m_indices.push_back(first + index);
  }

  void Flush() override {
    if (m_indices.empty()) return;
    SDL_Rect clip = m_clip ? Pixels(*m_clip) : SDL_Rect{};
    SDL_RenderSetClipRect(Window::Renderer(), m_clip ? &clip : nullptr);
    SDL_SetRenderDrawBlendMode(Window::Renderer(), SDL_BLENDMODE_BLEND);  // for what has no sheet
    SDL_RenderGeometry(Window::Renderer(), m_sheet ? m_sheet->Get() : nullptr, m_corners.data(),
                       static_cast<int>(m_corners.size()), m_indices.data(), static_cast<int>(m_indices.size()));
    m_corners.clear();
    m_indices.clear();
  }

 private:
  std::shared_ptr<Sheet> m_sheet;
  std::optional<Bounds> m_clip;
  std::vector<SDL_Vertex> m_corners;
  std::vector<int> m_indices;
};
}  // namespace

std::unique_ptr<ScreenTarget> ScreenTarget::Make() {
  if (Window::Memory()) return std::make_unique<SoftTarget>();
  return std::make_unique<BatchTarget>();
}

void Recording::Triangles(const std::shared_ptr<Sheet>& sheet, std::span<const SDL_Vertex> corners,
                          std::span<const int> indices, const Bounds*) {
  // The spans only borrow the caller's corners and indices, so both are copied; the clip isn't
  // kept.
  pieces.push_back({sheet, {corners.begin(), corners.end()}, {indices.begin(), indices.end()}});
}
