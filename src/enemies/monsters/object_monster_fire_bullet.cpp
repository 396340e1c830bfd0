/*
 * Takes a fireball from muzzle to impact: Init places, mirrors and launches it, AreaEntered picks
 * what stops it, and StartDestroy ends it. Touches count only while m_start is set and m_dead is
 * not.
 */
#include "enemies/monsters/object_monster_fire_bullet.h"

#include "core/game_controller.h"
#include "core/is_hero.h"

COMPONENT(ObjectMonsterFireBullet, StraightBullet) { FIELDS(m_shootPoint, m_spine, m_audioBullet, m_audioShoot); }

namespace {
constexpr float kHeard = 10;
}

void ObjectMonsterFireBullet::Init(int, float bulletSpeed, int direction, const std::string& bulletType,
                                   bool soundDefault) {
  object->SetPosition(m_shootPoint->Position());
  // The sign gives the way and the size scales the speed: a level muzzle with x = -2 gives the way
  // (2, 0), to the right, at twice bulletSpeed.
  Vec2 muzzle = m_shootPoint->Parent()->LocalScale() * m_shootPoint->LocalScale();
  Vec2 way = direction == 0 ? Vec2{-muzzle.x, 0} : Vec2{0, -muzzle.y};
  Vec2 facing = direction == 0 ? Vec2{Sign(way.x), 1} : Vec2{1, -Sign(way.y)};
  object->SetLocalScale(object->LocalScale() * facing);
  if (m_spine->HasClip(bulletType)) m_spine->Play(bulletType, true);
  if (soundDefault) SoundManager::PlaySound3D(object->id, m_audioShoot, kHeard, false, object->Position());
  Launch(way, bulletSpeed * way.Length());
}

void ObjectMonsterFireBullet::AreaEntered(Collider* other) {
  if (m_dead || !m_start) return;
  const Tag& tag = other->object->tag;
  if (IsHero(other))
    GameController::UpdateHealth(-1);
  else if (tag != "ground" && tag != "wall" && tag != "object-box")
    return;
  StartDestroy();
}

void ObjectMonsterFireBullet::StartDestroy() {
  // Two touches at once would otherwise play the end twice; the object itself stays until its clip
  // is over.
  if (std::exchange(m_dead, true)) return;
  m_start = false;
  Get<Collider>()->SwitchOn(false);
  SoundManager::PlaySound3D(object->id, m_audioBullet, kHeard, false, object->Position());
  m_spine->Play("fx_enemi", false).OnComplete([this] { Destroy(object); });
}
