#include "sounds/Reverb.h"

#include <cmath>

namespace ContentBuilder {

namespace {

// Lengths of the delay lines in samples. No two of them have a common divisor, so that the echoes don't
// emphasise any pitch.
constexpr std::array<size_t, 8> wallDelays = {1187, 1361, 1559, 1787, 2011, 2297, 2609, 2953};
constexpr std::array<std::array<size_t, 3>, 2> diffuserDelays = {{{149, 337, 563}, {163, 353, 587}}};
constexpr double secondsToFade = 1.7;
constexpr float brightness = 0.72f;  // how much of the high frequencies a wall reflects
// Coefficient of the filter that removes frequencies below about 200 hertz, which would make the echoes
// unclear.
constexpr float bassFilter = 0.028f;

}  // namespace

Reverb::Reverb() {
  for (size_t i = 0; i < kWalls; ++i) {
    walls_[i].line.resize(wallDelays[i]);
    walls_[i].reflected = static_cast<float>(
        std::pow(0.001, static_cast<double>(wallDelays[i]) / (secondsToFade * samplesPerSecond)));
  }
  for (size_t side = 0; side < 2; ++side) {
    for (size_t i = 0; i < 3; ++i) diffusers_[side][i].line.resize(diffuserDelays[side][i]);
  }
}

float Reverb::Diffuser::Next(float input) {
  float& slot = line[at];
  if (++at == line.size()) at = 0;
  const float output = slot - 0.6f * input;
  slot = input + 0.6f * output;
  return output;
}

Sample Reverb::Next(Sample sound) {
  bass_.left += bassFilter * (sound.left - bass_.left);
  bass_.right += bassFilter * (sound.right - bass_.right);
  std::array<float, 2> input = {sound.left - bass_.left, sound.right - bass_.right};
  for (size_t side = 0; side < 2; ++side) {
    for (Diffuser& diffuser : diffusers_[side]) input[side] = diffuser.Next(input[side]);
  }

  std::array<float, kWalls> returned{};
  float sum = 0;
  for (size_t i = 0; i < kWalls; ++i) {
    Wall& wall = walls_[i];
    wall.muffled += brightness * (wall.line[wall.at] - wall.muffled);
    returned[i] = wall.reflected * wall.muffled;
    sum += returned[i];
  }
  // Each wall sends its echo to all walls.
  std::array<float, 2> heard{};
  for (size_t i = 0; i < kWalls; ++i) {
    Wall& wall = walls_[i];
    wall.line[wall.at] = input[i % 2] + returned[i] - sum * 2 / kWalls;
    if (++wall.at == wall.line.size()) wall.at = 0;
    heard[i % 2] += i / 2 % 2 == 0 ? returned[i] : -returned[i];
  }
  return {heard[0] / 2, heard[1] / 2};
}

}  // namespace ContentBuilder
