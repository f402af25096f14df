#pragma once

#include <cstddef>
#include <vector>

namespace ContentBuilder {

constexpr int samplesPerSecond = 44100;

struct Sample {
  float left = 0, right = 0;
};

// Sound that notes are mixed into. It grows as needed, or, as a loop, carries what sounds on beyond its end
// over to its start.
class Recording {
 public:
  Recording() = default;
  static Recording Loop(double seconds);

  // A brightness below 1 muffles it.
  void Add(size_t at, const std::vector<float>& sound, Sample gain, float brightness = 1);

  // Adds the echoes of a room; 0 is none and 1 a large hall.
  void AddEcho(float amount);

  // Brings the loudest sample to a volume from 0 to 1.
  void SetVolume(float volume);

  // Turns it down until its loudest moment of 0.4 seconds is so many decibels below full, as the ear weighs
  // them.
  void LimitLoudness(double decibels);

  // Gives music some air at the top, brings it to so many decibels below full on the whole, as the ear weighs
  // them, and holds back the peaks that would be too loud then.
  void Master(double decibels);

  // Ends a recording that is no loop where it has become too quiet to be heard.
  void TrimEnd();

  const std::vector<Sample>& Samples() const { return samples_; }

 private:
  float Loudest() const;
  void Scale(float factor);
  void AddAir();
  void HoldPeaks();

  std::vector<Sample> samples_;
  bool loops_ = false;
};

}  // namespace ContentBuilder
