#pragma once

#include "app/gallery/room/Stroller.h"
#include "engine/space/Camera.h"

namespace App {

// The room of the gallery's page: it finds the ground in what was generated, and sends its visitor about.
class ShowRoom : public Engine::SpaceComponent {
 public:
  // All that is shown at and below these is walked on, or is in the way.
  std::vector<Engine::Ref<Engine::Node>> floors, walls;
  Engine::Ref<Stroller> visitor;
  Engine::Ref<Engine::SpaceNode> marker;
  Engine::Ref<Engine::Camera> camera;
  Engine::Vec3 middle{0};
  Engine::Vec2 extent{0};  // as the camera sees it
  FIELDS(floors, walls, visitor, marker, camera, middle, extent)

  // Moves the camera so that the room fills that part of the screen.
  void FitInto(const Engine::Rect& pixels);
  // False when there is nothing to walk to at that place of the screen.
  bool SendVisitorTo(Engine::Vec2 pixels);

 private:
  void OnStart() override;
  void OnFrame() override { marker->SetActive(visitor->IsWalking()); }
};

}  // namespace App
