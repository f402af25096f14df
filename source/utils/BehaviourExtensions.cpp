/*
 * Both functions start the same coroutine on the component. They differ in what it destroys after
 * the wait: the node or the component.
 */
#include "utils/BehaviourExtensions.h"

#include "engine/scene/Node.h"

namespace Zelbrook::Utils::inline Extensions {

using namespace Engine;

namespace {

template <class T>
Routine DestroyLater(Ref<T> target, double seconds) {
  co_await Seconds{seconds};
  // The Ref is null if the target was already destroyed during the wait.
  if (target) target->Destroy();
}

}  // namespace

RoutineHandle DestroyObjectInSeconds(Component* component, double seconds) {
  return component ? component->StartRoutine(DestroyLater(Ref(component->Self()), seconds)) : RoutineHandle();
}

RoutineHandle DestroyBehaviourInSeconds(Component* component, double seconds) {
  return component ? component->StartRoutine(DestroyLater(Ref(component), seconds)) : RoutineHandle();
}

}  // namespace Zelbrook::Utils::inline Extensions
