/*
 * Raises segments in pairs, one to each side, each pair one m_effectDistance further out. A pair
 * can strike for 0.1 seconds, then its colliders are switched off, and after another 0.1 seconds
 * the next pair rises.
 */
#include "modes/stick/enemies/st_object_bullet_wave.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "modes/stick/objects/st_object_deal_damage.h"

COMPONENT(STObjectBulletWave, Component) { FIELDS(m_left, m_right, m_effect, m_effectDistance, m_audioExplode); }

namespace {
constexpr float kDangerTime = 0.1f, kPause = 0.1f;  // of each pair, and before the next one
constexpr float kSinkTime = 1;                      // after the last one
}  // namespace

// The count covers both sides: 10 gives 5 pairs, and so does 11. With 0 or 1 nothing rises, and
// the wave only waits out its last second.
void STObjectBulletWave::Init(int maxChild, int damage) { Run(ISpreadOut(maxChild / 2, damage)); }

Task STObjectBulletWave::ISpreadOut(int pairs, int damage) {
  for (int i = 1; i <= pairs; ++i) {
    // At a distance of 1 the third pair stands at -3 and 3.
    float distance = static_cast<float>(i) * m_effectDistance;
    Collider* raised[] = {Raise(m_left, -distance, damage), Raise(m_right, distance, damage)};
    GameController::ShakeCameraWeak();
    co_await Seconds(kDangerTime);
    for (Collider* segment : raised) segment->SwitchOn(false);
    co_await Seconds(kPause);
  }
  co_await Seconds(kSinkTime);
  Destroy(object);
}

Collider* STObjectBulletWave::Raise(Object* arm, float x, int damage) {
  Object* segment = Instantiate(m_effect.Shared(), arm);
  segment->SetLocalPosition(Vec2{x, 0});
  segment->Get<STObjectDealDamage>()->UpdateDamage(damage);
  SoundManager::PlaySound3D(object->id, m_audioExplode, kHearing, false, segment->Position());
  return segment->Get<Collider>();
}
