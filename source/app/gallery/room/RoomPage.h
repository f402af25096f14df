#pragma once

#include "app/gallery/room/ShowRoom.h"
#include "engine/input/Input.h"

namespace App {

// The window through which one sees the room, and taps it.
class RoomPage : public Engine::Widget, public Engine::PressListener {
 public:
  void OnTap(const Engine::Pointer& pointer) override;

 private:
  void OnCreate() override;
  void OnLateFrame() override;

  Engine::Ref<ShowRoom> room_;
};

}  // namespace App
