#pragma once

#include <array>
#include <vector>

#include "sounds/Recording.h"

namespace ContentBuilder {

// Computes the echoes of a large hall (reverberation). Each delay line repeats the sound, as if it
// went back and forth between two walls and got a little duller each time.
class Reverb {
 public:
  Reverb();
  // Returns the echoes that are heard while the next sample of the sound is played.
  StereoValue NextEcho(StereoValue sound);

 private:
  static constexpr size_t kDelayLines = 8;
  using LeftAndRight = std::array<float, 2>;
  using Echoes = std::array<float, kDelayLines>;
  struct DelayLine;

  LeftAndRight RemoveBass(StereoValue sample);
  LeftAndRight Diffuse(LeftAndRight sound);
  static float ReadFromDelayLine(DelayLine& line);
  static void WriteToDelayLine(float sound, DelayLine& line);
  void FeedDelayLines(const LeftAndRight& newSound, const Echoes& echoes);
  static LeftAndRight SumOfEchoesOnEachSide(const Echoes& echoes);

  // Blurs a sound in time, but keeps its balance of high and low frequencies.
  struct AllPassFilter {
    std::vector<float> delayedSamples;
    size_t position = 0;
    float FilterSample(float sample);
  };
  struct DelayLine {
    std::vector<float> delayedSamples;  // the sound that will be heard as an echo
    size_t position = 0;
    float reflectedFraction = 0;
    float muffledSound = 0;
  };

  std::array<std::array<AllPassFilter, 3>, 2> diffusers_;
  std::array<DelayLine, kDelayLines> delayLines_;
  StereoValue bass_;
};

}  // namespace ContentBuilder
