#include "sounds/Recording.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <numeric>

#include "sounds/Reverb.h"

namespace ContentBuilder {

namespace {

// One of the two filters with which broadcasters measure loudness as people hear it (K-weighting).
class LoudnessFilter {
 public:
  // Amplifies frequencies above about 1500 hertz, which people hear as louder.
  static LoudnessFilter TrebleBoost() {
    LoudnessFilter filter(1681.97, 0.70718);
    const double k = filter.warpedFrequency_, slope = k / 0.70718, high = std::pow(10, 4.0 / 20),
                 band = std::sqrt(high);
    filter.inputFactors_ = {high + band * slope + k * k, 2 * (k * k - high), high - band * slope + k * k};
    for (double& factor : filter.inputFactors_) factor /= filter.normalisation_;
    return filter;
  }
  // Removes very low frequencies, which people hardly hear.
  static LoudnessFilter BassCut() { return {38.135, 0.50033}; }

  double Next(double input) {
    const double output = inputFactors_[0] * input + firstDelayed_;
    firstDelayed_ = inputFactors_[1] * input - feedbackFactors_[0] * output + secondDelayed_;
    secondDelayed_ = inputFactors_[2] * input - feedbackFactors_[1] * output;
    return output;
  }

 private:
  LoudnessFilter(double cutoffHertz, double resonance) {
    const double k = std::tan(std::numbers::pi * cutoffHertz / samplesPerSecond);
    warpedFrequency_ = k;
    normalisation_ = 1 + k / resonance + k * k;
    feedbackFactors_ = {2 * (k * k - 1) / normalisation_, (1 - k / resonance + k * k) / normalisation_};
  }

