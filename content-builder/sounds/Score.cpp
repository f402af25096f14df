#include "sounds/Score.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>

#include "sounds/Harmony.h"

namespace ContentBuilder {

namespace {

// Random numbers that are the same on every platform. The distributions of the C++ standard library are not.
class RandomNumbers {
 public:
  explicit RandomNumbers(size_t seed) : generator_(static_cast<uint32_t>(seed)) {}
  double Fraction() { return static_cast<double>(generator_()) / 4294967296.0; }

 private:
  std::mt19937 generator_;
};

double Frequency(int pitch) {
  return 440 * std::exp2((pitch - SemitonesAboveC0("A4")) / 12.0);
}

// Replaces each name in braces, such as "{A}", with the notes or chords of this phrase.
std::string ReplacePhraseNames(std::string music, const std::map<std::string, std::string>& phrasesByName) {
  for (size_t start = music.find('{'); start != std::string::npos;) {
    const size_t end = music.find('}', start);
    const auto phrase = phrasesByName.find(music.substr(start + 1, end - start - 1));
    if (end == std::string::npos || phrase == phrasesByName.end())
      throw std::runtime_error(
          fmt::format("\"{}\" is not the name of a phrase", music.substr(start, end - start)));
    const std::string& notesOrChords = phrase->second;
    music.replace(start, end + 1 - start, notesOrChords);
    start = music.find('{', start + notesOrChords.size());
  }
  return music;
}

double SecondsAt(double beat, const Score& score) {
  constexpr double growth = 0.035;
  const double beatsSlowed = score.slowsFrom > 0 ? std::max(0.0, beat - score.slowsFrom) : 0;
  return (beat + growth * beatsSlowed * beatsSlowed) * 60 / score.tempo;
}

// Returns how much of a musical phrase has been played at a beat, from 0 to 1. A phrase consists of four
// bars.
double PhraseProgress(double beat, const Score& score) {
  const double phrases = score.bar > 0 ? beat / (4 * score.bar) : 0;
  return phrases - std::floor(phrases);
}

// Returns by how many seconds a note is late, or early if the result is negative. Like a human player, the
// music is slower where a phrase begins and ends, and faster in between.
double DelayAt(double beat, const Score& score) {
  const double seconds = 4 * score.bar * 60 / score.tempo;
  return score.feel * 0.005 * seconds * std::sin(2 * std::numbers::pi * PhraseProgress(beat, score));
}

double DynamicsAt(double beat, const Score& score) {
  const auto& marks = score.dynamics;
  if (marks.empty()) return 1;
  const auto next = std::ranges::find_if(marks, [beat](const auto& mark) { return mark[0] > beat; });
  if (next == marks.end()) return marks.back()[1];
  const auto [nextBeat, nextLoudness] = *next;
  if (next == marks.begin()) return nextLoudness;
  const auto [previousBeat, previousLoudness] = *std::prev(next);
  return std::lerp(previousLoudness, nextLoudness, (beat - previousBeat) / (nextBeat - previousBeat));
}

// Returns how loud a note at a beat is. Music gets louder towards the middle of a phrase and softer after it.
// The first beat of a bar is the loudest, and notes between two beats are the softest.
double LoudnessAt(double beat, const Score& score) {
  const auto fallsOn = [beat](double unit) { return std::abs(std::remainder(beat, unit)) < 0.02; };
  const double softer = !fallsOn(1) ? 0.2 : score.bar > 0 && !fallsOn(score.bar) ? 0.08 : 0;
  const double swell = std::sin(std::numbers::pi * PhraseProgress(beat, score));
  return DynamicsAt(beat, score) * (1 - score.feel * softer) * (1 + score.feel * 0.15 * swell);
}

void CheckBarLine(double beat, const Part& part, const Score& score) {
  if (score.bar > 0 && std::abs(std::remainder(beat, score.bar)) > 0.02)
    throw std::runtime_error(fmt::format("the {} has a bar that ends at beat {}", part.instrument, beat));
}

// Adds a note that is played from `beat` to `end`. Instead of a note's name, `name` can be a symbol for a
// tone of the current chord (see Harmony.h). If a chord change in this time gives the symbol another pitch,
// one note is added for each pitch.
void AddNote(const std::string& name, double beat, double end, const Part& part, const Score& score,
             const Harmony& harmony, std::vector<Note>& notes) {
  const int lowestPitch = SemitonesAboveC0(part.lowest);
  while (beat < end) {
    const auto pitchOfChordTone = harmony.FindPitch(name, beat, lowestPitch);
    const int pitch = pitchOfChordTone ? *pitchOfChordTone : SemitonesAboveC0(name);
    const double endOfPitch = harmony.LatestEndOfTone(name, beat, end, lowestPitch);
    const double startSeconds = SecondsAt(beat, score), endSeconds = SecondsAt(endOfPitch, score);
    notes.push_back({.start = startSeconds + DelayAt(beat, score),
                     .length = endSeconds - startSeconds,
                     .frequency = Frequency(pitch),
                     .level = part.level * LoudnessAt(beat, score),
                     .pan = part.pan});
    beat = endOfPitch;
  }
}

// The notes of a part can be played several times. Adds them for one repetition, which begins at `beat`, and
// returns the beat at which it ends.
double AddOneRepetition(const Part& part, const Score& score, double beat, std::vector<Note>& notes) {
  const double beatsPerBar = score.bar > 0 ? score.bar : 4;
  const Harmony harmony(ReplacePhraseNames(score.chords, score.phrases), beatsPerBar);
  double lengthInBeats = 1;
  std::istringstream words(ReplacePhraseNames(part.notes, score.phrases));
  for (std::string word; words >> word;) {
    const bool isBarLine = word == "|";
    if (isBarLine) {
      CheckBarLine(beat, part, score);
      continue;
    }
    const size_t slash = word.find('/');
    const bool changesNoteLength = slash != std::string::npos;
    if (changesNoteLength) {
      lengthInBeats = std::stod(word.substr(slash + 1));
      word.resize(slash);
    }
    std::istringstream chord(word);
    for (std::string name; std::getline(chord, name, '+');) {
      const bool isRest = name == ".";
      if (!isRest) AddNote(name, beat, beat + lengthInBeats, part, score, harmony, notes);
    }
    beat += lengthInBeats;
  }
  return beat;
}

// Returns notes that are chosen at random from the given ones, and are played at random times.
std::vector<Note> PickNotesAtRandomTimes(const std::vector<Note>& notes, int count, double startSeconds,
                                         double endSeconds, RandomNumbers& random) {
  std::vector<Note> pickedNotes;
  for (int i = 0; i < count && !notes.empty(); ++i) {
    const auto randomIndex = static_cast<size_t>(random.Fraction() * static_cast<double>(notes.size()));
    Note note = notes[randomIndex];
    note.start = std::lerp(startSeconds, endSeconds, (i + random.Fraction()) / count);
    note.level *= std::lerp(0.3, 1.0, random.Fraction());
    note.pan = std::lerp(-0.7, 0.7, random.Fraction());
    pickedNotes.push_back(note);
  }
  return pickedNotes;
}

// Makes a note slightly late and softer by a random amount, like one that is played by hand.
void AddHumanInaccuracy(Note& note, const Score& score, RandomNumbers& random) {
  note.level *= 1 - score.feel * 0.25 * random.Fraction();
  note.start += score.feel * 0.016 * random.Fraction();
}

}  // namespace

std::vector<Note> ReadNotes(const Part& part, const Score& score) {
  std::vector<Note> notes;
  double endBeat = part.start;
  for (int repetition = 0; repetition < part.times; ++repetition)
    endBeat = AddOneRepetition(part, score, /*beat=*/endBeat, notes);

  const int randomNoteCount = part.scatter;
  RandomNumbers random(/*seed=*/part.notes.size() + randomNoteCount);
  if (randomNoteCount > 0)
    return PickNotesAtRandomTimes(notes, randomNoteCount, SecondsAt(part.start, score),
                                  SecondsAt(endBeat, score), random);
  for (Note& note : notes) AddHumanInaccuracy(note, score, random);
  return notes;
}

}  // namespace ContentBuilder
