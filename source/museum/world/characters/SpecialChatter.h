#pragma once

#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// Something that a character does by code instead of by a script, until the story needs her.
class SpecialChatter {
 public:
  SpecialChatter(std::function<void()> onStart, std::function<void()> onEnd)
      : onStart_(std::move(onStart)), onEnd_(std::move(onEnd)) {}

  void Start(Engine::Routine routine = {});
  void End() const;

 private:
  std::function<void()> onStart_, onEnd_;
  Zelbrook::Utils::CoroutinePlus routine_;
};

}  // namespace Vantorel::Museum
