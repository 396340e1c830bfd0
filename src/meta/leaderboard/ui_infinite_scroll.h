#pragma once
#include <deque>

#include "engine/engine.h"

enum class RecycleDirection { Up, Down };  // left at the top and comes in below, and the other way round

// A long list on a few rows: while the content moves through this rectangle, a row that leaves at one end comes in
// again at the other. MainController::UpdateRank asks for its new text.
class UI_InfiniteScroll : public Component {
 public:
  Ref<Object> m_content;
  float _threshold = 100;  // how much further up than down a row may go

  void Init();  // with the rows that the content has now, top first and evenly spaced
  void DisableScroll(bool disable) { m_disableScroll = disable; }
  void LateFrame() override;

 private:
  float Height(const Object* item) const;
  void Recycle(RecycleDirection direction);

  std::deque<Ref<Object>> items;
  float _recordOffsetY = 0;  // between neighbours
  bool m_disableScroll = false;
};
