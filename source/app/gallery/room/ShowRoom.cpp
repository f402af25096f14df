/*
 * Prepares a room for walking and translates between screen and room. OnStart turns floors and
 * walls into the ground for Navigation, which the visitor's paths depend on. FitRoomInto sets the
 * camera through which SendVisitorTo later casts its ray.
 */
#include "app/gallery/room/ShowRoom.h"

#include "engine/navigation/Navigation.h"
#include "engine/space/RayCast.h"
#include "museum/modelling/parts/StructuralPart.h"

namespace App {

using namespace Engine;

namespace {

constexpr float kCameraDistance = 50;

std::vector<MeshRenderer*> RenderersIn(const std::vector<Ref<Node>>& nodes) {
  std::vector<MeshRenderer*> renderers;
  for (const auto& node : nodes) node->GetAllInChildren(renderers);
  return renderers;
}

}  // namespace

void ShowRoom::OnStart() {
  std::vector<Vantorel::Modelling::StructuralPart*> parts;
  Self().GetAllInChildren(parts);
  // Comes before the ground plan, which reads the meshes that this may rebuild.
  for (auto* part : parts) part->RebuildIfChanged();

  GroundPlan plan;
  for (const auto* floor : RenderersIn(floors)) plan.AddFloor(floor->mesh->Shape(), floor->Self().ToWorld());
  for (const auto* wall : RenderersIn(walls)) plan.AddWall(wall->mesh->Shape(), wall->Self().ToWorld());
  World::Current().Get<Navigation>().SetGround(Ground(plan));
}

void ShowRoom::FitRoomInto(const Rect& screenArea) {
  if (screenArea.width <= 0 || screenArea.height <= 0) return;
  // The larger ratio wins, so both sides fit. An extent of 10 by 6 in an area of 500 by 400 pixels
  // gives 0.02 units per pixel, and a screen 1000 pixels high then gets the camera size 10.
  const float unitsPerPixel = std::max(extent.x / screenArea.width, extent.y / screenArea.height);
  const Rect screen = camera->PixelRect();
  const Vec2 aside = (screen.Centre() - screenArea.Centre()) * unitsPerPixel;
  camera->size = screen.height / 2 * unitsPerPixel;
  camera->Self().SetWorldPosition(middle + camera->Self().WorldRotation() * Vec3(aside, -kCameraDistance));
}

bool ShowRoom::SendVisitorTo(Vec2 screenPosition) {
  // The ray reaches as far behind the middle of the room as the camera stands before it.
  const auto hit = CastRay(camera->ScreenRay(screenPosition), 2 * kCameraDistance);
  const auto goal = hit ? visitor->WalkTo(hit->point) : std::nullopt;
  if (goal) marker->SetWorldPosition(*goal);
  return goal.has_value();
}

}  // namespace App
