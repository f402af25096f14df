#pragma once

#include "engine/input/Input.h"
#include "engine/space/MeshRenderer.h"

namespace App {

// The window on some exhibits in space. The one that a tap's ray meets throws off sparkles.
class SpacePage : public Engine::Widget, public Engine::PressListener {
  void OnTap(const Engine::Pointer& pointer) override;
};

// Puts a picture of an atlas on the mesh beside it, which must have a material of its own.
class Poster : public Engine::SpaceComponent {
 public:
  Engine::SpriteRef sprite;
  FIELDS(sprite)

 private:
  void OnCreate() override;
};

}  // namespace App
