#pragma once

#include <string>
#include <vector>

#include "Json.h"

namespace ContentBuilder {

class Recording;

enum class Wave { Sine, Triangle, Saw, Noise };
NLOHMANN_JSON_SERIALIZE_ENUM(
    Wave, {{Wave::Sine, "sine"}, {Wave::Triangle, "triangle"}, {Wave::Saw, "saw"}, {Wave::Noise, "noise"}})

// One of the tones that make up an instrument's sound.
struct Voice {
  Wave wave = Wave::Sine;
  double pitch = 1;  // times the note's frequency
  double level = 1;
  double attack = 0.002;         // seconds until it is at full level
  double decay = 0;              // seconds in which it fades away, or 0 to go on while the note lasts
  double release = 0;            // seconds in which it fades away after the note's end, or 0 to ring on
  double slide = 0;              // semitones from the note at which it starts
  double slideTime = 0.05;       // seconds until it has reached the note
  double vibrato = 0;            // semitones by which it wavers, once it has sounded for a moment
  bool tracks = false;           // its filters are given in times the note's frequency instead of hertz
  std::vector<double> lowPass;   // hertz at the note's start and end, above which it is muffled
  std::vector<double> bandPass;  // hertz at the note's start and end, around which it is heard

  // A string that is struck or plucked rings with so many overtones in place of a plain wave.
  int overtones = 0;
  double tilt = 1;     // how much weaker the higher ones are
  double fade = 0.3;   // how much sooner they die away
  double pluck = 0;    // where along the string it is struck, which leaves some of them out
  double stretch = 0;  // how far they lie above whole multiples, as on a stiff string
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Voice, wave, pitch, level, attack, decay, release, slide,
                                              slideTime, vibrato, tracks, lowPass, bandPass, overtones, tilt,
                                              fade, pluck, stretch)
};

using Instrument = std::vector<Voice>;

struct Note {
  double start = 0, length = 0;  // seconds
  double frequency = 0;          // hertz
  double level = 1;
  double pan = 0;  // from -1, left, to 1, right
};

void Play(const Instrument& instrument, const std::vector<Note>& notes, Recording& recording);

}  // namespace ContentBuilder
