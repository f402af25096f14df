#pragma once

#include "engine/space/SpaceNode.h"
#include "engine/space/TrackedComponent.h"

namespace Vantorel::Museum {

// Marks a point for a character's right hand, on furniture that the character works on or on the cat that the
// character strokes. The hand stays on this point while the component is active.
class Handhold : public Engine::TrackedComponent<Handhold, Engine::SpaceComponent> {};

}  // namespace Vantorel::Museum
