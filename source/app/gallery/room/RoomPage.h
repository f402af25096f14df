#pragma once

#include "app/gallery/room/ShowRoom.h"
#include "engine/input/Input.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page contains a 3D room. A tap
// on the floor sends a character there.
class RoomPage : public Engine::Widget, public Engine::PressListener {
 public:
  void OnTap(const Engine::Pointer& pointer) override;

 private:
  void OnCreate() override;
  void OnLateFrame() override;

  Engine::Ref<ShowRoom> room_;
};

}  // namespace App
