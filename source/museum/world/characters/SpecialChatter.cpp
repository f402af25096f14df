#include "museum/world/characters/SpecialChatter.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

void SpecialChatter::Start(Engine::Routine routine) {
  if (onStart_) onStart_();
  routine_ = Zelbrook::Utils::CoroutineDirector::StartCoroutine(std::move(routine));
}

void SpecialChatter::End() const {
  if (onEnd_) onEnd_();
  routine_.Stop();
}

}  // namespace Vantorel::Museum
