#pragma once

#include "engine/canvas/Text.h"
#include "engine/space/Camera.h"
#include "engine/space/MeshRenderer.h"
#include "museum/modelling/ISelectableObject.h"

namespace Vantorel::Tooling {

// The pin that marks a waypoint in the content tool; its template is "tools/waypoint". The pin grows when the
// camera zooms out. It is invisible until ToolingCamera is set or SetHasParent was called.
class WaypointRenderer : public Engine::SpaceComponent, public Modelling::ISelectableObject {
 public:
  Engine::Ref<Engine::MeshRenderer> PinHeadRenderer, GlowRenderer;
  Engine::Ref<Engine::Text> Label;
  FIELDS(PinHeadRenderer, GlowRenderer, Label)

  int PlacementId = 0;
  Engine::Ref<Engine::Camera> ToolingCamera;

  void SetName(const std::string& waypointName);
  void SetColor(const Engine::Color& color);
  void ResetColor() { SetColor(color_); }
  void Highlight();
  // Makes the waypoint's pin smaller if the waypoint belongs to another object.
  void SetHasParent(bool hasParent);
  void UpdateScale();

  void SetHighlighted(bool highlight) override { highlight ? Highlight() : ResetColor(); }
  std::string NamespacedEngineId() const override { return fmt::format("waypoint.{}", PlacementId); }
  bool IsEngineObject() const override { return false; }
  bool IsWaypoint() const override { return true; }
  std::string RoomId() const override;

 private:
  void OnEnable() override;
  void OnFrame() override { UpdateScale(); }
  void ApplyScale();

  Engine::Color color_;
  float scaleMultiplier_ = 1, cameraScale_ = 1;
};

}  // namespace Vantorel::Tooling
