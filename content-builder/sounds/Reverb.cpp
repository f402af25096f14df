#include "sounds/Reverb.h"

#include <cmath>

namespace ContentBuilder {

namespace {

// Lengths of the delay lines in samples. No two of them have a common divisor, so that the echoes don't
// emphasise any pitch.
constexpr std::array<size_t, 8> wallDelays = {1187, 1361, 1559, 1787, 2011, 2297, 2609, 2953};
constexpr std::array<std::array<size_t, 3>, 2> blurDelays = {{{149, 337, 563}, {163, 353, 587}}};
constexpr double secondsToFade = 1.7;
constexpr float brightness = 0.72f;  // how much of the high frequencies a wall reflects
// Coefficient of the filter that removes frequencies below about 200 hertz, which would make the echoes
// unclear.
constexpr float bassFilter = 0.028f;

}  // namespace

Reverb::Reverb() {
  for (size_t i = 0; i < kWalls; ++i) {
    walls_[i].delayLine.resize(wallDelays[i]);
    walls_[i].reflectedFraction = static_cast<float>(
        std::pow(0.001, static_cast<double>(wallDelays[i]) / (secondsToFade * samplesPerSecond)));
  }
  for (size_t side = 0; side < 2; ++side) {
    for (size_t i = 0; i < 3; ++i) blurFilters_[side][i].delayLine.resize(blurDelays[side][i]);
  }
}

float Reverb::AllPassFilter::FilterSample(float sample) {
  constexpr float feedback = 0.6f;
  float& delayed = delayLine[position];
  if (++position == delayLine.size()) position = 0;
  const float output = delayed - feedback * sample;
  delayed = sample + feedback * output;
  return output;
}

Reverb::Channels Reverb::RemoveBass(Sample sound) {
  bass_.left += bassFilter * (sound.left - bass_.left);
  bass_.right += bassFilter * (sound.right - bass_.right);
  return {sound.left - bass_.left, sound.right - bass_.right};
}

// Returns the sound that comes back from a wall. It is softer and duller than the sound that reached the
// wall.
float Reverb::ReflectSound(Wall& wall) {
  wall.muffledSound += brightness * (wall.delayLine[wall.position] - wall.muffledSound);
  return wall.reflectedFraction * wall.muffledSound;
}

void Reverb::SendToWall(float sound, Wall& wall) {
  wall.delayLine[wall.position] = sound;
  if (++wall.position == wall.delayLine.size()) wall.position = 0;
}

Sample Reverb::NextEcho(Sample sound) {
  Channels newSound = RemoveBass(sound);
  for (size_t side = 0; side < 2; ++side) {
    for (AllPassFilter& filter : blurFilters_[side]) newSound[side] = filter.FilterSample(newSound[side]);
  }

  std::array<float, kWalls> echoes{};
  float sumOfEchoes = 0;
  for (size_t i = 0; i < kWalls; ++i) {
    echoes[i] = ReflectSound(walls_[i]);
    sumOfEchoes += echoes[i];
  }
  // Subtracting this from each echo mixes the echoes without changing their total energy.
  const float mixOfAllEchoesWithConstantEnergy = sumOfEchoes * 2 / kWalls;
  Channels heardEchoes{};
  for (size_t i = 0; i < kWalls; ++i) {
    const size_t side = i % 2;
    SendToWall(newSound[side] + echoes[i] - mixOfAllEchoesWithConstantEnergy, walls_[i]);
    // Half of the echoes on each side are inverted, so that the part that all echoes share cancels out.
    const bool isInvertedToCancelSharedPart = i / 2 % 2 == 1;
    heardEchoes[side] += isInvertedToCancelSharedPart ? -echoes[i] : echoes[i];
  }
  return {heardEchoes[0] / 2, heardEchoes[1] / 2};
}

}  // namespace ContentBuilder
