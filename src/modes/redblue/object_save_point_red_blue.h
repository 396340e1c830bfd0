#pragma once
#include "core/types.h"
#include "objects/flow/doors/object_save_point.h"

// A checkpoint that each of the listed heroes takes for itself; a mark of its colour lights up then.
class ObjectSavePointRedBlue : public Checkpoint {
 public:
  std::vector<PlayerType> m_acceptablePlayers;
  Ref<Object> m_text;
  Ref<Sprite> m_red, m_blue, m_base;

  void Started() override;

 private:
  bool Accepts(const Collider* other) const override;
  void Hide() override;
  void Celebrate(Object* hero) override;
  bool Take(Object* hero, Vec2 place) override;
  bool Touched(PlayerType type) const;
  void PlayEffect();

  std::vector<PlayerType> m_savedPlayer;  // who has touched it
};
