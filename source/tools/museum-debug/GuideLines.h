#pragma once

#include "engine/space/MeshRenderer.h"
#include "museum/world/camera/SimpleCameraMovement.h"

namespace Tools {

// Shows in the museum what its parts go by: the camera's bounds, where it looks and its tours of the rooms,
// the ways of walkers, their eyes' height, the lanes of cars, and the ovals on which speech bubbles turn.
class GuideLines : public Engine::SpaceComponent {
 private:
  void OnCreate() override;
  void OnLateFrame() override;

  void DrawCamera(const Vantorel::Museum::SimpleCameraMovement& movement);
  void DrawTours();
  void DrawCharacters();
  void DrawLanes();
  void DrawSpeechBubbles();

  void Line(Engine::Vec3 from, Engine::Vec3 to, const Engine::Color& color);
  void Lines(std::span<const Engine::Vec3> corners, const Engine::Color& color, bool closed);

  Engine::MeshRef mesh_ = std::make_shared<Engine::Mesh>();
  Engine::MeshShape lines_;
};

}  // namespace Tools
