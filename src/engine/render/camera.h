#pragma once
// The rendering camera is moved by its rig alone: the live virtual camera gives the view, blends are linear.
#include "engine/app/tween.h"
#include "engine/physics/collider.h"
#include "engine/scene/component.h"

struct Affine;  // see draw.h

// A part of the world that fills the screen.
struct View {
  Vec2 center;
  float rotation = 0;
  float size = 5;  // half its height

  Vec2 Half() const;        // width from the screen's form
  Bounds Box() const;       // the upright box around it
  Affine ToScreen() const;  // from the world to pixels from the top left
  static View Current();    // also between two scenes, while there is no camera
};

class Camera : public Component {
 public:
  float size = 5;  // half the view's height
  Color background{0.5f, 0.8f, 1, 1};

  static Camera* Main();     // the active camera tagged "MainCamera", never the interface's
  static Camera* Current();  // draws the picture: the main one, else any active one

  View Sees() const { return {object->Position(), object->Rotation(), size}; }
  Vec2 HalfView() const { return Sees().Half(); }
  Vec2 ToViewport(Vec2 world) const;  // 0..1 from bottom left
  Vec2 FromViewport(Vec2 viewport) const;
};

class VirtualCamera : public Component {  // active and highest priority is live; the latest activated on a tie
 public:
  float size = 5;
  int priority = 0;
  Ref<Object> follow;  // the camera's object keeps to it
  Vec2 followOffset;
  Ref<PolygonCollider> confiner;  // keeps the whole view inside
  bool confined = true;

  void Enabled() override;

  std::pair<int, int> Rank() const { return {priority, m_activation}; }

 private:
  int m_activation = 0;  // counts all activations
};

enum class ImpulseKind { Explosion, Rumble, Curve };

// A source of camera shakes. Each Emit shakes by what stands here at that moment.
class CameraImpulse : public Component {
 public:
  float duration = 0.3f;
  ImpulseKind kind = ImpulseKind::Explosion;
  Curve curve;          // over the duration
  bool repeat = false;  // the curve runs again and again at its own length instead
  Vec2 direction{0, -1};
  float strength = 1;
  void Emit() { Emit(strength); }
  void Emit(float strength);
};

namespace CameraRig {
void SetBlendTime(float seconds);  // for blends that begin from now on; 0 cuts
bool Blending();
float BlendLength();  // of the running blend
VirtualCamera* Live();
extern Event<VirtualCamera*, VirtualCamera*> becameLiveEvent;  // to, from; once after the start too
extern Event<> movedEvent;  // each frame, when the rendering camera has its place: for what must keep to it exactly
void ClearImpulses();
void ImpulsesInRealTime(bool on);  // stays for the rest of the process
}  // namespace CameraRig
