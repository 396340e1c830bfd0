#pragma once
#include "engine/engine.h"

// A ball without physics for cutscenes, in the player's own skin.
class PlayerDummy : public Component {
 public:
  bool m_syncSkin = false;  // else it keeps its template's skin
  Ref<FigureView> m_spine;

  void Created() override;
  void Started() override;

 private:
  void OnChangeSkin(std::string oldSkin, std::string newSkin);
  Task IWearSkin();
};
