/*
 * Places one background layer for the camera and shifts its anchor when the view gets past it.
 * Init measures the first sprite and resets the anchor, and each Execute places the layer before
 * it moves the anchor, so a jump shows only with the next placement.
 */
#include "play/camera/background_parallax.h"

COMPONENT(BackgroundParallax, Component) { FIELDS(m_parallaxEffect, m_pivot, fitHeight); }

namespace {
// After which the layer looks the same again.
float PictureWidth(const Sprite& sprite) {
  // A sprite tiled to 30 from a picture 10 wide shows it 3 times, so a half width of 15 gives 2 *
  // 15 / 3 = 10.
  const float shown = sprite.mode == DrawMode::Tiled ? sprite.DrawnSize().x / sprite.PictureSize().x : 1;
  return 2 * sprite.WorldBounds().half.x / shown;
}
}  // namespace

void BackgroundParallax::Init(Vec2 cameraPosition) {
  auto sprites = object->GetAllInChildren<Sprite>(true);
  renderers.assign(sprites.begin(), sprites.end());
  m_length = sprites.empty() ? 0 : 3 * PictureWidth(*sprites.front());
  m_startPosX = 0;
  m_lastCameraX = cameraPosition.x - 2;  // far enough for the first placement to jump
}

bool BackgroundParallax::Execute(float cameraSize, float screenWidth, const Vec3& cameraPosition) {
  float edge = m_pivot == SpritePivot::Top ? cameraSize : m_pivot == SpritePivot::Bot ? -cameraSize : 0;
  object->SetPosition(
      {m_startPosX + cameraPosition.x * m_parallaxEffect, cameraPosition.y + edge, cameraPosition.z + 1});

  // The camera's way relative to the layer: with an effect of 0.75 and the camera at 40, the layer
  // has come along by 30 and 10 are left.
  float passed = cameraPosition.x * (1 - m_parallaxEffect);

  if (m_length <= 0 || std::abs(passed - m_startPosX) <= screenWidth || std::abs(cameraPosition.x - m_lastCameraX) <= 1)
    return false;
  bool forwards = passed > m_startPosX;
  m_startPosX += forwards ? m_length : -m_length;
  bool arrived = forwards ? passed <= m_startPosX + screenWidth : passed >= m_startPosX - screenWidth;
  // Noted only on arrival, so after a long leap the layer can jump again and again without the
  // camera moving. From then on the camera must move by more than 1 before the next jump.
  if (arrived) m_lastCameraX = cameraPosition.x;
  return true;
}

void BackgroundParallax::SetColor(const Color& color) {
  for (const auto& renderer : renderers)
    if (renderer) renderer->color = color;
}
