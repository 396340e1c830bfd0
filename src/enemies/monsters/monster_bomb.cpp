/*
 * Turns an enemy's bomb into a short-lived blast that shows its effect, hurts a ball entering its
 * area and then removes itself. Explode detaches it from the enemy and then goes on to Init.
 */
#include "enemies/monsters/monster_bomb.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/running_level.h"
#include "play/hero/hero_view.h"

COMPONENT(MonsterBomb, Component) { FIELDS(m_effectExplosion, m_killImmediate); }

namespace {
constexpr float kBlastTime = 0.2f;
}

void MonsterBomb::Explode(int scale) {
  object->SetActive(true);
  // Moves to the enemy's own parent, so that the blast does not vanish with the enemy.
  object->SetParent(object->Parent()->Parent());
  Init(scale);
}

void MonsterBomb::Init(int scale) {
  if (auto* effect = Instantiate(m_effectExplosion.Shared(), object->Position(), object->Parent()))
    effect->SetLocalScale(static_cast<float>(scale));
  Destroy(object, kBlastTime);
}

float MonsterBomb::GetSize() const { return Get<CircleCollider>()->Radius(); }
void MonsterBomb::SetSize(float size) { Get<CircleCollider>()->SetRadius(size); }

void MonsterBomb::AreaEntered(Collider* other) {
  if (!IsHero(other) || !other->AttachedBody()) return;
  auto* hero = other->Get<HeroView>();
  // With 3 hearts left this sends -3 or -1; the big ball loses nothing.
  if (hero && !hero->ZazEror()) GameController::UpdateHealth(m_killImmediate ? -RunningLevel()->health : -1);
}
