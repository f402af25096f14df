#include "sounds/Recording.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace ContentBuilder {

namespace {

// A delay that feeds back into itself, a little duller each time round.
class Echo {
 public:
  explicit Echo(size_t length) : line_(length) {}

  float Next(float input) {
    float& slot = line_[at_];
    if (++at_ == line_.size()) at_ = 0;
    const float output = slot;
    dulled_ = 0.7f * output + 0.3f * dulled_;
    slot = input + 0.8f * dulled_;
    return output;
  }

 private:
  std::vector<float> line_;
  size_t at_ = 0;
  float dulled_ = 0;
};

// Smears echoes into each other without colouring the sound.
class Diffuser {
 public:
  explicit Diffuser(size_t length) : line_(length) {}

  float Next(float input) {
    float& slot = line_[at_];
    if (++at_ == line_.size()) at_ = 0;
    const float output = slot - 0.5f * input;
    slot = input + 0.5f * output;
    return output;
  }

 private:
  std::vector<float> line_;
  size_t at_ = 0;
};

// The echoes in one ear. The lengths have no common divisor, so that no pitch stands out.
class Room {
 public:
  explicit Room(size_t spread)
      : echoes_{Echo(1557 + spread), Echo(1617 + spread), Echo(1491 + spread),
                Echo(1277 + spread), Echo(1871 + spread), Echo(2053 + spread)},
        diffusers_{Diffuser(556 + spread), Diffuser(341 + spread), Diffuser(225 + spread)} {}

  float Next(float input) {
    float output = 0;
    for (Echo& echo : echoes_) output += echo.Next(input) / 5;
    for (Diffuser& diffuser : diffusers_) output = diffuser.Next(output);
    return output;
  }

 private:
  std::array<Echo, 6> echoes_;
  std::array<Diffuser, 3> diffusers_;
};

}  // namespace

Recording Recording::Loop(double seconds) {
  Recording recording;
  recording.loops_ = true;
  recording.samples_.resize(static_cast<size_t>(std::lround(seconds * samplesPerSecond)));
  return recording;
}

void Recording::Add(size_t at, const std::vector<float>& sound, Sample gain) {
  if (!loops_) samples_.resize(std::max(samples_.size(), at + sound.size()));
  if (sound.empty()) return;
  at %= samples_.size();
  for (const float value : sound) {
    samples_[at].left += value * gain.left;
    samples_[at].right += value * gain.right;
    if (++at == samples_.size()) at = 0;
  }
}

void Recording::AddEcho(float amount) {
  if (amount <= 0) return;
  if (!loops_) samples_.resize(samples_.size() + 3 * samplesPerSecond / 2);
  Room left(0), right(23);
  // The first round of a loop only fills the room with the echoes of its end.
  for (int round = loops_ ? 0 : 1; round < 2; ++round) {
    for (Sample& sample : samples_) {
      const Sample echo{left.Next(sample.left), right.Next(sample.right)};
      if (round == 1) sample = {sample.left + amount * echo.left, sample.right + amount * echo.right};
    }
  }
}

float Recording::Loudest() const {
  float loudest = 0;
  for (const Sample& sample : samples_)
    loudest = std::max({loudest, std::abs(sample.left), std::abs(sample.right)});
  return loudest;
}

void Recording::Scale(float factor) {
  for (Sample& sample : samples_) sample = {sample.left * factor, sample.right * factor};
}

void Recording::SetVolume(float volume) {
  if (const float loudest = Loudest(); loudest > 0) Scale(volume / loudest);
}

void Recording::LimitLoudness(double decibels) {
  constexpr size_t window = samplesPerSecond / 3;
  const auto power = [](const Sample& s) { return (s.left * s.left + s.right * s.right) / 2.0; };
  double sum = 0, most = 0;
  for (size_t i = 0; i < samples_.size(); ++i) {
    sum += power(samples_[i]) - (i >= window ? power(samples_[i - window]) : 0);
    most = std::max(most, sum);
  }
  const double strength = std::sqrt(most / window), allowed = std::pow(10, -decibels / 20);
  if (strength > allowed) Scale(static_cast<float>(allowed / strength));
}

void Recording::TrimEnd() {
  if (loops_) return;
  const float quiet = Loudest() / 1000;
  const auto heard = [quiet](const Sample& s) {
    return std::max(std::abs(s.left), std::abs(s.right)) > quiet;
  };
  samples_.erase(std::find_if(samples_.rbegin(), samples_.rend(), heard).base(), samples_.end());
}

}  // namespace ContentBuilder
