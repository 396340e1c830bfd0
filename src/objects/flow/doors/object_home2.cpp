/*
 * Gives a goal door two independent endings. A raised key breaks it open, and the end of that
 * animation wins the level. A living ball inside the area finishes it too, once the key is held
 * and no star remains.
 */
#include "objects/flow/doors/object_home2.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/running_level.h"
#include "core/sound_manager.h"
#include "play/hero/player_view.h"

COMPONENT(ObjectHome2, Component) { FIELDS(m_key, m_skin, m_startFinishPont, m_door, m_skinSpine, m_audioOpen); }

void ObjectHome2::Created() {
  GameController::triggerEvent.Listen(this, &ObjectHome2::OnTrigger);
  GameController::updatePointEvent.Listen(this, &ObjectHome2::OnStarUpdate);
}

void ObjectHome2::Started() {
  if (m_door) m_door->Play("idle", false);
  UpdateSkin();
}

void ObjectHome2::UpdateSkin() {
  if (m_skinSpine) m_skinSpine->SetSkin(std::to_string(m_skin));
}

void ObjectHome2::OnStarUpdate(int remaining, std::optional<Vec3>, int) {
  // Once set, this stays set, whatever later updates report.
  if (remaining <= 0) m_complete = true;
}

void ObjectHome2::OnTrigger(std::string key, bool state, Object*) {
  // Only a raised key counts, and only the first time.
  if (key != m_key || !state || m_state) return;
  m_state = true;
  Open();
}

void ObjectHome2::Open() {
  SoundManager::PlaySound3D(object->id, m_audioOpen, 10, false, object->Position());
  if (m_door) m_door->Play("dead", false).OnComplete([this] { OnOpenComplete(); });
}

void ObjectHome2::OnOpenComplete() {
  // The door's own animation leads here, so m_door was set when it began.
  m_door->Play("dead_idle", false);
  if (m_skinSpine) m_skinSpine->Play("", false);
  GameController::PlayerWin();
}

void ObjectHome2::AreaStayed(Collider* other) {
  // Checked for as long as something stays inside, because the key or the last star may come after
  // the ball has entered.
  if (m_trigger || !m_complete || !RunningLevel()->HasKey(m_key)) return;
  auto* ball = IsHero(other) ? other->Get<PlayerView>() : nullptr;
  if (!ball || ball->isDead()) return;
  m_trigger = true;
  Vec2 point = (m_startFinishPont ? m_startFinishPont.Get() : object)->Position();
  GameController::Finish(point, point);
}
