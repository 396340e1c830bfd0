#pragma once
#include "engine/engine.h"

// One of the level's stars. Its object is tagged "star": that is how the level counts them.
class ObjectStar : public Component {
 public:
  Ref<WorldText> m_text;  // what it is worth, shown when it is taken
  Sound m_audio;

  void DoTrigger();

  void AreaEntered(Collider* other) override;

 private:
  bool m_stop = false;
};
