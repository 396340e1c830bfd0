#pragma once
#include <vector>

#include "engine/engine.h"

struct LevelConfig;

// The way from the last boss to the next one, shown at the start of a level until the player moves. The display's stars
// and coins take its place.
class LevelProgressUI : public Component {
 public:
  Ref<Object> m_content;  // its child "nodes" holds the models "node-normal", "node-bonus" and "node-skin"
  Ref<CanvasGroup> m_canvas;
  Ref<Object> m_endPos;
  Ref<ImageView> m_bossAvatar;
  std::vector<Image> m_spritesYellow, m_spritesGreen;  // this level's and the others': special, normal

  void Created() override;

 private:
  void OnShow();
  void OnInput();
  bool Init();  // false without a boss ahead
  void AddNode(const LevelConfig& level, bool reached, bool current);
  void DoEffect();

  bool m_stop = false;  // the first input has come
};
