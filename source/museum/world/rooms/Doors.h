#pragma once

#include "engine/motion/ClipPlayer.h"
#include "museum/world/rooms/RoomDefinition.h"

namespace Vantorel::Museum {

// Opens and closes a door by rotating its node. Events in the scene call its functions. A door to a locked
// room stays closed, because it is boarded up.
class DoorAnimation : public Engine::SpaceComponent {
 public:
  Engine::Vec3 OpenRotation{0}, ClosedRotation{0};  // Euler angles in world space, in degrees
  float Duration = 0.5f;
  Engine::Ref<RoomDefinition> LeadsTo;
  FIELDS(OpenRotation, ClosedRotation, Duration, LeadsTo)

  void Open();
  void Close() { SwingTo(ClosedRotation); }
  METHODS(Open, Close)

 private:
  void SwingTo(Engine::Vec3 angles);

  Engine::Motion currentAnimation_;
};

// The light that falls through a doorway from a lit room into a dark one. It disappears if the dark room is
// lit or the lit room gets dark.
class DoorLightAnimation : public Engine::Component {
 public:
  Engine::Ref<RoomDefinition> DarkRoom, LightRoom;
  Engine::Ref<Engine::ClipPlayer> Animator;
  std::string OpenAnim, CloseAnim;
  FIELDS(DarkRoom, LightRoom, Animator, OpenAnim, CloseAnim)

  void Open();
  void Close();
  METHODS(Open, Close)

 private:
  void OnEnable() override;
  void OnDisable() override { subscriptions_.clear(); }
  void DarknessChanged();

  std::vector<Engine::Subscription> subscriptions_;
  bool isOpen_ = false, shouldClose_ = false;
};

}  // namespace Vantorel::Museum
