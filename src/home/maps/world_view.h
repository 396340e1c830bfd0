#pragma once
#include "engine/engine.h"

// The worlds as big islands, one beside the other up to the first unknown one. A tap opens the levels of that world.
class WorldView : public Component {
 public:
  Ref<TextView> m_textWorld;
  Ref<ScrollView> m_scroll;
  TemplateAsset m_page;       // an empty place for an island
  TemplateAsset m_lockWorld;  // what follows the last world

  void Created() override;
  void Enabled() override;
  void Started() override;
  void ItemOnclick();

 private:
  void AddWorld(int world);
  void OnWorldSelectChange(int page);

  bool m_ready = false;                  // no level is starting
  int m_firstWorld = 0, m_endWorld = 0;  // shown, without the unknown one
};
