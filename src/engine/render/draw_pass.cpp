// Puts the looks in order and draws the frame.
#include <compare>
#include <unordered_map>

#include "engine/app/modules.h"
#include "engine/render/camera.h"
#include "engine/render/font.h"
#include "engine/render/sprite.h"
#include "engine/render/target.h"
#include "engine/render/window.h"
#include "engine/scene/class_info.h"
#include "engine/scene/internal.h"

namespace {
// Derived classes count too, and the IsA test is what makes the static_cast valid. The instance
// lists are walked in place, so a visitor must not create or destroy components.
template <class T, class Visit>
void EachActive(Visit visit) {
  for (const ClassInfo* info : AllClasses())
    if (info->IsA(ClassOf<T>()))
      for (Component* component : info->instances)
        if (component->object->ActiveInHierarchy()) visit(static_cast<T*>(component));
}

using Scopes = std::unordered_map<const Object*, std::vector<const DrawScope*>>;

// Compared member by member: each group that a look is in, from the outermost, then the look itself.
struct Rank {
  // The order decides and the place in the hierarchy breaks ties: {1, 50} sorts before {2, 3}.
  int order, place;
  friend auto operator<=>(const Rank&, const Rank&) = default;
};

struct Drawn {
  Look* look;
  std::vector<Rank> rank;
  std::vector<const DrawScope*> scopes;  // from the outermost
};

// Walks from the look's object up to the root and puts each find at the front, so the outermost
// ends up first. A look of order 5 at place 9, inside a group of order 1 at place 3, gets the rank
// {1, 3}, {5, 9}. Scopes that aren't sorting groups change only how it is painted.
Drawn Placed(Look* look, const Scopes& all) {
  Drawn drawn{look, {{look->order, PlaceInHierarchy(*look->object)}}, {}};
  if (all.empty()) return drawn;
  for (const Object* above = look->object; above; above = above->Parent()) {
    auto found = all.find(above);
    if (found == all.end()) continue;
    for (const DrawScope* scope : found->second) {
      drawn.scopes.insert(drawn.scopes.begin(), scope);
      if (auto* group = dynamic_cast<const SortingGroup*>(scope))
        drawn.rank.insert(drawn.rank.begin(), {group->order, PlaceInHierarchy(*above)});
    }
  }
  return drawn;
}

// A strict order, as std::sort demands. Looks on one object share their groups and place, so their
// own order decides, then their sequence among the object's components. A look compared with
// itself must give false.
bool ComesFirst(const Drawn& a, const Drawn& b) {
  if (a.look->object != b.look->object) return a.rank < b.rank;
  if (a.look->order != b.look->order) return a.look->order < b.look->order;
  for (Component* component : a.look->object->Components())
    if (component == a.look || component == b.look) return component == a.look && a.look != b.look;
  return false;
}

// The scopes have to be collected before the looks, because Placed searches them for each look.
std::vector<Drawn> LooksInView(const Bounds& view) {
  Scopes scopes;
  EachActive<DrawScope>([&](DrawScope* scope) {
    if (scope->SwitchedOn()) scopes[scope->object].push_back(scope);
  });
  std::vector<Drawn> drawn;
  EachActive<Look>([&](Look* look) {
    if (look->Shown() && look->WorldBounds().Overlaps(view)) drawn.push_back(Placed(look, scopes));
  });
  std::sort(drawn.begin(), drawn.end(), ComesFirst);
  return drawn;
}

// Exists between Start and Stop; DrawFrame uses it unchecked.
std::unique_ptr<ScreenTarget> s_target;

void DrawFrame() {
  const Camera* camera = Camera::Current();
  Window::BeginFrame(camera ? camera->background : Color{0, 0, 0, 1});

  Painter world(*s_target, View::Current().ToScreen());
  for (const Drawn& drawn : LooksInView(View::Current().Box())) {
    // Each look begins with a fresh copy, so one look's scopes don't carry over to the next. The
    // scopes then apply from the outermost inwards.
    Painter painter = world;
    for (const DrawScope* scope : drawn.scopes) painter = scope->Within(painter);
    RunGuarded(*drawn.look, "Draw", [&](Component&) { drawn.look->DrawAt(painter); });
  }
  s_target->Flush();
}
}  // namespace

// Only looks whose object listens to Seen or Unseen are asked.
class SeenList {
 public:
  static void Update() {
    // The hooks run only after the walk, so a handler that creates or destroys components can't
    // disturb the lists being walked.
    std::vector<Look*> changed;
    Bounds view = View::Current().Box();
    for (const ClassInfo* info : AllClasses()) {
      if (!info->Has(Hook::Seen) && !info->Has(Hook::Unseen)) continue;
      for (Component* listener : info->instances) {
        Look* look = listener->object->Get<Look>();
        if (!look) continue;
        bool seen = look->Shown() && look->WorldBounds().Overlaps(view);
        // With two listeners on one object, the second finds m_seen already updated, so the look
        // is noted once.
        if (seen != look->m_seen) changed.push_back(look);
        look->m_seen = seen;
      }
    }
    for (Look* look : changed) Tell(*look);
  }

 private:
  static void Tell(Look& look) {
    if (look.m_seen)
      ::Tell(*look.object, Hook::Seen, "Seen", [](Component& c) { c.Seen(); });
    else
      ::Tell(*look.object, Hook::Unseen, "Unseen", [](Component& c) { c.Unseen(); });
  }
};

namespace RenderModule {
void Start(const AppOptions& options) {
  Window::Open(options);
  Font::Open(options.assets + "/fonts");
  s_target = ScreenTarget::Make();
}

// Undoes Start in reverse: the target and the cached glyphs go while the window is still open.
void Stop() {
  s_target = nullptr;
  Font::Close();
  Window::Close();
}

void TellSeen() { SeenList::Update(); }

void Draw() {
  DrawFrame();
  Window::Show();
}

// Draws the frame anew and saves it without showing it.
void SaveScreenshot(const std::string& file) {
  DrawFrame();
  Window::SavePicture(file);
}
}  // namespace RenderModule
