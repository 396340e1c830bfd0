#pragma once
#include "enemies/object_base.h"

// Goes down and up again on a line that grows with its way.
class ObjectMonsterMoveUpDown : public Component {
 public:
  float m_range = 10;
  float m_moveTime = 4;  // one way
  Ref<Object> m_monster;
  Ref<Sprite> m_line, m_lineHead;

  void Dead();

  void Started() override;

 private:
  void OnMonsterUpdate();

  Tween m_move;
  float m_startPosY = 0;
};

// The one that hangs there.
class ObjectMonsterMoveUpDownChild : public ObjectBase {
 public:
  TemplateAsset m_effectDead;
  Sound m_audioHurt;

  void Dead() override;

  void Created() override;
  void AreaEntered(Collider* other) override;
};
