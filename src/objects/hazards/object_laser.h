#pragma once
#include "engine/engine.h"

// A turret whose beams kill what they meet. It sweeps between two directions, spins, or stands still.
class ObjectLaser : public Component {
 public:
  float m_timeRotate = 1;                // of one sweep or one full turn
  bool m_useLimits = true;               // sweeps instead of spinning
  Vec2 m_minAngle, m_maxAngle;           // points in the world that it sweeps between
  bool m_clockwise = false;              // when it spins
  std::vector<Ref<Sprite>> m_lines;      // a beam each, as wide as the beam is long
  Ref<Object> m_startPoint;              // where the beams come from
  std::vector<Ref<Object>> m_endPoints;  // the nozzles, in the order of the beams
  LayerMask m_layerMask;                 // what beams meet
  Ref<Particles> m_fx;                   // the spark where a beam ends; each gets a copy
  bool m_lockRotate = false;

  void Active(bool toActive);

  void Started() override;
  void LateFrame() override;  // it has turned by then

 private:
  float AngleTo(Vec2 point) const { return AngleOf(point - m_startPoint->Position()); }
  void Trace(std::size_t beam);
  void SetLength(std::size_t beam, float length);

  std::vector<Ref<Particles>> m_listEff;
  bool m_actived = true;
};
