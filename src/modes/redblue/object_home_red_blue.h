#pragma once
#include "core/types.h"
#include "objects/flow/doors/object_home.h"

// The goal door of one colour. The level ends when each hero stands in its own.
class ObjectHomeRedBlue : public GoalDoor {
 public:
  static inline Event<bool /*finished*/, PlayerType> homeFinishEvent;  // a hero came into its door, or left it
  PlayerType m_playerType = PlayerType::Red;

  PlayerType playerType() const { return m_playerType; }
  bool IsFor(const Collider* other) const override;

  void Created() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  void OnFinish(bool finished, PlayerType playerType);
  void OnGameFinish() { m_stop = true; }

  bool m_readyFinish = false;  // its hero is inside
};
