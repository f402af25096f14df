#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "Json.h"
#include "sounds/Instrument.h"

namespace ContentBuilder {

// What one instrument plays.
struct Part {
  std::string instrument;
  // Such as "C5/1 E5 G5/0.5 . | F4+A4+C5/2": a name with its octave, and the length in beats where it
  // changes.
  // "+" joins a chord and "." is a rest. The signs of Harmony.h stand for tones of the score's chords.
  std::string notes;
  double level = 1;
  double pan = 0;             // from -1, left, to 1, right
  double start = 0;           // beats of rest before it
  int times = 1;              // that it is played, one after the other
  std::string lowest = "C4";  // where the tones of chords are counted from
  int scatter = 0;  // so many of the notes, picked by chance, fall anywhere in the time that they take
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Part, instrument, notes, level, pan, start, times, lowest,
                                              scatter)
};

// A sound or a piece of music as it is written down.
struct Score {
  std::vector<std::string> as;  // its names in the built content; without any, it is named after its file
  double tempo = 60;            // beats a minute
  double bar = 0;               // beats; when set, every "|" among the notes must stand at the end of a bar
  std::string chords;           // see Harmony.h
  // Passages that come again: "{A}" among the notes or chords stands for the one of that name.
  std::map<std::string, std::string> phrases;
  std::vector<std::array<double, 2>> dynamics;  // beats, and how strongly all play there; evenly in between
  double slowsFrom = 0;                         // the beat from which it slows down towards its end
  double loop = 0;  // beats after which it starts again, or 0 for a sound that ends
  double feel = 0;  // up to 1: how unevenly it is played, as by hand
  double echo = 0;
  double loudness = 0;   // decibels below full that its loudest moment has; 0 leaves it to the volume
  double volume = 0.45;  // that no sample exceeds
  double mastered = 0;   // music has this instead of both: decibels below full, on the whole
  std::vector<Part> parts;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Score, as, tempo, bar, chords, phrases, dynamics, slowsFrom,
                                              loop, feel, echo, loudness, volume, mastered, parts)
};

// The notes of a part as they are to be played; always the same ones.
std::vector<Note> ReadNotes(const Part& part, const Score& score);

}  // namespace ContentBuilder
