#include "sounds/Instrument.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

#include "sounds/Recording.h"

namespace ContentBuilder {

namespace {

const double logOf1000 = std::log(1000.0);

// Returns the volume of a sound that fades out, as a fraction of its volume at the beginning. A sound counts
// as silent when it has become 60 decibels softer, which is a factor of 1000.
double FadeOutVolume(double elapsed, double timeUntilSilence) {
  return std::exp(-logOf1000 * elapsed / timeUntilSilence);
}

// Tones and overtones above this frequency in hertz are left out. Those above half of the sample rate would
// be heard at wrong pitches.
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

double SmoothSawtoothWave(double phase, double step) {
  return 2 * phase - 1 - JumpCorrection(phase, step);
}

class Oscillator {
 public:
  Oscillator(Wave wave, uint32_t seed) : wave_(wave), random_(seed) {}

  double Next(double frequency) {
    const double cyclesPerSample = frequency / samplesPerSecond;
    phase_ += cyclesPerSample;
    phase_ -= std::floor(phase_);
    switch (wave_) {
      case Wave::Sine:
        return std::sin(2 * std::numbers::pi * phase_);
      case Wave::Triangle:
        return 4 * std::abs(phase_ - 0.5) - 1;
      case Wave::Saw:
        return SmoothSawtoothWave(phase_, cyclesPerSample);
      case Wave::Noise:
        break;
    }
    return NextRandomNumber();
  }

 private:
  // Returns a number from -1 to 1.
  double NextRandomNumber() {
    random_ = random_ * 1664525 + 1013904223;
    return static_cast<int32_t>(random_) / 2147483648.0;
  }

  Wave wave_;
  double phase_ = 0;
  uint32_t random_;
};

// Interpolates between the first and the last frequency, for a `progress` from 0 to 1. People hear equal
// ratios of frequencies as equal steps, so the frequency changes exponentially.
double Interpolate(const std::vector<double>& ends, double progress) {
  return ends.front() * std::pow(ends.back() / ends.front(), std::clamp(progress, 0.0, 1.0));
}

// A state-variable filter. Its frequency can change while it runs.
class Filter {
 public:
  enum Kind { LowPass, BandPass };

  // `ends` contains the frequencies for the start and the end of the note, as multiples of `unitInHertz`.
  Filter(Kind kind, const std::vector<double>& ends, double unitInHertz)
      : kind_(kind), ends_(ends), unitInHertz_(unitInHertz), k_(kind == LowPass ? 1.4 : 0.7) {}

