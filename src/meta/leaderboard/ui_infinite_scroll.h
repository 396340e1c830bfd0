#pragma once
#include <deque>

#include "engine/engine.h"

enum class RecycleDirection { Up, Down };  // left at the top and comes in below, and the other way round

// A long list on a few rows: while the content moves through this rectangle, a row that leaves at one end comes in
// again at the other. MainController::UpdateRank asks for its new text, but not for those of a sideways list.
class UI_InfiniteScroll : public Component {
 public:
  Ref<Object> m_content;
  bool InitByUser = false;     // whoever fills the list calls Init afterwards
  bool _isHorizontal = false;  // from left to right, else from top to bottom
  float _threshold = 100;      // how much further up than down a row may go

  void Created() override;
  void Init();  // with the rows that the content has now, in order and evenly spaced
  void SetNewItems(const std::vector<Object*>& rows);  // instead of those it had
  void DisableScroll(bool disable) { m_disableScroll = disable; }
  void LateFrame() override;

 private:
  void Take(const std::vector<Object*>& rows);
  float Place(const Object* item) const;  // along the list
  void Recycle(RecycleDirection direction);

  std::deque<Ref<Object>> items;
  float _recordOffset = 0;  // between neighbours
  bool m_disableScroll = false;
};
