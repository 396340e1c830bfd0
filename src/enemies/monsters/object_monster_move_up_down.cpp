/*
 * The outer component swings the monster with an endless tween and fits the line to it after each
 * step. The child on the monster hurts the ball and takes the blows. When it dies it stops the
 * parent's tween first, plays its clip, and then destroys the parent with all that hangs there.
 */
#include "enemies/monsters/object_monster_move_up_down.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/sound_manager.h"
#include "enemies/enemy_moves.h"
#include "play/effects/coin_effect.h"

COMPONENT(ObjectMonsterMoveUpDown, Component) { FIELDS(m_range, m_moveTime, m_monster, m_line, m_lineHead); }
COMPONENT(ObjectMonsterMoveUpDownChild, ObjectBase) { FIELDS(m_effectDead, m_audioHurt); }

namespace {
constexpr float kLineAbove = 1;  // of it can be seen when the monster is at its top
constexpr float kLineFades = 0.5f;
}  // namespace

void ObjectMonsterMoveUpDown::Started() {
  // Its place in the level is the top of its way. From y 2 with a range of 10 it goes down to -8
  // and back.
  m_startPosY = m_monster->LocalPosition().y;
  m_move = LocalMoveYTo(m_monster, m_startPosY - m_range, m_moveTime).Loops(kEndless, Loop::Yoyo).OnStep([this] {
    OnMonsterUpdate();
  });
  // Fits the line once before the tween's first step.
  OnMonsterUpdate();
}

void ObjectMonsterMoveUpDown::OnMonsterUpdate() {
  float y = m_monster->LocalPosition().y;
  // Started at 0 and now at -3, the line is 4 long with its middle at -1: from the monster up to 1
  // above the start.
  m_line->size.y = std::abs(y - m_startPosY) + kLineAbove;
  m_line->object->SetLocalPosition(Vec2{m_monster->LocalPosition().x, y + m_line->size.y / 2});
}

void ObjectMonsterMoveUpDown::Dead() {
  // Otherwise it would go on swinging while the death clip plays.
  m_move.Kill();
  FadeTo(m_line, 0, kLineFades);
  FadeTo(m_lineHead, 0, kLineFades);
}

void ObjectMonsterMoveUpDownChild::Created() {
  ObjectBase::Created();
  ExpectHealthBar(*this);
}

void ObjectMonsterMoveUpDownChild::AreaEntered(Collider* other) {
  if (IsHero(other) && !IsDead()) GameController::UpdateHealth(-1);
}

void ObjectMonsterMoveUpDownChild::Dead() {
  Object* whole = object->Parent();
  whole->Get<ObjectMonsterMoveUpDown>()->Dead();
  SoundManager::PlaySound3D(object->id, m_audioHurt, kHearing, false, object->Position());
  if (coinEffect) coinEffect->Init(coin, whole->Parent());
  spine->Play("dead", false).OnComplete([this, whole] {
    // Placed beside the whole, not in it, since the next line destroys that.
    Instantiate(m_effectDead.Shared(), center->Position(), whole->Parent());
    Destroy(whole);
  });
}
