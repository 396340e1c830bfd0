#pragma once
#include <vector>

#include "core/level_types.h"
#include "core/sound_manager.h"
#include "engine/engine.h"
#include "play/camera/background_layers.h"

// Directs the view of a level: moves the point that the player's virtual camera follows, zooms and shakes it, and keeps
// the background in step. The rendering camera beside it is moved by the rig alone. Each mode derives its own.
class GameplayCamera : public Component {
 public:
  float m_scale = 1;            // of the virtual camera's own size at the start
  float m_smoothTime = 0.2f;    // of the follow, at that size
  float m_maxForceUpdateY = 4;  // jumps up to here don't lift the view
  Ref<Object> m_cameraFollowTarget, m_background;
  Ref<Object> m_player;  // looked for when none is given
  Ref<VirtualCamera> m_camera;
  Ref<CameraImpulse> m_shaker;
  Curve m_shakeLoopCurve;
  std::vector<Ref<PolygonCollider>> m_borders;  // each for one region of the level
  Sound m_audioRain;

  void Created() override;
  void Started() override { Run(IBegin()); }
  void LateFrame() override;
  void Destroyed() override { CameraRig::ClearImpulses(); }

 protected:
  virtual Object* FindHero() = 0;  // none while there isn't one yet
  virtual void HeroFound() {}
  virtual void OnShakeLoop(float time);

 private:
  void ReplaceOthers();
  Task IBegin();
  void UpdateCameraFollowTargetPosition();
  void OnRigMoved();

  // --- Size ---
  void OnZoom(float ratio, float time);
  void OnVirtualCameraActive(VirtualCamera* to, VirtualCamera* from);
  void UpdateParallax(float size);

  // --- Revival and borders ---
  void OnUpdateTarget(Vec3 savePoint);
  Task DelayRevive();
  void UpdateBorder(Vec2 destination);
  Task IChangeBackground(std::string address, float fadeTime);
  Task IDelayActiveConfiner(Ref<PolygonCollider> targetBorder);

  void Shake(ImpulseKind kind, float duration, float strength);
  void OnChangeBackground(Season targetSeason, float fadeTime);
  void OnUpdateWeather(Weather weather);

  bool m_firstTime = false;  // the rig has named its first camera
  bool m_zoomed = false;
  float m_baseSize = 5, m_startSize = 5, m_targetSize = 5, m_currentParallaxSize = 5;
  float m_targetY = 0;  // the height that the view keeps to
  Vec2 velocity;
  Ref<VirtualCamera> m_virtualLiveCamera;
  Ref<PolygonCollider> m_baseBorder;
  Tween m_tweener;  // of the size; one at a time
  TaskSlot m_borderChange, m_backgroundChange;
  BackgroundLayers m_layers{this};
  HeldSound m_soundRain;
};
