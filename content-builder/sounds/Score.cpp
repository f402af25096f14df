#include "sounds/Score.h"

#include <fmt/format.h>

#include <cmath>
#include <sstream>
#include <stdexcept>
#include <string_view>

namespace ContentBuilder {

namespace {

// "A4" is 440 hertz; "#" and "b" stand between name and octave.
double Frequency(const std::string& name) {
  constexpr std::string_view letters = "C D EF G A B";
  const size_t step = letters.find(name.front());
  const char sign = name.size() == 3 ? name[1] : ' ';
  const int octave = name.back() - '0';
  if (step == std::string_view::npos || name.size() < 2 || name.size() > 3 || octave < 0 || octave > 9) {
    throw std::runtime_error(fmt::format("\"{}\" is not a note", name));
  }
  const int semitones = static_cast<int>(step) + (sign == '#') - (sign == 'b') + 12 * octave;
  return 440 * std::exp2((semitones - 57) / 12.0);
}

}  // namespace

std::vector<Note> ReadNotes(const std::string& text, double beatsPerMinute) {
  std::vector<Note> notes;
  double time = 0, length = 60 / beatsPerMinute;
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    if (word == "|") continue;
    if (const size_t slash = word.find('/'); slash != std::string::npos) {
      length = std::stod(word.substr(slash + 1)) * 60 / beatsPerMinute;
      word.resize(slash);
    }
    std::istringstream chord(word);
    for (std::string name; std::getline(chord, name, '+');) {
      if (name != ".") notes.push_back({time, length, Frequency(name)});
    }
    time += length;
  }
  return notes;
}

}  // namespace ContentBuilder
