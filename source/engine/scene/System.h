#pragma once

namespace Engine {

// A part of the engine that exists once per world and is updated in every frame, such as Input, Audio or
// Canvases. The systems are updated in the order in which they were added.
class System {
 public:
  virtual ~System() = default;

  // Called in each frame before the components, to handle events from outside, such as touches.
  virtual void BeforeComponentUpdates() {}
  // Called in each frame after the components, to prepare what is drawn.
  virtual void AfterComponentUpdates() {}
  // Called when the world is about to be destroyed, while the scene still exists.
  virtual void Stop() {}
};

}  // namespace Engine
