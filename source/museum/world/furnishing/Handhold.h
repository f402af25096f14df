#pragma once

#include "engine/space/OnRoster.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// On a part of furniture that is moved by hand, or on the cat: while it is active, the right hand of whoever
// works there, or strokes her, is on it.
class Handhold : public Engine::OnRoster<Handhold, Engine::SpaceComponent> {};

}  // namespace Vantorel::Museum
