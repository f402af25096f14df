#pragma once

#include "engine/input/Input.h"

namespace HiddenObject {

// Catches the touches on its graphic, so that components on its parent nodes don't receive them.
class TapCatcher : public Engine::Widget, public Engine::PressListener {};

}  // namespace HiddenObject
