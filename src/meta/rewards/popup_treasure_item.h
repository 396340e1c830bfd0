#pragma once
#include "engine/engine.h"

// A chest of the treasure room, and the gift that comes out of it.
class PopupTreasureItem : public Component {
 public:
  Ref<FigureView> m_cover;
  Ref<Object> m_gift;  // shown once the chest is open
  Ref<Object> m_lightImage;
  Ref<ImageView> m_giftIcon;
  Ref<TextView> m_text;
  Ref<Object> m_trailPartical;
  Sound m_audioOpen;

  void Open(const Image& icon, const std::string& caption, bool isBest);
  Task IMoveTrailEffect(Vec2 target, float duration);  // in the world

 private:
  Task IOpen();
};
