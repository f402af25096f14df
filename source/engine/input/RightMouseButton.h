#pragma once

namespace Engine {

// It touches nothing on a canvas, and only tools ask for it: Shared<RightMouseButton>().isDown.
struct RightMouseButton {
  bool isDown = false;
};

}  // namespace Engine
