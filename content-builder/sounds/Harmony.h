#pragma once

#include <optional>
#include <string>
#include <vector>

namespace ContentBuilder {

// Returns the pitch of a note such as "A4", "F#3" or "Bb2", in semitones above C0.
int SemitonesAboveC0(const std::string& noteName);

struct Chord {
  int root = 0;            // in semitones above C
  std::vector<int> steps;  // semitones above the root: 0, the third, the fifth, and sometimes a fourth tone
};

// The chords of a piece of music, from which accompaniments take their notes. "C Am7 F,G7" means three bars,
// and the last one contains two chords. After the last bar, the chords begin again.
// An accompaniment is written with symbols, such as "3" or "R", instead of notes. Each symbol stands for a
// tone of the current chord, so the same symbols give other pitches when the chord changes.
class Harmony {
 public:
  Harmony() = default;
  Harmony(const std::string& chords, double beatsPerBar);

  // Returns the pitch for a symbol at a beat. Returns nullopt if there are no chords, or if the text is not
  // one of these symbols:
  // - "1" is the lowest tone of the current chord that is not below `lowestPitch`. "2" to "9" are the next
  //   higher tones of the chord.
  // - "R" is the lowest root of the chord that is not below `lowestPitch`.
  // - "Q", "O" and "T" are the fifth, the octave and the tenth above this root.
  std::optional<int> FindPitch(const std::string& chordToneNumberOrLetter, double beat,
                               int lowestPitch) const;

  // Returns the beat at which the pitch of a note changes, or `endOfNote` if the pitch stays the same. The
  // note begins at `beat`. If it is written as a symbol, such as "3", it stands for a tone of the current
  // chord. So its pitch can change when the next chord begins.
  double LatestEndOfTone(const std::string& chordToneNumberOrLetter, double beat, double endOfNote,
                         int lowestPitch) const;

 private:
  static Chord ReadChord(const std::string& name);
  const Chord& ChordAt(double beat) const;
  double EndOfChord(double beat) const;

  std::vector<std::vector<Chord>> bars_;
  double beatsPerBar_ = 4;
};

}  // namespace ContentBuilder