  double warpedFrequency_, normalisation_;
  std::array<double, 2> feedbackFactors_;
  std::array<double, 3> inputFactors_ = {1, -2, 1};
  double firstDelayed_ = 0, secondDelayed_ = 0;
};

// Returns the power of each sample as people hear it. The left and right channel are added.
std::vector<double> WeightedPower(const std::vector<StereoValue>& samples) {
  std::vector<double> power(samples.size());
  for (float StereoValue::* side : {&StereoValue::left, &StereoValue::right}) {
    LoudnessFilter trebleBoost = LoudnessFilter::TrebleBoost(), bassCut = LoudnessFilter::BassCut();
    for (size_t i = 0; i < samples.size(); ++i) {
      const double value = bassCut.Next(trebleBoost.Next(samples[i].*side));
      power[i] += value * value;
    }
  }
  return power;
}

double AveragePower(const std::vector<StereoValue>& samples) {
  if (samples.empty()) return 0;
  const std::vector<double> power = WeightedPower(samples);
  return std::accumulate(power.begin(), power.end(), 0.0) / static_cast<double>(power.size());
}

// Returns the factor by which samples have to be multiplied so that their loudness becomes `decibels` below
// full scale. `power` is their current average power, weighted as people hear it.
float FactorForLoudness(double decibels, double power) {
  constexpr double offset = 0.691;  // from the loudness standard ITU-R BS.1770
  return static_cast<float>(std::sqrt(std::pow(10, (offset - decibels) / 10) / power));
}

// If a sound is repeated, its start follows its end. So the volumes are smoothed in two rounds, and the
// second one continues with the result of the first.
constexpr size_t roundsUntilEndFitsStart = 2;

void TurnDownSmoothlyBeforePeaks(std::vector<float>& volumes) {
  constexpr float changePerSample = 1 / (0.004f * samplesPerSecond);
  const size_t count = volumes.size();
  for (size_t i = roundsUntilEndFitsStart * count - 1; i-- > 0;) {
    const float next = volumes[(i + 1) % count];
    volumes[i % count] = std::min(volumes[i % count], next + changePerSample);
  }
}

void TurnUpSlowlyAfterPeaks(std::vector<float>& volumes) {
  constexpr float changePerSample = 1 / (0.35f * samplesPerSecond);
  const size_t count = volumes.size();
  for (size_t i = 1; i < roundsUntilEndFitsStart * count; ++i) {
    const float previous = volumes[(i - 1) % count];
    volumes[i % count] = std::min(volumes[i % count], previous + changePerSample);
  }
}

}  // namespace

Recording Recording::CreateSilentLoop(double seconds) {
  Recording recording;
  recording.loops_ = true;
  recording.samples_.resize(static_cast<size_t>(std::lround(seconds * samplesPerSecond)));
  return recording;
}

void Recording::Add(size_t firstSample, const std::vector<float>& sound, StereoValue volumes,
                    float trebleFraction) {
  if (!loops_) samples_.resize(std::max(samples_.size(), firstSample + sound.size()));
  if (sound.empty()) return;
  size_t position = firstSample % samples_.size();
  float smoothedValue = 0;
  for (const float value : sound) {
    smoothedValue += trebleFraction * (value - smoothedValue);
    samples_[position].left += smoothedValue * volumes.left;
    samples_[position].right += smoothedValue * volumes.right;
    if (++position == samples_.size()) position = 0;
  }
}

void Recording::AddEcho(float amount) {
  if (amount <= 0) return;
  constexpr int samplesUntilEchoIsSilent = 3 * samplesPerSecond / 2;
  if (!loops_) samples_.resize(samples_.size() + samplesUntilEchoIsSilent);
  Reverb hall;
  // The echoes of a loop's end are heard at its start.
  const bool beginsWithEchoesOfEnd = loops_;
  if (beginsWithEchoesOfEnd) {
    for (const StereoValue& sample : samples_) hall.NextEcho(sample);
  }
  for (StereoValue& sample : samples_) {
    const StereoValue echo = hall.NextEcho(sample);
    sample = {sample.left + amount * echo.left, sample.right + amount * echo.right};
  }
}

float Recording::Peak() const {
  float peak = 0;
  for (const StereoValue& sample : samples_)
    peak = std::max({peak, std::abs(sample.left), std::abs(sample.right)});
  return peak;
}

void Recording::MultiplySamples(float factor) {
  for (StereoValue& sample : samples_) sample = {sample.left * factor, sample.right * factor};
}

void Recording::ScaleToPeakVolume(float peakVolume) {
  if (const float oldPeak = Peak(); oldPeak > 0) MultiplySamples(peakVolume / oldPeak);
}

void Recording::LimitLoudness(double decibels) {
  constexpr size_t windowLength = 2 * samplesPerSecond / 5;
  const std::vector<double> power = WeightedPower(samples_);
  double sum = 0, largestSum = 0;
  for (size_t i = 0; i < power.size(); ++i) {
    const double powerThatLeavesWindow = i >= windowLength ? power[i - windowLength] : 0;
    sum += power[i] - powerThatLeavesWindow;
    largestSum = std::max(largestSum, sum);
  }
  if (largestSum > 0) MultiplySamples(std::min(1.f, FactorForLoudness(decibels, largestSum / windowLength)));
}

// Amplifies the frequencies above about 10,000 hertz by ten decibels or more, and changes little below about
// 4000 hertz.
void Recording::AmplifyTreble() {
  constexpr float smoothing = 0.6f, amplification = 10;
  // Number of samples at the end of a loop that still affect the filter at its start.
  constexpr int samplesToSettle = 200;
  const auto count = static_cast<int>(samples_.size());
  const int samplesBeforeStart = loops_ ? std::min(samplesToSettle, count) : 0;
  const std::vector<StereoValue> original = samples_;
  for (float StereoValue::* side : {&StereoValue::left, &StereoValue::right}) {
    float bass = 0, middle = 0;
    for (int i = -samplesBeforeStart; i < count; ++i) {
      const int indexInLoop = (i + count) % count;
      const float sample = original[indexInLoop].*side;
      bass += smoothing * (sample - bass);
      middle += smoothing * (sample - bass - middle);
      const float treble = sample - bass - middle;
      const bool isBeforeStart = i < 0;
      if (!isBeforeStart) samples_[i].*side += amplification * treble;
    }
  }
}

void Recording::ApplyMastering(double averageDecibelsBelowFullScale) {
  AmplifyTreble();
  // Each call of LimitPeaks makes the music a little softer again.
  for (int attempt = 0; attempt < 4; ++attempt) {
    const double averagePower = AveragePower(samples_);
    const bool isSilent = averagePower <= 0;
    if (isSilent) return;
    MultiplySamples(FactorForLoudness(averageDecibelsBelowFullScale, averagePower));
    LimitPeaks();
  }
}

// Limits the peaks: turns the volume down just before a peak, and slowly up again after it.
void Recording::LimitPeaks() {
  // The limit is below 1, because the encoder can make peaks up to a decibel louder, and values above 1 would
  // crackle.
  constexpr float highestPeak = 0.82f;
  const size_t count = samples_.size();
  std::vector<float> volumes(count);
  for (size_t i = 0; i < count; ++i) {
    const float peak = std::max(std::abs(samples_[i].left), std::abs(samples_[i].right));
    volumes[i] = std::min(1.f, highestPeak / peak);
  }
  TurnDownSmoothlyBeforePeaks(volumes);
  TurnUpSlowlyAfterPeaks(volumes);
  for (size_t i = 0; i < count; ++i)
    samples_[i] = {samples_[i].left * volumes[i], samples_[i].right * volumes[i]};
}

void Recording::TrimEnd() {
  if (loops_) return;
  const float threshold = Peak() / 1000;
  const auto isAudible = [threshold](const StereoValue& s) {
    return std::max(std::abs(s.left), std::abs(s.right)) > threshold;
  };
  samples_.erase(std::find_if(samples_.rbegin(), samples_.rend(), isAudible).base(), samples_.end());
}

}  // namespace ContentBuilder
