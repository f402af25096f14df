#pragma once

#include <fmt/format.h>

#include <stdexcept>
#include <string>
#include <vector>

namespace ContentBuilder::Story {

// An error in a line of the story, with a message for the story's writer. The message doesn't contain the
// file and line, because MistakeList adds them.
struct Mistake : std::runtime_error {
  template <class... Values>
  explicit Mistake(fmt::format_string<Values...> words, Values&&... values)
      : std::runtime_error(fmt::format(words, std::forward<Values>(values)...)) {}
};

// Collects the errors in the story, so that one build can report many of them.
class MistakeList {
 public:
  // Adds an error. `location` is usually the file and line, such as "day-1.story:12".
  void Add(const std::string& location, const Mistake& mistake) {
    messages.push_back(fmt::format("{}: {}", location, mistake.what()));
  }

  // Runs a function. If it throws a Mistake, adds this to the list.
  template <class Function>
  void RunAndCollectMistakes(const std::string& location, const Function& functionThatMayThrow) {
    try {
      functionThatMayThrow();
    } catch (const Mistake& mistake) {
      Add(location, mistake);
    }
  }

  std::vector<std::string> messages;
};

}  // namespace ContentBuilder::Story
