/*
 * Switches all platforms of one colour together. The one that finds its hero in PhysicsStep turns
 * solid and raises the static event; the others follow in OnTrigger and stop looking until the
 * finder reports that the hero has left.
 */
#include "modes/redblue/object_platform_red_blue.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "modes/redblue/red_blue_hero.h"
#include "objects/movers/platforms/platform_catcher.h"

COMPONENT(ObjectPlatformRedBlue, Component) {
  FIELDS(m_key, m_type, m_collider, m_offset, m_layerMask, m_sprites, m_spriteRenderer, m_spriteSize, m_audioAppear,
         m_audioDisappear, m_canCheckPlayer);
  METHODS(UpdateSize);
}

namespace {
constexpr float kGhostAlpha = 0.7f;
constexpr float kRising = 0.5f;  // a hero this fast passes upwards
constexpr Vec2 kPop{0.2f, 0.2f};
constexpr float kPopTime = 0.1f;
constexpr Vec2 kRim{0.2f, 0.2f};  // of the picture, around the collider
}  // namespace

void ObjectPlatformRedBlue::UpdateSize() {
  // A picture of 1 by 1 gets a collider of 0.8 by 0.8.
  m_collider->SetSize(m_spriteSize - kRim);
  m_spriteRenderer->size = m_spriteSize;
}

void ObjectPlatformRedBlue::Created() {
  platformRedBlueActiveEvent.Listen(this, &ObjectPlatformRedBlue::OnTrigger);
  GameController::triggerEvent.Listen(this, &ObjectPlatformRedBlue::OnKeyTrigger);
}

void ObjectPlatformRedBlue::Started() { UpdateState(); }

void ObjectPlatformRedBlue::PhysicsStep() {
  if (!m_canCheckPlayer || CarriesHero() == m_actived) return;
  // Flipped before the event, so that its own OnTrigger sees no change and returns. Otherwise it
  // would stop looking for the hero it carries.
  m_actived = !m_actived;
  UpdateState();
  platformRedBlueActiveEvent(m_type, m_actived);
}

bool ObjectPlatformRedBlue::CarriesHero() const {
  const float line = m_collider->WorldBounds().Max().y + m_offset;
  return std::ranges::any_of(HitsAbove(*m_collider, m_offset, m_layerMask), [&](const Hit& hit) {
    auto* hero = RedBlueHero::Of(hit.collider);
    if (!hero || hero->playerType != m_type) return false;
    // With the top at 1 and the offset 0.2, a hero at 1.8 falling at -3 counts, one rising at 4
    // does not. A hero parented to the platform counts at any speed.
    bool cameDown = hit.body && hit.body->Velocity().y < kRising && hero->object->Position().y > line;
    return cameDown || hero->object->Parent() == object;
  });
}

void ObjectPlatformRedBlue::OnTrigger(PlayerType playerType, bool toActive) {
  if (playerType != m_type || toActive == m_actived) return;
  // While another platform carries the hero this one must not look: it would find nobody and turn
  // the whole colour off.
  m_canCheckPlayer = !toActive;
  m_actived = toActive;
  UpdateState();
}

void ObjectPlatformRedBlue::OnKeyTrigger(std::string key, bool state, Object*) {
  auto* mover = Get<MovingPlatform>();
  // The exchange stands last, so m_moving is set only when the mover really starts, and it starts
  // once.
  if (key != m_key || !state || !mover || std::exchange(m_moving, true)) return;
  mover->MoveForward();
}

void ObjectPlatformRedBlue::UpdateState() {
  if (!RedBlueHero::Find(PlayerType::Red) || !RedBlueHero::Find(PlayerType::Blue)) return;
  m_spriteRenderer->image = m_sprites.at(m_actived ? 0 : 1);
  UpdateAlpha(m_actived ? 1 : kGhostAlpha);
  m_collider->SwitchOn(m_actived);
  if (m_actived) Pop();
  SoundManager::PlaySound(object->id, m_actived ? m_audioAppear : m_audioDisappear);
}

void ObjectPlatformRedBlue::Pop() {
  // The new pop begins at the current size, so one that is cut short does not jump.
  m_sequence.Kill();
  auto resize = [this](Vec2 size) { m_spriteRenderer->size = size; };
  const Vec2 large = m_spriteSize + kPop;
  m_sequence = Sequence(object)
                   .Append(TweenValue(this, m_spriteRenderer->size, large, kPopTime, resize))
                   .Append(TweenValue(this, large, m_spriteSize, kPopTime, resize));
}
