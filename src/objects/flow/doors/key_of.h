#pragma once
#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "objects/pickups/idle_pulse.h"
#include "play/hero/object_followable.h"

// A level key. It trails behind the hero that picked it up until a lock calls for it; there it raises its key.
template <class Hero>
class KeyOf : public ObjectFollowable {
 public:
  std::string m_key;
  Ref<Object> m_effect;  // with a figure; the key is held once that has played
  Sound m_audio;
  float m_smoothTime = 3;  // how slowly it follows; as many times as slow as its place in the queue
  Ref<Object> m_lightEff;  // shown while it is carried

  void Created() override {
    m_pulse.Start(object);
    GameController::keyActiveEvent.Listen(this, &KeyOf::OnActive);
  }

  void Frame() override {
    if (!m_target) return;
    Vec3 place = m_target->object->DrawnPosition() + Vec3(static_cast<float>(-index), Height(), 0);
    object->SetPosition(SmoothDamp(object->Position(), place, m_velocity, m_smoothTime * index, Time::Delta()));
  }

  void AreaEntered(Collider* other) override {
    auto* hero = other->Get<typename Hero::Movement>();
    if (m_stop || !Hero::Is(other) || !hero) return;
    m_stop = true;
    SoundManager::PlaySound3D(object->id, m_audio, 5, false, object->Position());
    m_pulse.Stop();
    ShowPickup();
    Follow(hero);
  }

 protected:
  virtual bool FliesFromWhereItLies() const { return false; }  // to the lock, when another one of its name is used
  virtual float Height() const { return 1; }                   // at which it follows, above the hero's place
  void Follow(typename Hero::Movement* hero) {
    hero->AddFollowingObject(this);
    m_target = hero;
    ScaleTo(object, 1, 0.5f);
    if (m_lightEff) m_lightEff->SetActive(true);
  }

  Ref<typename Hero::Movement> m_target;  // while it is carried

 private:
  void ShowPickup() {
    auto* figure = m_effect ? m_effect->GetInChildren<FigureView>(true) : nullptr;
    if (!figure) return GameController::PickupKey(m_key);
    m_effect->SetParent(object->Parent(), Keep::Local);
    m_effect->SetPosition(object->Position());
    m_effect->SetActive(true);
    // The key may have been used and gone by then.
    figure->completeEvent.Listen(figure, [key = m_key, effect = m_effect](std::string_view) {
      if (!effect) return;
      GameController::PickupKey(key);
      Destroy(effect);
    });
  }

  void OnActive(std::string key, Vec2 lock) {
    if (key != m_key || m_used || !(m_target || FliesFromWhereItLies())) return;
    m_stop = m_used = true;
    if (m_target) std::exchange(m_target, nullptr)->RemoveFollowingObject(this);
    GameController::RemoveKey(m_key);
    MoveTo(object, Vec3(lock), 0.5f).OnComplete([this] {
      GameController::DoTrigger(m_key, true, nullptr);
      Destroy(object);
    });
  }

  IdlePulse m_pulse;
  bool m_stop = false;  // can't be picked up any more
  bool m_used = false;  // on its way to the lock
  Vec3 m_velocity;
};
