#pragma once

namespace Engine {

// The state of the right mouse button, used like this: Shared<RightMouseButton>().isDown. Only developer
// tools need it; canvases ignore this button.
struct RightMouseButton {
  bool isDown = false;
};

}  // namespace Engine
