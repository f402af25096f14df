#pragma once

#include <optional>
#include <string>
#include <vector>

namespace ContentBuilder {

// Returns the pitch of a note such as "A4", "F#3" or "Bb2", in semitones above C0.
int PitchOf(const std::string& name);

// The chords of a piece of music, from which accompaniments take their notes. "C Am7 F,G7" means three bars,
// and the last one contains two chords. After the last bar, the chords begin again.
class Harmony {
 public:
  Harmony() = default;
  Harmony(const std::string& chords, double beatsPerBar);

  // Returns the pitch that a sign stands for at a beat, or nullopt if it is not one of these signs:
  // "1" to "9" count the tones of the chord upwards, beginning at the pitch `lowest`. So an accompaniment
  // stays at a similar height when the chords change.
  // "R" is the first root of the chord from `lowest` on. "Q", "O" and "T" are the fifth, the octave and the
  // tenth above this root.
  std::optional<int> Find(const std::string& sign, double beat, int lowest) const;

  // Returns the beat until which a tone can be held that begins at `beat`. This is the first chord change
  // that gives its sign another pitch, but at most `end`.
  double EndOfTone(const std::string& sign, double beat, double end, int lowest) const;

 private:
  struct Chord {
    int root = 0;
    std::vector<int> steps;  // semitones above the root: 0, the third, the fifth, and sometimes a fourth tone
  };
  static Chord ReadChord(const std::string& name);
  const Chord& At(double beat) const;
  double EndOfChord(double beat) const;

  std::vector<std::vector<Chord>> bars_;
  double beatsPerBar_ = 4;
};

}  // namespace ContentBuilder
