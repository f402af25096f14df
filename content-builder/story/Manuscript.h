#pragma once

#include <array>
#include <map>
#include <optional>

#include "story/Mistake.h"

// The story as it is written, cut into words but not yet understood.
namespace ContentBuilder::Story {

inline constexpr std::array<std::string_view, 3> kLanguages{"de", "es", "fr"};

// What a player reads.
struct Text {
  std::string english;
  std::array<std::string, kLanguages.size()> translations;
};

// word word name=value name="a value": A text
struct Line {
  std::string place;
  std::vector<std::string> words;  // never empty
  std::map<std::string, std::string> values;
  std::optional<Text> text;

  // What these four don't find is a Mistake. What they take is gone from the line, so that the rest is
  // noticed.
  const std::string& Word(size_t index) const;
  const std::string& Value(const std::string& name) const;
  std::string Take(const std::string& name);
  Text TakeText();
  std::optional<std::string> TakeIfGiven(const std::string& name);
  std::string ValueOr(const std::string& name, const std::string& fallback = "") const;
  // Throws a Mistake when there are more words than that, or a value or a text that nobody took.
  void ExpectNoMore(size_t wordCount) const;
};

// A line at the margin, and the indented ones below it.
struct Passage {
  Line head;
  std::vector<Line> body;
};

std::vector<Passage> ReadPassages(const std::string& fileName, std::string_view source,
                                  Proofreader& proofreader);

// These throw a Mistake for what is no such number.
int WholeNumber(std::string_view text);
float Number(std::string_view text);

// "a,b" as "a" and "b".
std::vector<std::string> Split(std::string_view text, char separator);

}  // namespace ContentBuilder::Story
