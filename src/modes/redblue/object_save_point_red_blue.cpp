/*
 * Keeps a save place for each hero and remembers in m_savedPlayer who has been here. Celebrate
 * does nothing for a hero already recorded, and Take does the recording, so for each hero
 * Celebrate has to come first.
 */
#include "modes/redblue/object_save_point_red_blue.h"

#include "core/main_model.h"
#include "modes/redblue/red_blue_hero.h"

COMPONENT(ObjectSavePointRedBlue, Checkpoint) { FIELDS(m_acceptablePlayers, m_text, m_red, m_blue, m_base); }

void ObjectSavePointRedBlue::Started() {
  m_red->color.a = m_blue->color.a = 0;
  Checkpoint::Started();
}

void ObjectSavePointRedBlue::Hide() {
  Checkpoint::Hide();
  m_base->color.a = 0;
}

bool ObjectSavePointRedBlue::Accepts(const Collider* other) const {
  auto* hero = RedBlueHero::Of(other);
  return hero && std::ranges::find(m_acceptablePlayers, hero->playerType) != m_acceptablePlayers.end();
}

bool ObjectSavePointRedBlue::Touched(PlayerType type) const {
  return std::ranges::find(m_savedPlayer, type) != m_savedPlayer.end();
}

void ObjectSavePointRedBlue::Celebrate(Object* hero) {
  const PlayerType type = hero->Get<RedBlueHero::View>()->playerType;
  if (Touched(type)) return;
  FadeTo(type == PlayerType::Red ? m_red : m_blue, 1, 1);
  PlayEffect();
  if (!m_text) return;
  m_text->SetActive(false);  // its clip begins anew for the second hero
  m_text->SetActive(true);
}

void ObjectSavePointRedBlue::PlayEffect() {
  if (!m_effect) return;
  // Each hero gets a fresh copy, so the second effect does not depend on the first.
  Object* effect = Copy(m_effect.Get(), object);
  effect->SetLocalPosition(Vec3());
  effect->SetActive(true);
}

bool ObjectSavePointRedBlue::Take(Object* hero, Vec2 place) {
  const PlayerType type = hero->Get<RedBlueHero::View>()->playerType;
  (type == PlayerType::Red ? MainModel::redSavePoint : MainModel::blueSavePoint) = place;
  // A hero is listed once, though its place is stored at every take.
  if (!Touched(type)) m_savedPlayer.push_back(type);
  // With Red and Blue listed, the first to touch gives false and the second true.
  return std::ranges::all_of(m_acceptablePlayers, [this](PlayerType each) { return Touched(each); });
}
