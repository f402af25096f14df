#pragma once

#include <string>
#include <vector>

#include "sounds/Instrument.h"

namespace ContentBuilder {

// Reads notes such as "C5/1 E5 G5/0.5 . | F4+A4+C5/2": a name with its octave, and the length in beats where
// it changes. "+" joins a chord, "." is a rest, and "|" only helps the eye.
std::vector<Note> ReadNotes(const std::string& text, double beatsPerMinute);

}  // namespace ContentBuilder
