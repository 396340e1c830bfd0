/*
 * Turns a hero's entry into a collider into keys raised through GameController::DoTrigger. The
 * switch answers one hero type and latches until ResetState, while the trigger counts the accepted
 * heroes in its collider, raises its key once and destroys its object. Both find the hero through
 * RedBlueHero::Of, so other colliders have no effect.
 */
#include "modes/redblue/object_switches_red_blue.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "modes/redblue/red_blue_hero.h"

COMPONENT(ObjectSwitchRedBlue, Component) {
  FIELDS(m_acceptablePlayer, m_keys, m_button, m_audio);
  METHODS(ResetState);
}
COMPONENT(ObjectTriggerRedBlue, Component) { FIELDS(m_key, m_acceptables, m_collider, m_value); }

void ObjectSwitchRedBlue::Started() { m_button->Play("off", true); }

void ObjectSwitchRedBlue::AreaEntered(Collider* other) {
  auto* hero = RedBlueHero::Of(other);
  // The exchange stands last so that a hero of the wrong type doesn't use up the press.
  if (!hero || hero->playerType != m_acceptablePlayer || std::exchange(m_actived, true)) return;
  SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
  m_button->Play("on", false).OnComplete([this] { m_button->Play("on2", true); });
  for (const auto& key : m_keys) GameController::DoTrigger(key, true, object);
}

bool ObjectTriggerRedBlue::Accepts(const Collider* other) const {
  auto* hero = RedBlueHero::Of(other);
  return hero && std::ranges::find(m_acceptables, hero->playerType) != m_acceptables.end();
}

void ObjectTriggerRedBlue::AreaEntered(Collider* other) {
  if (m_stop || !Accepts(other)) return;
  // With Red and Blue listed, one hero inside counts 1 against 2 and the area keeps waiting.
  auto inside = std::ranges::count_if(Overlapping(*m_collider), [this](auto* each) { return Accepts(each); });
  if (inside != std::ssize(m_acceptables)) return;
  m_stop = true;
  GameController::DoTrigger(m_key, m_value, nullptr);
  Destroy(object);
}
