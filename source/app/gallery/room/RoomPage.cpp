/*
 * Connects a rectangle on the page with the 3D room in the scene, and passes taps on to it.
 * Without a room, the page does nothing.
 */
#include "app/gallery/room/RoomPage.h"

#include "app/gallery/Sheet.h"

namespace App {

using namespace Engine;

void RoomPage::OnCreate() {
  room_ = World::Current().Scene().GetInChildren<ShowRoom>();
}

void RoomPage::OnLateFrame() {
  // Repeated in each frame, so the room follows the page when its rectangle moves or changes size.
  if (room_) room_->FitRoomInto(Self().ScreenRect());
}

void RoomPage::OnTap(const Pointer& pointer) {
  if (room_)
    Sheet::FindSheetAround(*this).Say(room_->SendVisitorTo(pointer.position) ? "On my way."
                                                                             : "I can't get there.");
}

}  // namespace App
