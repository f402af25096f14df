#pragma once

#include "engine/input/Input.h"

namespace HiddenObject {

// Keeps the touches on its graphic from whoever listens further up.
class TapCatcher : public Engine::Widget, public Engine::PressListener {};

}  // namespace HiddenObject
