#pragma once
#include "engine/engine.h"

class PlayerMovement;

// The base of what the player can choose: while the ball stands in its box, a button with its icon takes the place of
// the jump button.
class ObjectChooseable : public Component {
 public:
  Image icon;  // may be none
  Ref<BoxCollider> activeRange;
  Ref<PlayerMovement> player;  // the ball inside
  bool choosen = false;        // for good

  virtual void PlayerIn();
  virtual void PlayerOut();
  virtual void OnPlayerMakeChoice(ObjectChooseable* chosen) {}  // any of the level

  void Created() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 protected:
  bool Take(const ObjectChooseable* chosen);  // true when it is this one, the first time
};
