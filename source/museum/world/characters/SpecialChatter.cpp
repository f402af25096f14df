/*
 * Brackets a routine with two optional callbacks: Start runs the first before the routine begins,
 * and End runs the second before it stops the routine.
 */
#include "museum/world/characters/SpecialChatter.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

SpecialChatter::SpecialChatter(std::function<void()> onStart, std::function<void()> onEnd)
    : onStart_(std::move(onStart)), onEnd_(std::move(onEnd)) {}

void SpecialChatter::Start(Engine::Routine activity) {
  if (onStart_) onStart_();
  activity_ = Zelbrook::Utils::CoroutineDirector::StartCoroutine(std::move(activity));
}

void SpecialChatter::End() const {
  if (onEnd_) onEnd_();
  activity_.Stop();
}

}  // namespace Vantorel::Museum
