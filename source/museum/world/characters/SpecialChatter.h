#pragma once

#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// Something that a character does between two tasks of the story, written in C++ instead of as a script. It
// is stopped at the latest when the next task begins.
class SpecialChatter {
 public:
  SpecialChatter(std::function<void()> onStart, std::function<void()> onEnd);

  void Start(Engine::Routine activity = {});
  void End() const;

 private:
  std::function<void()> onStart_, onEnd_;
  Zelbrook::Utils::CoroutinePlus activity_;
};

}  // namespace Vantorel::Museum
