#pragma once

#include <string>
#include <vector>

#include "Json.h"

namespace ContentBuilder {

class Recording;

enum class Wave { Sine, Triangle, Saw, Noise };
NLOHMANN_JSON_SERIALIZE_ENUM(
    Wave, {{Wave::Sine, "sine"}, {Wave::Triangle, "triangle"}, {Wave::Saw, "saw"}, {Wave::Noise, "noise"}})

// One of the sounds that together make up the sound of an instrument.
struct Voice {
  Wave wave = Wave::Sine;
  double pitch = 1;  // factor for the frequency of the note
  double level = 1;
  double attack = 0.002;  // seconds until the full level is reached
  double decay = 0;       // seconds until the sound has faded away, or 0 if it continues as long as the note
  // Seconds until the sound has faded away after the end of the note. If this is 0 and `decay` is not, the
  // end of the note changes nothing: the sound continues until it has faded away by itself, like that of a
  // bell.
  double release = 0;
  double slide = 0;         // semitones that are added to the pitch at the start of the note, and fade to 0
  double slideTime = 0.05;  // duration of this slide in seconds
  double vibrato = 0;       // strength of the vibrato in semitones; it increases after the start of the note
  // True if the frequencies of the filters are multiples of the note's frequency instead of hertz.
  bool tracks = false;
  // Cutoff frequencies of a low-pass filter, for the start and the end of the note.
  std::vector<double> lowPass;
  // Centre frequencies of a band-pass filter, for the start and the end of the note.
  std::vector<double> bandPass;

  // Number of overtones of a struck or plucked string. If it is not 0, the voice sounds like a string, and
  // `wave` is not used.
  int overtones = 0;
  double tilt = 1;    // how much softer the higher overtones are
  double fade = 0.3;  // how much faster the higher overtones fade away
  // The point at which the string is plucked, as a fraction of its length. Overtones that don't move at this
  // point are missing. The value 0 switches this effect off, so that all overtones are heard.
  double pluck = 0;
  // The stiffness of the string. It raises the overtones above multiples of the note's frequency.
  double stretch = 0;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Voice, wave, pitch, level, attack, decay, release, slide,
                                              slideTime, vibrato, tracks, lowPass, bandPass, overtones, tilt,
                                              fade, pluck, stretch)
};

using Instrument = std::vector<Voice>;

struct Note {
  double start = 0, length = 0;  // seconds
  double frequency = 0;          // in hertz
  double level = 1;
  double pan = 0;  // from -1 (left) to 1 (right)
};

void Play(const Instrument& instrument, const std::vector<Note>& notes, Recording& outputRecording);

}  // namespace ContentBuilder
