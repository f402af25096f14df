#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "Json.h"
#include "sounds/Instrument.h"

namespace ContentBuilder {

// The notes of one instrument in a piece of music.
struct Part {
  std::string instrument;
  // For example "C5/1 E5 G5/0.5 . | F4+A4+C5/2". Each note consists of its name and octave. "/" sets the
  // length in beats, which also applies to the following notes. "+" joins the notes of a chord, "." is a
  // rest, and "|" is the end of a bar. Instead of a note, one of the symbols in Harmony.h can stand for a
  // tone of the current chord, such as "3" for the third one.
  std::string notes;
  double level = 1;
  double pan = 0;    // from -1 (left) to 1 (right)
  double start = 0;  // beat at which the part begins
  int times = 1;     // how often the notes are repeated, including the first time
  // In `notes`, symbols such as "1" or "R" stand for tones of the current chord (see Harmony::FindPitch).
  // These tones are never below the note `lowest`.
  std::string lowest = "C4";
  // If not 0, this number of notes is chosen at random from the part and played at random times within its
  // length.
  int scatter = 0;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Part, instrument, notes, level, pan, start, times, lowest,
                                              scatter)
};

// A sound effect or a piece of music in the form in which composers write it.
struct Score {
  // Names of the built sound files; if missing, the name of the score's file is used.
  std::vector<std::string> as;
  double tempo = 60;  // beats per minute
  // Length of a bar in beats. If it is set, each "|" among the notes must be at the end of a bar.
  double bar = 0;
  std::string chords;  // the chords of all bars; Harmony.h describes the format
  // Phrases that are used several times. "{A}" in notes or chords is replaced with the phrase named "A".
  std::map<std::string, std::string> phrases;
  // Each pair contains a beat and the loudness of the music at this beat. Between two of these beats, the
  // loudness changes evenly.
  std::vector<std::array<double, 2>> dynamics;
  double slowsFrom = 0;  // beat from which the music slows down towards its end, or 0
  double loop = 0;       // length in beats after which the sound is repeated, or 0 if it isn't
  double feel = 0;       // from 0 (exact like a machine) to 1 (uneven as if played by hand)
  double echo = 0;
  // Upper limit for the loudest moment, in decibels below full scale. With 0, only `volume` limits it.
  double loudness = 0;
  double volume = 0.45;  // the largest value of a sample, from 0 to 1
  // For music, instead of `loudness` and `volume`: average loudness in decibels below full scale.
  double mastered = 0;
  std::vector<Part> parts;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Score, as, tempo, bar, chords, phrases, dynamics, slowsFrom,
                                              loop, feel, echo, loudness, volume, mastered, parts)
};

// Returns the notes of a part with their final times and strengths. The result is always the same, although
// it contains random changes.
std::vector<Note> ReadNotes(const Part& part, const Score& score);

}  // namespace ContentBuilder
