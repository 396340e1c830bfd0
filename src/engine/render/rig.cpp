// Chooses the live virtual camera and carries the rendering camera to its view.
#include "engine/app/modules.h"
#include "engine/app/time.h"
#include "engine/render/camera.h"
#include "engine/render/confiner.h"
#include "engine/render/impulse.h"
#include "engine/scene/internal.h"
#include "engine/scene/registry.h"
#include "engine/scene/scene.h"

COMPONENT(VirtualCamera, Component) { FIELDS(size, priority, follow, followOffset, confiner, confined); }

// Belongs to one rendering camera; the next scene's camera gets a new one.
class Rig {
 public:
  explicit Rig(Camera* camera = nullptr) : camera(camera) {}
  static int NextActivation() { return ++s_activations; }

  // Computes the live camera's view anew on each call, so a blend heads for where that camera is
  // now, not for where it was when the blend began.
  void Move() {
    if (!camera) return;
    ChooseLive();
    if (!live) return;
    View view = ViewOf(*live);
    // A length of 0 never gets in here, which makes a cut and keeps the division below from zero.
    if (blended < blendLength) {
      blended += Time::Delta();
      float t = Clamp01(blended / blendLength);
      view.center = Lerp(m_blendFrom.center, view.center, t);
      view.size = Lerp(m_blendFrom.size, view.size, t);
    }
    // Kept before the shake is added, so the next blend doesn't start from a shaken place.
    m_shown = view;
    camera->size = view.size;
    camera->object->SetPosition(view.center + Impulses::Offset());
    RunGuarded(*camera, "movedEvent", [](Component&) { CameraRig::movedEvent(); });
  }

  Ref<Camera> camera;
  Ref<VirtualCamera> live;
  float blendTime = 1;                 // of the next blend
  float blendLength = 0, blended = 0;  // of the latest one

 private:
  void ChooseLive() {
    VirtualCamera* best = nullptr;
    // With equal ranks the first one found stays, as only a higher rank replaces it.
    for (VirtualCamera* each : FindAll<VirtualCamera>())
      if (each->SwitchedOn() && (!best || best->Rank() < each->Rank())) best = each;
    // A live camera that vanished reads as null. With no successor, null would equal null below
    // and the event would be missed.
    bool liveIsGone = m_hadLive && !live;
    if (live.Get() == best && !liveIsGone) return;
    VirtualCamera* from = live;
    // The first live camera of a rig cuts straight in, since nothing was shown before it to blend
    // from.
    blendLength = m_moved && best ? blendTime : 0;
    blended = 0;
    // In the middle of a blend this is the mixed view, so a new choice carries on without a jump.
    m_blendFrom = m_shown;
    live = best;
    m_hadLive = best;
    m_moved = m_moved || best;
    // Comes after the state is set, so listeners that ask for Live or Blending get the new
    // answers.
    RunGuarded(*camera, "becameLiveEvent", [&](Component&) { CameraRig::becameLiveEvent(best, from); });
  }

  static View ViewOf(const VirtualCamera& camera) {
    // Following moves the virtual camera's own object, and the view is then read from there.
    if (camera.follow) camera.object->SetDrawnPosition(Vec2(camera.follow->DrawnPosition()) + camera.followOffset);
    View view{camera.object->DrawnPosition(), 0, camera.size};
    const PolygonCollider* border = camera.confined ? camera.confiner.Get() : nullptr;
    if (!border || border->Paths().empty()) return view;
    std::vector<Vec2> outline = border->Paths()[0];
    // The collider's offset is local, so it is added before the change to world space.
    for (Vec2& point : outline) point = border->object->ToWorld(point + border->Offset());
    view.center = Confined(view.center, view.Half(), outline);
    return view;
  }

  static inline int s_activations = 0;
  View m_shown, m_blendFrom;  // without shakes
  bool m_hadLive = false, m_moved = false;
};

namespace {
Rig s_rig;

Rig& TheRig() {
  Camera* camera = Camera::Main();
  // Another main camera starts over: no live camera, and the blend time back at 1.
  if (camera != s_rig.camera) s_rig = Rig(camera);
  return s_rig;
}
}  // namespace

void VirtualCamera::Enabled() { m_activation = Rig::NextActivation(); }

namespace CameraRig {
Event<VirtualCamera*, VirtualCamera*> becameLiveEvent;
Event<> movedEvent;
void SetBlendTime(float seconds) { TheRig().blendTime = seconds; }
bool Blending() { return TheRig().blended < TheRig().blendLength; }
float BlendLength() { return TheRig().blendLength; }
VirtualCamera* Live() { return TheRig().live; }
}  // namespace CameraRig

namespace CameraModule {
void Reset() {
  s_rig = Rig();
  CameraRig::ClearImpulses();
}

void MoveRig() {
  // Has to come before the move, which reads the offset of the shakes.
  Impulses::Advance();
  TheRig().Move();
}
}  // namespace CameraModule
