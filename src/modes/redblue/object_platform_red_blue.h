#pragma once
#include "core/types.h"
#include "objects/movers/platforms/moving_platform.h"

// A ghost of a platform. When the hero of its colour comes down on it, all of that colour turn solid, for both heroes,
// and stay so until that hero leaves.
class ObjectPlatformRedBlue : public Component {
 public:
  static inline Event<PlayerType, bool /*active*/> platformRedBlueActiveEvent;

  std::string m_key = "platform-red-blue";  // sets its own mover going, if it has one
  PlayerType m_type = PlayerType::Red;
  Ref<BoxCollider> m_collider;
  float m_offset = 0.2f;         // how far above its top it looks for the hero
  LayerMask m_layerMask;         // where it looks
  std::vector<Image> m_sprites;  // solid, ghost
  Ref<Sprite> m_spriteRenderer;
  Vec2 m_spriteSize{1, 1};
  Sound m_audioAppear, m_audioDisappear;
  bool m_canCheckPlayer = true;  // looks for the hero itself; not while another one carries it

  void UpdateSize();  // the collider's, by the picture's

  void Created() override;
  void Started() override;
  void PhysicsStep() override;

 private:
  void OnTrigger(PlayerType playerType, bool toActive);
  void OnKeyTrigger(std::string key, bool state, Object* triggerSource);
  bool CarriesHero() const;
  void UpdateState();
  void UpdateAlpha(float targetAlpha) { m_spriteRenderer->color = Color().WithAlpha(targetAlpha); }
  void Pop();

  bool m_actived = false;  // solid
  bool m_moving = false;
  Tween m_sequence;
};
