#pragma once

namespace Engine {

// A part of the engine that a world has once and steps with every frame, such as input, sound or the
// canvases. In each phase the systems take their turns in the order in which they were added.
class System {
 public:
  virtual ~System() = default;

  // Before any component runs: the moment to bring in what has happened outside.
  virtual void BeforeComponents() {}
  // When all components have had their say: the moment to prepare what is drawn.
  virtual void AfterComponents() {}
  // The world is about to end, and its scene still stands.
  virtual void Stop() {}
};

}  // namespace Engine
