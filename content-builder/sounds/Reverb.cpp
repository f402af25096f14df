#include "sounds/Reverb.h"

#include <cmath>

namespace ContentBuilder {

namespace {

// Lengths of the delay lines in samples. No two of them have a common divisor, so that the echoes don't
// emphasise any pitch.
constexpr std::array<size_t, 8> delayLineLengths = {1187, 1361, 1559, 1787, 2011, 2297, 2609, 2953};
constexpr std::array<std::array<size_t, 3>, 2> diffuserLengths = {{{149, 337, 563}, {163, 353, 587}}};
constexpr double secondsToFade = 1.7;
constexpr float brightness = 0.72f;  // how much of the high frequencies a delay line returns
// Coefficient of the filter that removes frequencies below about 200 hertz, which would make the echoes
// unclear.
constexpr float bassFilter = 0.028f;

}  // namespace

Reverb::Reverb() {
  for (size_t i = 0; i < kDelayLines; ++i) {
    delayLines_[i].delayedSamples.resize(delayLineLengths[i]);
    delayLines_[i].reflectedFraction = static_cast<float>(
        std::pow(0.001, static_cast<double>(delayLineLengths[i]) / (secondsToFade * samplesPerSecond)));
  }
  for (size_t side = 0; side < 2; ++side) {
    for (size_t i = 0; i < 3; ++i) diffusers_[side][i].delayedSamples.resize(diffuserLengths[side][i]);
  }
}

float Reverb::AllPassFilter::FilterSample(float sample) {
  constexpr float feedback = 0.6f;
  float& delayed = delayedSamples[position];
  if (++position == delayedSamples.size()) position = 0;
  const float output = delayed - feedback * sample;
  delayed = sample + feedback * output;
  return output;
}

Reverb::LeftAndRight Reverb::RemoveBass(StereoValue sample) {
  bass_.left += bassFilter * (sample.left - bass_.left);
  bass_.right += bassFilter * (sample.right - bass_.right);
  return {sample.left - bass_.left, sample.right - bass_.right};
}

// Returns the echo at the end of a delay line. It is softer and duller than the sound that entered the line.
float Reverb::ReadFromDelayLine(DelayLine& line) {
  line.muffledSound += brightness * (line.delayedSamples[line.position] - line.muffledSound);
  return line.reflectedFraction * line.muffledSound;
}

void Reverb::WriteToDelayLine(float sound, DelayLine& line) {
  line.delayedSamples[line.position] = sound;
  if (++line.position == line.delayedSamples.size()) line.position = 0;
}

Reverb::LeftAndRight Reverb::Diffuse(LeftAndRight sound) {
  for (size_t side = 0; side < 2; ++side) {
    for (AllPassFilter& filter : diffusers_[side]) sound[side] = filter.FilterSample(sound[side]);
  }
  return sound;
}

// Sends the new sound and a mixture of all echoes into the delay lines.
void Reverb::FeedDelayLines(const LeftAndRight& newSound, const Echoes& echoes) {
  float sumOfEchoes = 0;
  for (const float echo : echoes) sumOfEchoes += echo;
  // Subtracting this from each echo mixes the echoes without changing their total energy.
  const float twiceMeanEcho = sumOfEchoes * 2 / kDelayLines;
  for (size_t i = 0; i < kDelayLines; ++i)
    WriteToDelayLine(newSound[i % 2] + echoes[i] - twiceMeanEcho, delayLines_[i]);
}

// Returns the sum of the echoes on each side. Half of them are inverted, so that the part that all echoes
// share cancels out.
Reverb::LeftAndRight Reverb::SumOfEchoesOnEachSide(const Echoes& echoes) {
  LeftAndRight sums{};
  for (size_t i = 0; i < kDelayLines; ++i) {
    const size_t side = i % 2;
    const bool isInverted = i / 2 % 2 == 1;
    sums[side] += isInverted ? -echoes[i] : echoes[i];
  }
  return sums;
}

StereoValue Reverb::NextEcho(StereoValue sound) {
  const LeftAndRight newSound = Diffuse(RemoveBass(sound));
  Echoes echoes{};
  for (size_t i = 0; i < kDelayLines; ++i) echoes[i] = ReadFromDelayLine(delayLines_[i]);
  FeedDelayLines(newSound, echoes);
  const LeftAndRight heardEchoes = SumOfEchoesOnEachSide(echoes);
  return {heardEchoes[0] / 2, heardEchoes[1] / 2};
}

}  // namespace ContentBuilder