  // Sets the frequency of the filter for a position in the note, from 0 (start) to 1 (end).
  void UpdateFrequency(double noteProgress) {
    if (ends_.empty()) return;
    constexpr double highestCyclesPerSample = 0.45;
    const double hertz = unitInHertz_ * Interpolate(ends_, noteProgress);
    g_ = std::tan(std::numbers::pi * std::min(hertz / samplesPerSecond, highestCyclesPerSample));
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
  double unitInHertz_;
  double k_, g_ = 0;
  double low_ = 0, band_ = 0;
};

Filter MakeFilter(Filter::Kind kind, const Voice& voice, const Note& note) {
  const std::vector<double>& frequencies = kind == Filter::LowPass ? voice.lowPass : voice.bandPass;
  const bool areMultiplesOfNoteFrequency = voice.tracks;
  return {kind, frequencies, /*unitInHertz=*/areMultiplesOfNoteFrequency ? note.frequency : 1};
}

// Returns the vibrato at a time, in semitones above the note. The sound of an instrument is mixed from
// several voices. Voices at whole multiples of the note's frequency are the overtones of one player, so their
// vibrato has the same speed. Voices that are slightly out of tune imitate other players, so each has a speed
// of its own.
double Vibrato(const Voice& voice, const Note& note, double time) {
  if (voice.vibrato == 0) return 0;
  const double player = 200 * (voice.pitch - std::round(voice.pitch)) + 0.37 * note.frequency;
  const double variation = player - std::floor(player);
  return voice.vibrato * std::min(1.0, time / 0.35) *
         std::sin(2 * std::numbers::pi * ((4.8 + variation) * time + variation));
}

double Loudness(const Voice& voice, const Note& note, double time) {
  double level = std::min(1.0, time / voice.attack) * (1 + Vibrato(voice, note, time));
  if (voice.decay > 0 && voice.overtones == 0) level *= FadeOutVolume(time, voice.decay);
  if (voice.release > 0 && time > note.length) level *= FadeOutVolume(time - note.length, voice.release);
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

// Adds a sine wave that fades away. Each sample is `factorPerSample` times as loud as the one before it.
void AddFadingSineWave(double level, double startPhase, double phaseStep, double factorPerSample,
                       size_t sampleCount, std::vector<float>& sound) {
  // Each sample follows from the two before it, which is faster than a call of std::sin.
  double previous = level * std::sin(startPhase), current = level * std::sin(startPhase + phaseStep);
  for (size_t i = 1; i < sampleCount; ++i) {
    sound[i] += static_cast<float>(current);
    const double next =
        2 * factorPerSample * std::cos(phaseStep) * current - factorPerSample * factorPerSample * previous;
    previous = current;
    current = next;
  }
}

// Returns a different phase for each overtone. Otherwise their sum would have a very high peak at the
// beginning.
double StartPhaseOfOvertone(int overtone, int overtoneCount) {
  return std::numbers::pi * overtone * overtone / overtoneCount;
}

// Returns the frequency of an overtone in hertz. It is `overtone` times the lowest frequency, or a little
// higher if the string is stiff.
double FrequencyOfOvertone(const Voice& voice, double lowestFrequency, int overtone) {
  const double stiffnessFactor = std::sqrt(1 + voice.stretch * overtone * overtone);
  return lowestFrequency * overtone * stiffnessFactor;
}

double LevelOfOvertone(const Voice& voice, int overtone) {
  const double placeOfPluck = voice.pluck;
  const double pluckedLevel = placeOfPluck > 0 ? std::sin(std::numbers::pi * overtone * placeOfPluck) : 1;
  return std::pow(overtone, -voice.tilt) * pluckedLevel;
}

// Returns the number of samples after which an overtone has faded away. Higher overtones fade faster.
double SamplesUntilSilence(const Voice& voice, int overtone) {
  const double speedRelativeToLowestOvertone = 1 + voice.fade * (overtone - 1);
  return samplesPerSecond * voice.decay / speedRelativeToLowestOvertone;
}

// Returns the sound of a string as the sum of its overtones. Each of them fades away at its own speed.
std::vector<float> SoundOfVibratingString(const Voice& voice, double lowestFrequency, size_t sampleCount) {
  std::vector<float> sound(sampleCount);
  for (int overtone = 1; overtone <= voice.overtones; ++overtone) {
    const double hertz = FrequencyOfOvertone(voice, lowestFrequency, overtone);
    if (hertz > highestFrequency) break;
    const double phaseStep = 2 * std::numbers::pi * hertz / samplesPerSecond;
    const double samplesUntilSilence = SamplesUntilSilence(voice, overtone);
    const double volumeFactorPerSample = FadeOutVolume(/*elapsed=*/1, samplesUntilSilence);
    AddFadingSineWave(LevelOfOvertone(voice, overtone), StartPhaseOfOvertone(overtone, voice.overtones),
                      phaseStep, volumeFactorPerSample,
                      std::min(sampleCount, static_cast<size_t>(samplesUntilSilence)), sound);
  }
  return sound;
}

void AddVoice(const Voice& voice, const Note& note, uint32_t noiseSeed, std::vector<float>& instrumentSound) {
  if (note.frequency * voice.pitch > highestFrequency) return;
  const auto sampleCount = static_cast<size_t>(Duration(voice, note) * samplesPerSecond);
  if (instrumentSound.size() < sampleCount) instrumentSound.resize(sampleCount);

  const bool isString = voice.overtones > 0;
  std::vector<float> stringSound;
  if (isString) stringSound = SoundOfVibratingString(voice, note.frequency * voice.pitch, sampleCount);
  Oscillator oscillator(voice.wave, noiseSeed);
  Filter lowPass = MakeFilter(Filter::LowPass, voice, note),
         bandPass = MakeFilter(Filter::BandPass, voice, note);
  double frequency = 0, loudness = 0, loudnessChangePerSample = 0;
  for (size_t i = 0; i < sampleCount; ++i) {
    // Values that change slowly are computed only once in a while. Between these times, the loudness changes
    // evenly.
    const bool isUpdateDue = i % static_cast<size_t>(samplesPerUpdate) == 0;
    if (isUpdateDue) {
      const double time = static_cast<double>(i) / samplesPerSecond;
      const double nextUpdate = time + samplesPerUpdate / samplesPerSecond;
      frequency = Frequency(voice, note, time);
      loudnessChangePerSample = (Loudness(voice, note, nextUpdate) - loudness) / samplesPerUpdate;
      const double noteProgress = time / note.length;
      lowPass.UpdateFrequency(noteProgress);
      bandPass.UpdateFrequency(noteProgress);
    }
    loudness += loudnessChangePerSample;
    const double sample = isString ? stringSound[i] : oscillator.Next(frequency);
    const double filteredSample = bandPass.Next(lowPass.Next(sample));
    instrumentSound[i] += static_cast<float>(filteredSample * loudness * voice.level);
  }
}

// Returns the volumes of both channels. Their total power is the same for every position between left and
// right.
StereoValue ChannelVolumes(const Note& note) {
  const double angle = (note.pan + 1) * std::numbers::pi / 4;
  return {static_cast<float>(note.level * std::cos(angle)), static_cast<float>(note.level * std::sin(angle))};
}

}  // namespace

void Play(const Instrument& instrument, const std::vector<Note>& notes, Recording& outputRecording) {
  // A shaker whose beats were all exactly the same would sound like a machine.
  const bool mustEachNoteSoundDifferent =
      std::ranges::all_of(instrument, [](const Voice& voice) { return voice.wave == Wave::Noise; });
  // Music repeats many notes, so the sound of each pitch and length is usually computed only once.
  std::map<std::pair<double, long>, std::vector<float>> soundsByPitchAndLength;
  uint32_t noiseSeed = 0;
  double loudestLevel = 0;
  for (const Note& note : notes) loudestLevel = std::max(loudestLevel, note.level);
  for (const Note& note : notes) {
    const long milliseconds = std::lround(note.length * 1000);
    std::vector<float>& sound = soundsByPitchAndLength[{note.frequency, milliseconds}];
    const bool isSoundMissing = sound.empty();
    if (isSoundMissing || mustEachNoteSoundDifferent) {
      sound.clear();
      ++noiseSeed;
      for (const Voice& voice : instrument) AddVoice(voice, note, noiseSeed, sound);
    }
    // Softer notes also sound duller.
    const double relativeLoudness = note.level / loudestLevel;
    const double trebleFraction = std::lerp(0.3, 1.0, relativeLoudness * relativeLoudness);
    const auto firstSample = static_cast<size_t>(note.start * samplesPerSecond);
    outputRecording.Add(firstSample, sound, ChannelVolumes(note), static_cast<float>(trebleFraction));
  }
}

}  // namespace ContentBuilder
