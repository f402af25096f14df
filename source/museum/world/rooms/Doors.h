#pragma once

#include "engine/motion/ClipPlayer.h"
#include "museum/world/rooms/RoomDefinition.h"

namespace Vantorel::Museum {

// Swings its node when an event of the scene says so, from wherever it stands then. A door to a locked room
// stays shut, for it is boarded up.
class DoorAnimation : public Engine::SpaceComponent {
 public:
  Engine::Vec3 OpenRotation{0}, ClosedRotation{0};  // in the world, as three angles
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

// The light that falls through a doorway from a lit room into a dark one, for as long as they differ so.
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
