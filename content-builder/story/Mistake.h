#pragma once

#include <fmt/format.h>

#include <stdexcept>
#include <string>
#include <vector>

namespace ContentBuilder::Story {

// What is wrong with a line, in words for its writer. Who reads the line adds where it stands.
struct Mistake : std::runtime_error {
  template <class... Values>
  explicit Mistake(fmt::format_string<Values...> words, Values&&... values)
      : std::runtime_error(fmt::format(words, std::forward<Values>(values)...)) {}
};

// Gathers the mistakes of a whole story, so that a writer learns of them all at once.
class Proofreader {
 public:
  // The place is "day-1.story:12".
  void Note(const std::string& place, const Mistake& mistake) {
    notes.push_back(fmt::format("{}: {}", place, mistake.what()));
  }

  template <class Work>
  void At(const std::string& place, const Work& work) {
    try {
      work();
    } catch (const Mistake& mistake) {
      Note(place, mistake);
    }
  }

  std::vector<std::string> notes;
};

}  // namespace ContentBuilder::Story
