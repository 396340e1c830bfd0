#pragma once
#include "engine/engine.h"

enum class ActivationType { Immediate, Continuous };  // all at once, or one after another
enum class ChildAppearance { ScaleUp, MoveUp };

// Hides objects when the level begins and brings them in when its key comes on.
class ObjectActivation : public Component {
 public:
  std::string m_key;
  ActivationType m_activationType = ActivationType::Immediate;
  ChildAppearance m_childAppearance = ChildAppearance::ScaleUp;
  std::vector<Ref<Object>> m_objects;
  Ease m_ease = Ease::OutQuad;
  float m_delaySpawnTime = 0.05f;  // between two
  float m_childAppearanceTime = 0.25f;
  float m_childJumpHeight = 2;

  void ActiveChildImmediate();

  void Created() override;

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  Task ActiveChild(float delaySpawnTime);
  void BringIn(Object* child);

  bool m_actived = false;
};
