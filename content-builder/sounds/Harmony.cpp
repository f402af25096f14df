#include "sounds/Harmony.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>
#include <string_view>

namespace ContentBuilder {

int PitchOf(const std::string& name) {
  constexpr std::string_view letters = "C D EF G A B";
  const size_t step = name.empty() ? std::string_view::npos : letters.find(name.front());
  if (step == std::string_view::npos || name.size() < 2 || name.size() > 3 || !std::isdigit(name.back())) {
    throw std::runtime_error(fmt::format("\"{}\" is not a note", name));
  }
  return static_cast<int>(step) + (name[1] == '#') - (name[1] == 'b') + 12 * (name.back() - '0');
}

Harmony::Harmony(const std::string& chords, double beatsPerBar) : beatsPerBar_(beatsPerBar) {
  std::istringstream words(chords);
  for (std::string word; words >> word;) {
    if (word == "|") continue;
    std::istringstream names(word);
    auto& bar = bars_.emplace_back();
    for (std::string name; std::getline(names, name, ',');) bar.push_back(ReadChord(name));
  }
}

Harmony::Chord Harmony::ReadChord(const std::string& name) {
  static const std::map<std::string, std::vector<int>> kinds = {
      {"", {0, 4, 7}},       {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}},
      {"m7", {0, 3, 7, 10}}, {"6", {0, 4, 7, 9}}, {"maj7", {0, 4, 7, 11}},
      {"m6", {0, 3, 7, 9}},  {"sus", {0, 5, 7}},  {"m7b5", {0, 3, 6, 10}}};
  const size_t rootSize = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
  const auto kind = kinds.find(name.substr(rootSize));
  if (kind == kinds.end()) throw std::runtime_error(fmt::format("\"{}\" is not a chord", name));
  return {PitchOf(name.substr(0, rootSize) + "1") % 12, kind->second};
}

// Added to each position in beats, because rounded lengths, such as a third of a beat, can add up to slightly
// less than a bar.
constexpr double roundingTolerance = 0.02;

const Harmony::Chord& Harmony::At(double beat) const {
  const double place = (beat + roundingTolerance) / beatsPerBar_;
  const auto& bar = bars_[static_cast<size_t>(place) % bars_.size()];
  return bar[static_cast<size_t>((place - std::floor(place)) * static_cast<double>(bar.size()))];
}

double Harmony::EndOfChord(double beat) const {
  const double place = (beat + roundingTolerance) / beatsPerBar_, bar = std::floor(place);
  const auto chords = static_cast<double>(bars_[static_cast<size_t>(bar) % bars_.size()].size());
  return (bar + (std::floor((place - bar) * chords) + 1) / chords) * beatsPerBar_;
}

std::optional<int> Harmony::Find(const std::string& sign, double beat, int lowest) const {
  if (sign.size() != 1 || bars_.empty()) return std::nullopt;
  const Chord& chord = At(beat);
  const int root = lowest + (chord.root + 12 - lowest % 12) % 12;
  if (sign == "R") return root;
  if (sign == "Q") return root + chord.steps[2];
  if (sign == "O") return root + 12;
  if (sign == "T") return root + 12 + chord.steps[1];
  if (sign < "1" || sign > "9") return std::nullopt;
  int tonesLeft = sign[0] - '0';
  for (int pitch = lowest;; ++pitch) {
    if (std::ranges::count(chord.steps, (pitch + 12 - chord.root) % 12) > 0 && --tonesLeft == 0) return pitch;
  }
}

double Harmony::EndOfTone(const std::string& sign, double beat, double end, int lowest) const {
  const auto tone = Find(sign, beat, lowest);
  if (!tone) return end;
  double endOfTone = EndOfChord(beat);
  while (endOfTone < end - roundingTolerance && Find(sign, endOfTone, lowest) == tone)
    endOfTone = EndOfChord(endOfTone);
  return endOfTone < end - roundingTolerance ? endOfTone : end;
}

}  // namespace ContentBuilder
