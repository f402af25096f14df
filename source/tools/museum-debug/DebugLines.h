#pragma once

#include "engine/space/MeshRenderer.h"
#include "museum/world/camera/SimpleCameraMovement.h"

namespace Tools {

// Draws debug lines in the museum: the camera's bounds and its tours of the rooms, the paths and eye heights
// of the characters, the lanes of cars, and the ovals along which speech bubbles move around a character.
class DebugLines : public Engine::SpaceComponent {
 private:
  void OnCreate() override;
  void OnLateFrame() override;

  void DrawCameraBounds(const Vantorel::Museum::SimpleCameraMovement& movement);
  void DrawDeadZoneAndTrackedPoint(const Vantorel::Museum::SimpleCameraMovement& movement);
  void DrawCameraPathsOfRooms();
  void DrawEyeHeightsOfCharacters();
  void DrawCharacterPaths();
  void DrawCarLanes();
  void DrawOvalsOfSpeechBubbles();

  void AddLine(Engine::Vec3 start, Engine::Vec3 end, const Engine::Color& color);
  void AddLines(std::span<const Engine::Vec3> points, const Engine::Color& color);
  // Like AddLines, but also connects the last point with the first one.
  void AddOutline(std::span<const Engine::Vec3> corners, const Engine::Color& color);

  Engine::MeshRef mesh_ = std::make_shared<Engine::Mesh>();
  Engine::MeshShape lines_;
};

}  // namespace Tools
