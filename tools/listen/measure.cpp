/*
 * Loads sounds through SDL_mixer and works out figures for loudness, peak, holes and the seam.
 * Except for peak and seam, the figures rest on PowerHeard, which filters the samples and returns
 * running sums of their power. The power of any stretch is then one subtraction, so windows can
 * slide sample by sample at little cost. Powers stay linear until the end and are turned into
 * decibels last, since means of decibels would be wrong.
 */
#include "measure.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <memory>
#include <mutex>
#include <numbers>
#include <numeric>
#include <stdexcept>

namespace {

// The floor of 1e-12 makes silence -120 dB instead of minus infinity.
float Decibels(double power) { return static_cast<float>(10 * std::log10(std::max(power, 1e-12))); }

// A filter of second order. z1 and z2 carry what earlier samples leave behind, so each channel
// needs a fresh one and must pass its samples in order.
struct Filter {
  double b0, b1, b2, a1, a2;
  double z1 = 0, z2 = 0;

  double Pass(double in) {
    const double out = b0 * in + z1;
    z1 = b1 * in - a1 * out + z2;
    z2 = b2 * in - a2 * out;
    return out;
  }
};

// The two filters that make samples as loud as an ear hears them: a head raises the treble, and low bass hardly counts.
std::array<Filter, 2> EarFilters(int rate) {
  // The tangent makes up for the way the step from analogue to digital bends frequencies, so that
  // the corner lies at the wanted hertz at any sample rate.
  auto bend = [rate](double hertz) { return std::tan(std::numbers::pi * hertz / rate); };
  auto filter = [](double k, double q, double high, double band, double low) {
    const double all = 1 + k / q + k * k;
    return Filter{(high + band * k / q + low * k * k) / all, 2 * (low * k * k - high) / all,
                  (high - band * k / q + low * k * k) / all, 2 * (k * k - 1) / all, (1 - k / q + k * k) / all};
  };
  return {filter(bend(1681.974), 0.7071752, 1.584865, 1.258721, 1), filter(bend(38.13547), 0.500327, 1, 0, 0)};
}

// The power up to each sample, all channels together, with silence after the end.
std::vector<double> PowerHeard(const Recording& sound, std::size_t silence) {
  // One longer than the samples, as sums[i] is the power before sample i: powers 1, 4, 9 give 0,
  // 1, 5, 14, and the last two samples have 14 - 1 = 13.
  std::vector<double> sums(sound.channels[0].size() + silence + 1);
  for (const auto& channel : sound.channels) {
    auto [treble, bass] = EarFilters(sound.rate);
    for (std::size_t i = 0; i + 1 < sums.size(); ++i) {
      const double heard = bass.Pass(treble.Pass(i < channel.size() ? channel[i] : 0));
      sums[i + 1] += heard * heard;
    }
  }
  std::partial_sum(sums.begin(), sums.end(), sums.begin());
  return sums;
}

float Lufs(double power) { return Decibels(power) - 0.691f; }

// Returns 0 if nothing is above the limit, which Lufs then turns into about -120.7.
double MeanAbove(const std::vector<double>& powers, float lufs) {
  double sum = 0;
  int count = 0;
  for (double power : powers)
    if (Lufs(power) > lufs) {
      sum += power;
      ++count;
    }
  return count ? sum / count : 0;
}

}  // namespace

Recording Recording::Read(const std::string& file) {
  static std::mutex s_one;  // the first to load opens the decoder, and others at that moment would find it half open
  std::unique_lock lock(s_one);
  const std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(Mix_LoadWAV(file.c_str()), Mix_FreeChunk);
  lock.unlock();
  int rate = 0, count = 0;
  Uint16 format = 0;
  Mix_QuerySpec(&rate, &format, &count);
  // If no audio is open, format is still 0 and this throws too. The check must come before the
  // samples are read as floats.
  if (!chunk || chunk->alen == 0 || format != AUDIO_F32SYS) throw std::runtime_error("not a sound: " + file);
  const auto* samples = reinterpret_cast<const float*>(chunk->abuf);
  Recording sound{rate, std::vector<std::vector<float>>(count)};
  // The samples of the channels take turns: with two, 0, 2, 4 go to the first and 1, 3, 5 to the
  // second.
  for (std::size_t i = 0; i < chunk->alen / sizeof(float); ++i) sound.channels[i % count].push_back(samples[i]);
  return sound;
}

float PeakOf(const Recording& sound) {
  float peak = 0;
  for (const auto& channel : sound.channels)
    for (float sample : channel) peak = std::max(peak, std::abs(sample));
  // Squared, because Decibels takes a power: a peak of 0.5 gives 0.25 and so -6 dB.
  return Decibels(peak * peak);
}

float LoudestMoment(const Recording& sound) {
  const std::size_t window = sound.rate * 4 / 10;
  // The silence behind the end lets a sound shorter than the window fill one. A steady sound of
  // 0.1 s is spread over 0.4 s and so comes out 6 dB quieter than a long one.
  const auto sums = PowerHeard(sound, window);
  double most = 0;
  for (std::size_t end = window; end < sums.size(); ++end) most = std::max(most, sums[end] - sums[end - window]);
  return Lufs(most / static_cast<double>(window));
}

float LoudnessAsAWhole(const Recording& sound) {
  const std::size_t window = sound.rate * 4 / 10;
  const auto sums = PowerHeard(sound, 0);
  std::vector<double> powers;
  for (std::size_t end = window; end < sums.size(); end += window / 4)
    powers.push_back((sums[end] - sums[end - window]) / static_cast<double>(window));
  // Averages twice: first what is above -70, then what is at most 10 below that mean. If half the
  // windows are at -20 and half at -50, the first mean is about -23, the limit -33, and the result
  // -20.
  return Lufs(MeanAbove(powers, Lufs(MeanAbove(powers, -70)) - 10));
}

float DeepestHole(const Recording& sound, float seconds) {
  const auto sums = PowerHeard(sound, 0);
  const std::size_t count = sums.size() - 1, window = std::min(count, static_cast<std::size_t>(seconds * sound.rate));
  double least = sums.back();
  for (std::size_t begin = 0; begin < count; ++begin) {
    const std::size_t end = begin + window;
    // A window past the end goes on at the beginning, as the loop does. With 100 samples and a
    // window of 20, begin 90 takes samples 90 to 99 and 0 to 9, so a pause split by the seam is
    // found whole.
    least = std::min(least, end <= count ? sums[end] - sums[begin] : sums[count] - sums[begin] + sums[end - count]);
  }
  return Decibels(sums.back() / count) - Decibels(least / window);
}

float StepAtTheSeam(const Recording& sound) {
  constexpr int kNear = 1000;  // samples to each side
  float worst = 0;
  for (const auto& channel : sound.channels) {
    // A short sound has fewer neighbours to compare with; the limit keeps both sides from
    // overlapping.
    const int count = static_cast<int>(channel.size()), near = std::min(kNear, count / 2 - 1);
    // Indices wrap around, so step(0) is the jump from the last sample to the first.
    auto step = [&](int i) { return channel[(i + count) % count] - channel[(i - 1 + count) % count]; };
    // Starts just above 0, so that silence around the seam doesn't divide by zero.
    double usual = 1e-9;
    for (int i = -near; i <= near; ++i)
      if (i != 0) usual += step(i) * step(i) / (2 * near);
    // Compared with the root mean square of the steps nearby, as a jump that stands out in a soft
    // passage is lost in a harsh one: 0.07 among steps of 0.01 gives 7.
    worst = std::max(worst, static_cast<float>(std::abs(step(0)) / std::sqrt(usual)));
  }
  return worst;
}
