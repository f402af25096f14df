/*
 * Turns a text of chords into bars and answers which pitch a chord tone has at a given beat. The
 * constructor parses the text once; after that, ChordAt and EndOfChord find the place in the bars,
 * which repeat endlessly, and FindPitch and LatestEndOfTone build on them. Pitches are semitones
 * above C0, while the root of a chord is kept without its octave, from 0 to 11.
 */
#include "sounds/Harmony.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>
#include <string_view>

namespace ContentBuilder {

constexpr int semitonesPerOctave = 12;

int SemitonesAboveC0(const std::string& noteName) {
  // The index of a letter is its distance from C, such as 2 for D and 11 for B. So Bb3 gives 11 -
  // 1 + 36 = 46.
  constexpr std::string_view lettersAtTheirSemitones = "C D EF G A B";
  const size_t semitonesAboveC =
      noteName.empty() ? std::string_view::npos : lettersAtTheirSemitones.find(noteName.front());
  if (semitonesAboveC == std::string_view::npos || noteName.size() < 2 || noteName.size() > 3 ||
      !std::isdigit(noteName.back())) {
    throw std::runtime_error(fmt::format("\"{}\" is not a note", noteName));
  }
  const int sharpOrFlat = (noteName[1] == '#') - (noteName[1] == 'b');
  const int octave = noteName.back() - '0';
  return static_cast<int>(semitonesAboveC) + sharpOrFlat + semitonesPerOctave * octave;
}

// Each word is a bar, and commas divide it evenly among its chords: "C,G7 | Am" has two bars, the
// first with two chords. The "|" is skipped, so bars are separated by spaces alone.
Harmony::Harmony(const std::string& chords, double beatsPerBar) : beatsPerBar_(beatsPerBar) {
  std::istringstream words(chords);
  for (std::string word; words >> word;) {
    if (word == "|") continue;
    std::istringstream names(word);
    auto& bar = bars_.emplace_back();
    for (std::string name; std::getline(names, name, ',');) bar.push_back(ReadChord(name));
  }
}

Chord Harmony::ReadChord(const std::string& name) {
  static const std::map<std::string, std::vector<int>> semitonesAboveRootByKind = {
      {"", {0, 4, 7}},       {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}},
      {"m7", {0, 3, 7, 10}}, {"6", {0, 4, 7, 9}}, {"maj7", {0, 4, 7, 11}},
      {"m6", {0, 3, 7, 9}},  {"sus", {0, 5, 7}},  {"m7b5", {0, 3, 6, 10}}};
  // Splits "Bbm7" into the root "Bb" and the kind "m7". Without this test, the "b" would end up in
  // the kind.
  const bool hasSharpOrFlat = name.size() > 1 && (name[1] == '#' || name[1] == 'b');
  const size_t rootLength = hasSharpOrFlat ? 2 : 1;
  const auto kind = semitonesAboveRootByKind.find(name.substr(rootLength));
  if (kind == semitonesAboveRootByKind.end())
    throw std::runtime_error(fmt::format("\"{}\" is not a chord", name));
  // Octave 1 keeps the sum positive before the remainder is taken: Cb gives 0 - 1 + 12 = 11, the
  // same as B.
  const std::string rootInAnyOctave = name.substr(0, rootLength) + "1";
  return {SemitonesAboveC0(rootInAnyOctave) % semitonesPerOctave, kind->second};
}

// Added to each position in beats, because rounded lengths, such as a third of a beat, can add up to slightly
// less than a bar.
constexpr double roundingTolerance = 0.02;

// Needs at least one bar, because the remainder is taken by their number. With 4 beats per bar,
// beat 3.99 already belongs to the next bar, as 4.01 / 4 is above 1.
const Chord& Harmony::ChordAt(double beat) const {
  const double place = (beat + roundingTolerance) / beatsPerBar_;
  const auto& bar = bars_[static_cast<size_t>(place) % bars_.size()];
  return bar[static_cast<size_t>((place - std::floor(place)) * static_cast<double>(bar.size()))];
}

