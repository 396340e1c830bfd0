#pragma once
#include "core/sound_manager.h"
#include "engine/engine.h"

// What all bullets of the fighter's enemies share: they fly straight on, or by their own weight, and burst at the first
// touch that counts.
template <class Base>
class StickBullet : public Base {
 public:
  TemplateAsset m_fxExplosion;
  bool m_autoDestroy = false;
  float m_timeDestroy = 10;    // from its launch, if it goes by itself
  bool m_fromMonster = false;  // passes through monsters
  bool m_noNeedInit = false;   // bursts before it is launched, too: one that lies in the level
  bool m_canRotate = false;
  float m_rotateSpeed = 0;  // of its picture, in degrees a frame; 0: it points where its body flies
  Ref<Object> m_bulletUI;   // its picture
  Sound m_audioExplode;

  void Frame() override {
    if (!m_start || Time::Delta() == 0) return;
    if (m_canRotate) Turn();
    Vec2 way = m_direction * m_speed * (Time::Now() - std::exchange(m_movedAt, Time::Now()));
    if (m_speed != 0) this->object->SetPosition(Vec2(this->object->Position()) + way);
  }

 protected:
  void Launch(Vec2 direction, float speed) {  // without a speed its body carries it
    m_direction = direction.Normalized();
    m_speed = speed;
    m_movedAt = Time::Now();
    m_start = true;
    if (m_autoDestroy) Destroy(this->object, m_timeDestroy);
  }

  // The first touch is the only one.
  bool EndsAt(const Object* touched, bool sparesMonsters) {
    if (m_ended || (!m_start && !m_noNeedInit) || (sparesMonsters && touched->tag == "monster")) return false;
    m_start = false;
    m_ended = true;
    return true;
  }

  void ExplosionEffect() {
    if (m_fxExplosion) Instantiate(m_fxExplosion.Shared(), this->object->Position(), this->object->Parent());
    SoundManager::PlaySound(this->object->id, m_audioExplode);
    if (m_bulletUI) m_bulletUI->SetActive(false);
  }

  Vec2 m_direction;
  float m_speed = 0;
  bool m_start = false;  // it flies

 private:
  void Turn() {
    if (m_rotateSpeed > 0 && m_bulletUI)
      m_bulletUI->SetRotation(m_bulletUI->Rotation() + m_rotateSpeed);
    else if (auto* body = this->template Get<Body>())
      this->object->SetRotation(AngleOf(body->Velocity()));
  }

  float m_movedAt = 0;
  bool m_ended = false;
};
