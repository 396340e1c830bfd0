#pragma once
// What an ear finds in a sound: how loud it is, and what goes wrong where it begins again.
#include <string>
#include <vector>

struct Recording {
  int rate = 0;
  std::vector<std::vector<float>> channels;  // as both speakers play them

  static Recording Read(const std::string& file);  // throws when it is damaged
  float Seconds() const { return static_cast<float>(channels[0].size()) / static_cast<float>(rate); }
};

float PeakOf(const Recording& sound);  // dB below full scale

// In LUFS, as ITU-R BS.1770 has it.
float LoudestMoment(const Recording& sound);     // of 400 ms
float LoudnessAsAWhole(const Recording& sound);  // without its pauses

// Of a sound that is played round and round:
float DeepestHole(const Recording& sound, float seconds);  // how many dB quieter than all of it so long a stretch gets
float StepAtTheSeam(
    const Recording& sound);  // from the last sample to the first, as a multiple of the usual step there
