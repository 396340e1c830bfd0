#pragma once
#include "core/level_types.h"
#include "engine/engine.h"
#include "play/level/level_manager.h"

// Changes the background: as a line between two seasons, or as an area with a season of its own.
class ObjectChangeBackground : public Component, public ShowsLater {
 public:
  Season m_startSeason = Season::Spring;  // left of the line, or inside the area
  Season m_endSeason = Season::Spring;    // right of it, or outside
  float m_fadeTime = 1;
  bool m_useArea = false;

  std::vector<std::string> TemplatesAhead() const override;
  void Created() override;
  void AreaEntered(Collider* other) override;
  void AreaLeft(Collider* other) override;

 private:
  bool Reacts(const Collider* other) const;
  void OnRevived(Vec3 savePoint);
  void Leave();

  bool m_inArea = false;  // the ball is, or died there
  bool m_gameFinished = false;
  bool m_ballDead = false;  // and not yet revived
};
