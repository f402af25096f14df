#pragma once

#include "engine/space/SpaceNode.h"
#include "engine/space/TrackedComponent.h"

namespace Vantorel::Museum {

// On a part of furniture that is moved by hand, or on the cat: while it is active, the right hand of whoever
// works there, or strokes her, is on it.
class Handhold : public Engine::TrackedComponent<Handhold, Engine::SpaceComponent> {};

}  // namespace Vantorel::Museum
