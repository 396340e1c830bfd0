#pragma once
#include <vector>

#include "engine/engine.h"

enum class SpritePivot { Top, Bot, Center };

// A layer of a background. It moves with its share of the camera's way, and jumps on by three widths of its first
// picture when the view gets past it: it must repeat in that measure and reach three widths to either side.
class BackgroundParallax : public Component {
 public:
  float m_parallaxEffect = 1;  // 1: fixed on the screen, 0: fixed in the world
  SpritePivot m_pivot = SpritePivot::Center;
  bool fitHeight = false;  // stretched with the zoom

  void Created() override { m_baseScale = object->LocalScale(); }
  void Init(Vec2 cameraPosition);
  bool Execute(float cameraSize, float screenWidth, const Vec3& cameraPosition);  // true when it jumped; half sizes
  void UpdateFit(float ratio) { object->SetLocalScale({m_baseScale.x, m_baseScale.y * ratio}); }
  void SetAlpha(float targetAlpha) { SetColor({1, 1, 1, targetAlpha}); }
  void SetColor(const Color& color);

 private:
  std::vector<Ref<Sprite>> renderers;
  float m_length = 0, m_startPosX = 0, m_lastCameraX = 0;
  Vec2 m_baseScale{1, 1};
};
