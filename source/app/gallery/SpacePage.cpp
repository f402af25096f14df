/*
 * Finds the 3D object under a tap with a ray from the main camera, and puts sprites on meshes.
 */
#include "app/gallery/SpacePage.h"

#include "app/gallery/Sheet.h"
#include "engine/space/Camera.h"
#include "engine/space/RayCast.h"
#include "engine/space/SpaceParticles.h"

namespace App {

using namespace Engine;

// A tap has no effect without a main camera or without a collider within 100 units. An object
// without particles still gets its position reported.
void SpacePage::OnTap(const Pointer& pointer) {
  constexpr float kReach = 100;
  const Camera* camera = Camera::Main();
  const auto hit = camera ? CastRay(camera->ScreenRay(pointer.position), kReach) : std::nullopt;
  if (!hit) return;
  const SpaceNode& exhibit = hit->collider->Self();
  if (auto* sparkles = exhibit.GetInChildren<SpaceParticles>()) sparkles->Play();
  const Vec3 at = hit->point;
  Sheet::FindSheetAround(*this).Say(fmt::format("Touched at {:.1f}, {:.1f}, {:.1f}.", at.x, at.y, at.z));
}

void Poster::OnCreate() {
  auto& renderer = *Self().Get<MeshRenderer>();
  renderer.GetMaterial()->texture = sprite->texture;
  // The texture can be an atlas, so the frame must come from the same sprite.
  renderer.frame = AtlasFrame::Of(*sprite);
}

}  // namespace App
