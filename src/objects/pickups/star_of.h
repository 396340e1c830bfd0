#pragma once
#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "objects/pickups/rising_label.h"

// One of the level's stars. Its object is tagged "star": that is how the level counts them.
template <class Hero>
class StarOf : public Component {
 public:
  Ref<WorldText> m_text;  // what it is worth, shown when it is taken
  Sound m_audio;

  void DoTrigger() {
    Object* parent = object->Parent();
    if (parent && !parent->Get<SortingGroup>() && parent->Parent()) parent = parent->Parent();
    RaiseLabel(m_text, "500", parent, object->Position().y + 0.5f);
    Destroy(object);
  }

  void AreaEntered(Collider* other) override {
    auto* hero = other->Get<typename Hero::Movement>();
    if (m_stop || !Hero::Is(other) || !hero) return;
    SoundManager::PlaySound(object->id, m_audio);
    m_stop = true;
    DoTrigger();
    GameController::UpdatePoint(1, object->Position(), hero->faceDirection(), 0.25f);
  }

 private:
  bool m_stop = false;
};
