#pragma once
// The rendering camera is moved by its rig alone: the live virtual camera gives the view, blends are linear.
#include "engine/physics/collider.h"
#include "engine/scene/component.h"

class Camera : public Component {
 public:
  float size = 5;  // half the view's height
  Color background{0.5f, 0.8f, 1, 1};

  static Camera* Main();              // the active camera tagged "MainCamera", never the interface's
  static Camera* Current();           // draws the picture: the main one, else any active one
  Vec2 HalfView() const;              // width from the screen's form
  Vec2 ToViewport(Vec2 world) const;  // 0..1 from bottom left
  Vec2 FromViewport(Vec2 viewport) const;
  Bounds View() const;
};

class VirtualCamera : public Component {  // active and highest priority is live; the latest activated on a tie
 public:
  float size = 5;
  int priority = 0;
  Ref<Object> follow;
  Vec2 followOffset;
  Ref<PolygonCollider> confiner;  // keeps the whole view inside
  bool confined = true;
  void ConfinerChanged();
};

enum class ImpulseKind { Explosion, Rumble, Curve };

class CameraImpulse : public Component {
 public:
  float duration = 0.3f;
  ImpulseKind kind = ImpulseKind::Explosion;
  Curve curve;
  bool repeat = false;
  Vec2 direction{0, -1};
  void Emit(float strength);
};

namespace CameraRig {
void SetBlendTime(float seconds);
bool Blending();
float BlendLength();  // of the running blend
VirtualCamera* Live();
extern Event<VirtualCamera*, VirtualCamera*> becameLiveEvent;  // to, from; once after the start too
void ClearImpulses();
void ImpulsesInRealTime(bool on);
}  // namespace CameraRig
