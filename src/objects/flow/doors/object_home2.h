#pragma once
#include <optional>
#include <string>

#include "engine/engine.h"

// A goal door that lets the ball out only with the door's key and all the level's stars. The key, used on the trigger
// bus, breaks it open and frees the figure inside.
class ObjectHome2 : public Component {
 public:
  std::string m_key;
  int m_skin = 1;  // of the figure inside
  Ref<Object> m_startFinishPont;
  Ref<FigureView> m_door, m_skinSpine;
  Sound m_audioOpen;

  void UpdateSkin();

  void Created() override;
  void Started() override;
  void AreaStayed(Collider* other) override;

 private:
  void OnTrigger(std::string key, bool state, Object* triggerSource);
  void OnStarUpdate(int remaining, std::optional<Vec3> itemPos, int direction);
  void Open();
  void OnOpenComplete();

  bool m_state = false;     // broken open
  bool m_trigger = false;   // the level has ended here
  bool m_complete = false;  // no star is left
};