// Uses the same tolerance as ChordAt, so both agree on the current chord, and passing in a
// returned end leads on to the next chord. With two chords in a bar of 4 beats, beat 1 gives 2.
double Harmony::EndOfChord(double beat) const {
  const double place = (beat + roundingTolerance) / beatsPerBar_, bar = std::floor(place);
  const auto chords = static_cast<double>(bars_[static_cast<size_t>(bar) % bars_.size()].size());
  return (bar + (std::floor((place - bar) * chords) + 1) / chords) * beatsPerBar_;
}

namespace {

// Returns a tone of the chord, counted upwards from a pitch. The first one has the number 1.
int PitchOfNthChordTone(int number, const Chord& chord, int lowestPitch) {
  // For a C major chord and the lowest pitch 48, the numbers 1 to 4 give 48, 52, 55 and 60.
  int tonesLeft = number;
  for (int pitch = lowestPitch;; ++pitch) {
    const int stepAboveRoot = (pitch + semitonesPerOctave - chord.root) % semitonesPerOctave;
    const bool belongsToChord = std::ranges::count(chord.steps, stepAboveRoot) > 0;
    if (belongsToChord) --tonesLeft;
    if (tonesLeft == 0) return pitch;
  }
}

}  // namespace

std::optional<int> Harmony::FindPitch(const std::string& chordToneNumberOrLetter, double beat,
                                      int lowestPitch) const {
  // The result is empty for what is not a chord tone, which callers take as an ordinary note. The
  // test for bars must come before ChordAt.
  if (chordToneNumberOrLetter.size() != 1 || bars_.empty()) return std::nullopt;
  const char symbol = chordToneNumberOrLetter.front();
  const Chord& chord = ChordAt(beat);
  const int third = chord.steps[1], fifth = chord.steps[2], octave = semitonesPerOctave;
  // Finds the nearest root at or above the lowest pitch: for the root 7 and the lowest pitch 57,
  // it is 10 semitones up, at 67.
  const int semitonesUpToRoot = (chord.root + octave - lowestPitch % octave) % octave;
  const int root = lowestPitch + semitonesUpToRoot;
  constexpr char rootSymbol = 'R', fifthSymbol = 'Q', octaveSymbol = 'O', tenthSymbol = 'T';
  if (symbol == rootSymbol) return root;
  if (symbol == fifthSymbol) return root + fifth;
  if (symbol == octaveSymbol) return root + octave;
  if (symbol == tenthSymbol) return root + octave + third;
  const bool isNumberOfChordTone = symbol >= '1' && symbol <= '9';
  if (!isNumberOfChordTone) return std::nullopt;
  const int numberFromLowestPitchUpwards = symbol - '0';
  return PitchOfNthChordTone(numberFromLowestPitchUpwards, chord, lowestPitch);
}

double Harmony::LatestEndOfTone(const std::string& chordToneNumberOrLetter, double beat, double endOfNote,
                                int lowestPitch) const {
  const auto pitch = FindPitch(chordToneNumberOrLetter, beat, lowestPitch);
  const bool isOrdinaryNote = !pitch;
  if (isOrdinaryNote) return endOfNote;
  // A chord change within the tolerance of the note's end doesn't shorten the note.
  const double latestChange = endOfNote - roundingTolerance;
  double chordChange = EndOfChord(beat);
  // Steps from change to change while the symbol still means the same pitch. A root held over the
  // bars "C C F" of 4 beats passes the change at 4 and ends at 8.
  while (chordChange < latestChange && FindPitch(chordToneNumberOrLetter, chordChange, lowestPitch) == pitch)
    chordChange = EndOfChord(chordChange);
  return chordChange < latestChange ? chordChange : endOfNote;
}

}  // namespace ContentBuilder
