#include "sounds/Room.h"

#include <cmath>

namespace ContentBuilder {

namespace {

// Lengths of the delay lines in samples. No two of them have a common divisor, so that the echoes don't
// emphasise any pitch.
constexpr std::array<size_t, 8> walls = {1187, 1361, 1559, 1787, 2011, 2297, 2609, 2953};
constexpr std::array<std::array<size_t, 3>, 2> diffusers = {{{149, 337, 563}, {163, 353, 587}}};
constexpr double secondsToFade = 1.7;
constexpr float brightness = 0.72f;  // how much of the high frequencies a wall reflects
// Coefficient of the filter that removes frequencies below about 200 hertz, which would make the echoes
// unclear.
constexpr float rumbleFollows = 0.028f;

}  // namespace

Room::Room() {
  for (size_t i = 0; i < kWalls; ++i) {
    walls_[i].line.resize(walls[i]);
    walls_[i].kept = static_cast<float>(
        std::pow(0.001, static_cast<double>(walls[i]) / (secondsToFade * samplesPerSecond)));
  }
  for (size_t side = 0; side < 2; ++side) {
    for (size_t i = 0; i < 3; ++i) diffusers_[side][i].line.resize(diffusers[side][i]);
  }
}

float Room::Diffuser::Next(float input) {
  float& slot = line[at];
  if (++at == line.size()) at = 0;
  const float output = slot - 0.6f * input;
  slot = input + 0.6f * output;
  return output;
}

Sample Room::Next(Sample sound) {
  rumble_.left += rumbleFollows * (sound.left - rumble_.left);
  rumble_.right += rumbleFollows * (sound.right - rumble_.right);
  std::array<float, 2> input = {sound.left - rumble_.left, sound.right - rumble_.right};
  for (size_t side = 0; side < 2; ++side) {
    for (Diffuser& diffuser : diffusers_[side]) input[side] = diffuser.Next(input[side]);
  }

  std::array<float, kWalls> returned{};
  float sum = 0;
  for (size_t i = 0; i < kWalls; ++i) {
    Wall& wall = walls_[i];
    wall.dulled += brightness * (wall.line[wall.at] - wall.dulled);
    returned[i] = wall.kept * wall.dulled;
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
