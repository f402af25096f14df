#pragma once

#include <optional>
#include <string>
#include <vector>

namespace ContentBuilder {

// Semitones above C0 of a note such as "A4"; "#" and "b" stand between name and octave.
int PitchOf(const std::string& name);

// The chords of a piece, which accompaniments follow: "C Am7 F,G7" is three bars, the last one shared by two.
// Beyond their end they start again.
class Harmony {
 public:
  Harmony() = default;
  Harmony(const std::string& chords, double beatsPerBar);

  // The pitch that a sign stands for at a beat; none when it is no such sign. "1" to "9" count the chord's
  // tones upwards from the lowest pitch allowed, so that a figure stays in its register while the chords
  // change. "R" is the first root from there on, and "Q", "O" and "T" are the fifth, octave and tenth above
  // it.
  std::optional<int> Find(const std::string& sign, double beat, int lowest) const;

  // A tone that is held while the chords change goes along with them: the beat at which it does, or its end.
  double Hold(const std::string& sign, double beat, double end, int lowest) const;

 private:
  struct Chord {
    int root = 0;
    std::vector<int> steps;  // semitones above the root: itself, third, fifth, and what more there is
  };
  static Chord ReadChord(const std::string& name);
  const Chord& At(double beat) const;
  double EndOfChord(double beat) const;

  std::vector<std::vector<Chord>> bars_;
  double beatsPerBar_ = 4;
};

}  // namespace ContentBuilder
