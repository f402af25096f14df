#pragma once

#include "museum/world/characters/animation/CharacterAnimationManager.h"

namespace Vantorel::Museum {

// Draws a figure nearer to the camera than she is, which nobody sees. Else her shadow, which lies a little
// above the floor to be seen on rugs, would fall on her own feet, and the box on which a seat is painted
// would hide her.
class NearerToCamera : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  float onSeats = 0.7f;
  FIELDS(body, onSeats)

  // Until she is drawn again: neither clips nor her feet must find her elsewhere.
  void GoBack();

 private:
  void OnCreate() override { animation_ = Self().Get<CharacterAnimationManager>(); }
  void OnFrame() override { GoBack(); }
  void OnLateFrame() override;
  void OnDisable() override { GoBack(); }

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Vec3 shift_{0};
  float nearer_ = 0;
};

}  // namespace Vantorel::Museum
