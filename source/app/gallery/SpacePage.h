#pragma once

#include "engine/input/Input.h"
#include "engine/space/MeshRenderer.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page contains 3D objects, which
// sparkle when they are tapped.
class SpacePage : public Engine::Widget, public Engine::PressListener {
  void OnTap(const Engine::Pointer& pointer) override;
};

// Shows a sprite on the mesh of the same node. The mesh must have a material of its own, because this
// component changes it.
class Poster : public Engine::SpaceComponent {
 public:
  Engine::SpriteRef sprite;
  FIELDS(sprite)

 private:
  void OnCreate() override;
};

}  // namespace App
