#pragma once

#include "engine/input/Input.h"

namespace HiddenObject {

// Catches the taps on its graphic, so that components on its parent nodes don't receive them. Drags still
// reach the parent nodes.
class TapCatcher : public Engine::Widget, public Engine::PressListener {};

}  // namespace HiddenObject
