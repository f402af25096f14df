#pragma once

#include "engine/scene/Component.h"

namespace Zelbrook::Utils::inline Extensions {

// Destroy the component's node, or only the component, after this number of seconds of game time. The
// returned handle can be used to cancel this. It is also cancelled if the node is deactivated. If the
// component is null, nothing happens.
Engine::RoutineHandle DestroyObjectInSeconds(Engine::Component* component, double seconds);
Engine::RoutineHandle DestroyBehaviourInSeconds(Engine::Component* component, double seconds);

}  // namespace Zelbrook::Utils::inline Extensions
