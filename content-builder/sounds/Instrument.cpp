#include "sounds/Instrument.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <utility>

#include "sounds/Recording.h"

namespace ContentBuilder {

namespace {

// A sound counts as silent when it has become 60 decibels softer, which is a factor of 1000.
const double logOfSilence = std::log(1000.0);

// Overtones above this frequency in hertz are left out. The sample rate is too low for them, so they would be
// heard at wrong pitches.
constexpr double highestFrequency = 16000;

// The pitch and the filters are updated only once in this number of samples.
constexpr double samplesPerUpdate = 32;

// Returns the correction that rounds off the jump of a sawtooth wave. Without it, additional tones with wrong
// pitches would be heard.
double JumpCorrection(double phase, double step) {
  if (phase < step) return 2 * phase / step - phase * phase / (step * step) - 1;
  if (phase > 1 - step) {
    const double left = (phase - 1) / step;
    return left * left + 2 * left + 1;
  }
  return 0;
}

class Oscillator {
 public:
  Oscillator(Wave wave, uint32_t seed) : wave_(wave), random_(seed) {}

  double Next(double frequency) {
    const double step = frequency / samplesPerSecond;
    phase_ += step;
    phase_ -= std::floor(phase_);
    switch (wave_) {
      case Wave::Sine:
        return std::sin(2 * std::numbers::pi * phase_);
      case Wave::Triangle:
        return 4 * std::abs(phase_ - 0.5) - 1;
      case Wave::Saw:
        return 2 * phase_ - 1 - JumpCorrection(phase_, step);
      case Wave::Noise:
        break;
    }
    random_ = random_ * 1664525 + 1013904223;
    return static_cast<int32_t>(random_) / 2147483648.0;
  }

 private:
  Wave wave_;
  double phase_ = 0;
  uint32_t random_;
};

// Returns a value between the first and the last one, for a `progress` from 0 to 1. Equal steps of progress
// change a frequency by equal musical intervals.
double Interpolate(const std::vector<double>& ends, double progress) {
  return ends.front() * std::pow(ends.back() / ends.front(), std::clamp(progress, 0.0, 1.0));
}

// A state-variable filter. Its frequency can change while it runs.
class Filter {
 public:
  enum Kind { LowPass, BandPass };

  Filter(Kind kind, const std::vector<double>& ends)
      : kind_(kind), ends_(ends), k_(kind == LowPass ? 1.4 : 0.7) {}

  void SetFrequency(double progress, double unit) {
    if (!ends_.empty())
      g_ =
          std::tan(std::numbers::pi * std::min(unit * Interpolate(ends_, progress) / samplesPerSecond, 0.45));
  }

  double Next(double input) {
    if (ends_.empty()) return input;
    const double high = (input - (g_ + k_) * band_ - low_) / (1 + g_ * (g_ + k_));
    const double band = g_ * high + band_;
    const double low = g_ * band + low_;
    band_ = g_ * high + band;
    low_ = g_ * band + low;
    return kind_ == LowPass ? low : band * k_;
  }

