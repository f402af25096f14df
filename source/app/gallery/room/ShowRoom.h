#pragma once

#include "app/gallery/room/Stroller.h"
#include "engine/space/Camera.h"

namespace App {

// The 3D room on RoomPage, which demonstrates how characters walk. It computes where characters can walk, and
// sends its visitor to the position that the player taps.
class ShowRoom : public Engine::SpaceComponent {
 public:
  // The meshes of these nodes and their children are the floors on which characters can walk, and the walls
  // that block them.
  std::vector<Engine::Ref<Engine::Node>> floors, walls;
  Engine::Ref<Stroller> visitor;
  Engine::Ref<Engine::SpaceNode> marker;
  Engine::Ref<Engine::Camera> camera;
  Engine::Vec3 middle{0};
  Engine::Vec2 extent{0};  // width and height of the room as the camera sees it, in world units
  FIELDS(floors, walls, visitor, marker, camera, middle, extent)

  // Moves and zooms the camera so that the room fits into this rectangle of the screen.
  void FitRoomInto(const Engine::Rect& screenArea);
  // Sends the visitor to the point of the room at this screen position, or as near to it as possible. Returns
  // false if there is no such point or no path.
  bool SendVisitorTo(Engine::Vec2 screenPosition);

 private:
  void OnStart() override;
  void OnFrame() override { marker->SetActive(visitor->IsWalking()); }
};

}  // namespace App
