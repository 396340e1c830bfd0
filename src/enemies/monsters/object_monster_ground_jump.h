#pragma once
#include "enemies/monsters/ground_walker.h"

// Paces to and fro between two borders and hops now and then.
class ObjectMonsterGroundJump : public GroundWalker {
 public:
  float m_jumpTime = 5;                          // from hop to hop; 0: it never does
  float m_jumpForce = 5;                         // upward speed
  float m_borderLenght = 5, m_borderOffset = 0;  // its span, and how far that lies from the middle of where it began

  void Started() override;

 protected:
  const WalkerKind& Kind() const override;
  bool Blocked(int direction) const override;

 private:
  Task IJump();
  float m_leftBorder = 0, m_righBorder = 0;
};
