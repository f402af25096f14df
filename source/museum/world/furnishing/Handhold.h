#pragma once

#include "engine/space/ListedComponent.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Marks a point for a character's right hand, on furniture that the character works on or on the cat that the
// character strokes. The hand stays on this point while the component is active.
class Handhold : public Engine::ListedComponent<Handhold, Engine::SpaceComponent> {};

}  // namespace Vantorel::Museum
