#pragma once
#include "engine/engine.h"

// Lets a level be played on its own: play begins at once, a plain camera follows the ball, and the hills behind move
// slower than the ball does.
class LevelPreview : public Component {
 public:
  struct Layer {
    Ref<Object> object;  // hangs on the camera
    float share = 0;     // how much of the camera's way it stays behind
    float width = 1;     // after which its picture repeats
    RECORD(object, share, width)
  };

  Ref<Object> m_ball;
  Ref<Object> m_view;  // what the camera looks at
  std::vector<Layer> m_layers;

  void Created() override;
  void Started() override;
  void LateFrame() override;

 private:
  void OnGrounded(float y) { m_groundY = y; }
  Task IBegin();

  float m_groundY = 0;
  Vec2 m_speed;
};