 private:
  Kind kind_;
  const std::vector<double>& ends_;
  double k_, g_ = 0;
  double low_ = 0, band_ = 0;
};

// Returns the vibrato at a time, in semitones above the note. Voices that are slightly out of tune imitate
// several players, so each has a vibrato of its own. Voices at whole multiples of the note's frequency are
// overtones of one player and share the vibrato.
double Vibrato(const Voice& voice, const Note& note, double time) {
  if (voice.vibrato == 0) return 0;
  const double player = 200 * (voice.pitch - std::round(voice.pitch)) + 0.37 * note.frequency;
  const double variation = player - std::floor(player);
  return voice.vibrato * std::min(1.0, time / 0.35) *
         std::sin(2 * std::numbers::pi * ((4.8 + variation) * time + variation));
}

double Loudness(const Voice& voice, const Note& note, double time) {
  double level = std::min(1.0, time / voice.attack) * (1 + Vibrato(voice, note, time));
  if (voice.decay > 0 && voice.overtones == 0) level *= std::exp(-logOfSilence * time / voice.decay);
  if (voice.release > 0 && time > note.length)
    level *= std::exp(-logOfSilence * (time - note.length) / voice.release);
  return level;
}

double Duration(const Voice& voice, const Note& note) {
  const double fadedAt = voice.attack + voice.decay, releasedAt = note.length + voice.release;
  if (voice.decay > 0 && voice.release > 0) return std::min(fadedAt, releasedAt);
  return voice.decay > 0 ? fadedAt : releasedAt;
}

double Frequency(const Voice& voice, const Note& note, double time) {
  const double slide = voice.slide * std::max(0.0, 1 - time / voice.slideTime);
  return note.frequency * voice.pitch * std::exp2((slide + Vibrato(voice, note, time)) / 12);
}

// Returns the sound of a string as the sum of its overtones. Each of them fades away at its own speed.
std::vector<float> StringSound(const Voice& voice, double frequency, size_t count) {
  std::vector<float> tone(count);
  for (int n = 1; n <= voice.overtones; ++n) {
    const double hertz = frequency * n * std::sqrt(1 + voice.stretch * n * n);
    if (hertz > highestFrequency) break;
    const double phaseStep = 2 * std::numbers::pi * hertz / samplesPerSecond;
    const double samples = samplesPerSecond * voice.decay / (1 + voice.fade * (n - 1));
    const double loss = std::exp(-logOfSilence / samples);
    const double pluckedLevel = voice.pluck > 0 ? std::sin(std::numbers::pi * n * voice.pluck) : 1;
    // The overtones begin with different phases. Otherwise their sum would have a very high peak at the
    // beginning.
    const double level = std::pow(n, -voice.tilt) * pluckedLevel,
                 phase = std::numbers::pi * n * n / voice.overtones;
    double previous = level * std::sin(phase), current = level * std::sin(phase + phaseStep);
    for (size_t i = 1; i < std::min(count, static_cast<size_t>(samples)); ++i) {
      tone[i] += static_cast<float>(current);
      previous = std::exchange(current, 2 * loss * std::cos(phaseStep) * current - loss * loss * previous);
    }
  }
  return tone;
}

void AddVoice(const Voice& voice, const Note& note, uint32_t seed, std::vector<float>& sound) {
  if (note.frequency * voice.pitch > highestFrequency) return;
  const auto count = static_cast<size_t>(Duration(voice, note) * samplesPerSecond);
  if (sound.size() < count) sound.resize(count);

  const std::vector<float> string =
      StringSound(voice, note.frequency * voice.pitch, voice.overtones > 0 ? count : 0);
  Oscillator oscillator(voice.wave, seed);
  Filter lowPass(Filter::LowPass, voice.lowPass), bandPass(Filter::BandPass, voice.bandPass);
  const double unit = voice.tracks ? note.frequency : 1;
  double frequency = 0, loudness = 0, change = 0;
  for (size_t i = 0; i < count; ++i) {
    // Values that change slowly are computed only once in a while. Between these times, the loudness changes
    // evenly.
    if (i % static_cast<size_t>(samplesPerUpdate) == 0) {
      const double time = static_cast<double>(i) / samplesPerSecond;
      frequency = Frequency(voice, note, time);
      change =
          (Loudness(voice, note, time + samplesPerUpdate / samplesPerSecond) - loudness) / samplesPerUpdate;
      lowPass.SetFrequency(time / note.length, unit);
      bandPass.SetFrequency(time / note.length, unit);
    }
    loudness += change;
    const double tone = string.empty() ? oscillator.Next(frequency) : string[i];
    sound[i] += static_cast<float>(bandPass.Next(lowPass.Next(tone)) * loudness * voice.level);
  }
}

}  // namespace

void Play(const Instrument& instrument, const std::vector<Note>& notes, Recording& recording) {
  // Music repeats many notes, so the sound of each pitch and length is computed only once. Noises are an
  // exception: a shaker whose beats were all exactly the same would sound like a machine.
  const bool isNoise = std::ranges::all_of(instrument, [](const Voice& v) { return v.wave == Wave::Noise; });
  std::map<std::pair<double, long>, std::vector<float>> sounds;
  uint32_t seed = 0;
  double loudestLevel = 0;
  for (const Note& note : notes) loudestLevel = std::max(loudestLevel, note.level);
  for (const Note& note : notes) {
    std::vector<float>& sound = sounds[{note.frequency, std::lround(note.length * 1000)}];
    if (isNoise) sound.clear();
    if (sound.empty()) {
      ++seed;
      for (const Voice& voice : instrument) AddVoice(voice, note, seed, sound);
    }
    // The total power of the left and right channel is the same for every position.
    const double angle = (note.pan + 1) * std::numbers::pi / 4;
    const Sample gain{static_cast<float>(note.level * std::cos(angle)),
                      static_cast<float>(note.level * std::sin(angle))};
    // Softer notes also sound duller.
    const double strength = note.level / loudestLevel, brightness = std::lerp(0.3, 1.0, strength * strength);
    recording.Add(static_cast<size_t>(note.start * samplesPerSecond), sound, gain,
                  static_cast<float>(brightness));
  }
}

}  // namespace ContentBuilder
