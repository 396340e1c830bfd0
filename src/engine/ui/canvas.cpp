#include "engine/app/modules.h"
#include "engine/render/camera.h"
#include "engine/render/draw.h"
#include "engine/scene/registry.h"
#include "engine/ui/layout_queue.h"
#include "engine/ui/rect.h"

COMPONENT(Canvas, SortingGroup) {}
COMPONENT(CanvasGroup, DrawScope) { FIELDS(alpha, takesTaps); }

namespace {
std::vector<Canvas*> active;
}

Canvas* Canvas::Root() { return active.empty() ? nullptr : active.front(); }

Vec2 Canvas::Size() {
  Vec2 screen = Screen::Size();
  return {kCanvasHeight * screen.x / screen.y, kCanvasHeight};
}
float Canvas::HeightScale() { return Screen::Size().y / kCanvasHeight; }
Bounds Canvas::SafeArea() { return Bounds::Between({}, Screen::Size()); }

void Canvas::Created() {
  if (!Get<Rect>()) object->Add<Rect>();
  Place();  // what lies on it measures itself in Created
}
void Canvas::Enabled() {
  active.push_back(this);
  Place();
}
void Canvas::Disabled() { std::erase(active, this); }

void Canvas::Place() {
  View view = View::Current();
  object->SetPosition(view.center);
  object->SetRotation(view.rotation);
  object->SetLocalScale(view.size * 2 / kCanvasHeight);
  Get<Rect>()->SetSize(Size());
}

Painter CanvasGroup::Within(const Painter& world) const { return world.Tinted(Color().WithAlpha(alpha)); }

namespace InterfaceModule {
void Reset() { active.clear(); }
void PlaceCanvas() {
  for (auto* canvas : active) canvas->Place();
  LayoutQueue::Run();
}
}  // namespace InterfaceModule
