/*
 * Counts who is inside a collider, and raises events only when the count leaves zero or returns to
 * it.
 */
#include "museum/world/characters/decorations/CharacterAnimationTrigger.h"

#include "engine/space/Colliders.h"

namespace Vantorel::Museum {

using namespace Engine;

void CharacterAnimationTrigger::OnCreate() {
  auto* zone = Self().Get<Collider>();
  if (!zone) return ReportWarning("The trigger \"{}\" has no collider", Self().Path());
  zone->onEnter.Subscribe(*this, [this](Collider*) {
    if (IsEnabled() && charactersInside_++ == 0) TriggerEnter.Raise();
  });
  zone->onExit.Subscribe(*this, [this](Collider*) {
    // Whoever entered while this was disabled wasn't counted, so their exit must not make the
    // count negative.
    if (charactersInside_ > 0 && --charactersInside_ == 0) TriggerExit.Raise();
  });
}

void CharacterAnimationTrigger::OnDisable() {
  charactersInside_ = 0;
  TriggerExit.Raise();
}

}  // namespace Vantorel::Museum
