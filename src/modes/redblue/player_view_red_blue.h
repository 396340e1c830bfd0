#pragma once
#include "core/types.h"
#include "play/hero/hero_view.h"

// The look of one of the two heroes. Both are hurt, die and come back together, each at its own place; the big form
// belongs to the one that ate it.
class PlayerViewRedBlue : public HeroView {
 public:
  PlayerType playerType = PlayerType::Red;
  TemplateAsset m_activeEff;   // shown where control goes to
  Ref<Object> m_activeArrow;   // above the hero in control; its "icon" keeps clear of the big form
  bool hitZazErorAds = false;  // it touched the pickup's advertisement

  void HitZazErorAds();  // called by message; the last one to touch it counts
  using HeroView::Jump;

  void Created() override;
  void Started() override;
  void Enabled() override;
  void LateFrame() override;

 protected:
  std::string StartSkin() const override { return playerType == PlayerType::Blue ? "blue" : "red"; }
  Vec3 RevivalPlace(Vec2 savePoint) const override;
  Vec3 FinishPlace(Vec2 finishPoint) const override;
  bool RestartsLevel() const override { return playerType == PlayerType::Red; }
  int Blinks() const override { return 6; }
  bool DeathHolds() const override { return false; }
  void Resizing(bool big) override;

 private:
  void OnPlayerChanged(PlayerType targetPlayer, Object* playerObject);
  void OnEatZazErorObjectRedBlue(float duration, std::string key, std::string secondKey, bool hasAds, Object* user);
  void OnArrived();
  float Side() const { return playerType == PlayerType::Red ? 1.0f : -1.0f; }  // where both come to one point
  void MarkControl(PlayerType inControl);
};
