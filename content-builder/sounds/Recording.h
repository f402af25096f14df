#pragma once

#include <cstddef>
#include <vector>

namespace ContentBuilder {

constexpr int samplesPerSecond = 44100;

// A sample or a volume of a stereo sound.
struct StereoValue {
  float left = 0, right = 0;
};

// A stereo sound to which notes are added. It becomes longer as needed. A loop keeps its length: notes that
// are still heard at its end continue at its start.
class Recording {
 public:
  Recording() = default;
  static Recording CreateSilentLoop(double seconds);

  // Adds a sound that begins at the sample `firstSample`. `volumes` are those of the left and right channel.
  // A `trebleFraction` below 1 makes the sound duller.
  void Add(size_t firstSample, const std::vector<float>& sound, StereoValue volumes,
           float trebleFraction = 1);

  // Adds the echoes of a large hall. `amount` is their volume, from 0 (no echoes) to 1.
  void AddEcho(float amount);

  // Scales the sound so that its largest sample has this value, from 0 to 1.
  void ScaleToPeakVolume(float peakVolume);

  // Makes the sound softer if its loudest 0.4 seconds are louder than `decibels` below full scale. The
  // loudness is measured as people hear it: very low tones count less than high ones.
  void LimitLoudness(double decibels);

  // Gives music its final sound: amplifies the highest frequencies, sets the average loudness as people hear
  // it, in decibels below full scale, and limits the peaks.
  void ApplyMastering(double averageDecibelsBelowFullScale);

  // Removes the inaudible end of the sound. Loops keep their length.
  void TrimEnd();

  const std::vector<StereoValue>& Samples() const { return samples_; }

 private:
  float Peak() const;
  void MultiplySamples(float factor);
  void AmplifyTreble();
  void LimitPeaks();

  std::vector<StereoValue> samples_;
  bool loops_ = false;
};

}  // namespace ContentBuilder
