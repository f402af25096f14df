#pragma once

#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// An activity between tasks that is written in C++ instead of as a script. It ends when the story needs the
// character.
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
