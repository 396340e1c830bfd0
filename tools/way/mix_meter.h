#pragma once
#include <string>
#include <vector>

#include "engine/engine.h"

// Listens to the game's mixer, which runs without a sound card as fast as the game is played.
class MixMeter : public Component {
 public:
  static MixMeter* Start();              // for all that is loaded and played from now on
  float Peak() const { return m_peak; }  // of the loudest moment; 1 is full scale
  std::string AtPeak() const;            // what sounded then

  void Created() override;
  void LateFrame() override;

 private:
  float m_peak = 0;
  double m_when = 0;
  std::vector<std::string> m_clips;
};
