#include "play/level/level_preview.h"

#include "core/game_controller.h"

namespace {
constexpr Vec2 kAhead{1.5f, 1.5f};  // more is seen of what comes than of what was
constexpr float kHighJump = 3.5f;   // a jump doesn't lift the view, a spring does
constexpr float kSmoothTime = 0.22f;
constexpr float kRiseOfLayers = 0.4f;
}  // namespace

void LevelPreview::Created() { GameController::updateTargetYCameraEvent.Listen(this, &LevelPreview::OnGrounded); }

void LevelPreview::Started() {
  m_groundY = m_ball->Position().y;
  m_view->SetPosition(Vec2(m_ball->Position()) + kAhead);
  Run(IBegin());
}

Task LevelPreview::IBegin() {
  co_await NextFrame();  // everything has started by then
  GameController::ReadyPlay();
}

void LevelPreview::LateFrame() {
  Vec2 ball = m_ball->Position();
  Vec2 target = Vec2(ball.x, std::clamp(m_groundY, ball.y - kHighJump, ball.y)) + kAhead;
  Vec2 view = SmoothDamp(Vec2(m_view->Position()), target, m_speed, kSmoothTime, Time::Delta());
  m_view->SetPosition(view);
  for (const auto& [layer, share, width] : m_layers)
    layer->SetLocalPosition({-std::fmod(view.x * share, width), -view.y * share * kRiseOfLayers});
}

COMPONENT(LevelPreview, Component) { FIELDS(m_ball, m_view, m_layers); }
