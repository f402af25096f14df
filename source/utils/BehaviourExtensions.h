#pragma once

#include "engine/scene/Component.h"

namespace Zelbrook::Utils::inline Extensions {

// Destroy the component's scene object, or only the component, after a while of game time. Without a
// component nothing happens; the returned routine can be stopped.
Engine::RoutineHandle DestroyObjectInSeconds(Engine::Component* component, double seconds);
Engine::RoutineHandle DestroyBehaviourInSeconds(Engine::Component* component, double seconds);

}  // namespace Zelbrook::Utils::inline Extensions
