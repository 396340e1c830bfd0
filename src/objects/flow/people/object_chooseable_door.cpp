/*
 * Doors grow and open when enabled, and one choice settles them all. The chosen door runs
 * IPlayerJumpIn, and the others of the group close.
 */
#include "objects/flow/people/object_chooseable_door.h"

#include "core/game_controller.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectChooseableDoor, ObjectChooseable) { FIELDS(m_teleport, m_finishPos, m_group); }

namespace {
constexpr float kAppearTime = 1;
constexpr float kJumpTime = 0.6f, kCloseDelay = 1;
}  // namespace

void ObjectChooseableDoor::Created() {
  // The base has to come first: it finds activeRange, whose box the teleport copies below.
  ObjectChooseable::Created();
  spine = object->GetInChildren<FigureView>(true);
  if (!m_teleport) return;
  if (auto* mouth = m_teleport->Get<BoxCollider>()) {
    mouth->SetSize(activeRange->Size());
    mouth->SetOffset(activeRange->Offset());
  }
  m_teleport->SetActive(false);
}

void ObjectChooseableDoor::Enabled() {
  object->SetLocalScale(0);
  ScaleTo(object, 1, kAppearTime);
  Open();
}

void ObjectChooseableDoor::Open() {
  spine->Play("open", false).OnComplete([this] { spine->Play("open_loop", true); });
}

void ObjectChooseableDoor::Close() {
  spine->Play("close", false).OnComplete([this] {
    spine->Play("idle", true);
    // The box goes off only after the closing clip has ended.
    activeRange->SwitchOn(false);
  });
}

// A chosen potion or other thing leaves the doors open; only another door closes them.
void ObjectChooseableDoor::OnPlayerMakeChoice(ObjectChooseable* chosen) {
  if (Take(chosen))
    Run(IPlayerJumpIn());
  else if (!choosen && m_group && As<ObjectChooseableDoor>(chosen))
    Close();
}

// Physics lets go of the ball for the jump. After 0.6 seconds it takes over again and the teleport
// comes on; the door closes at 1.6 seconds.
Task ObjectChooseableDoor::IPlayerJumpIn() {
  player->KinematicBody(true);
  GameController::PlayerJumpInDoor((m_finishPos ? m_finishPos.Get() : object)->Position());
  co_await Seconds(kJumpTime);
  player->DynamicBody();
  if (m_teleport) m_teleport->SetActive(true);
  co_await Seconds(kCloseDelay);
  Close();
}
