/*
 * Sets the pin's label, colours and size. The size is the product of a camera factor, renewed in
 * each frame, and a parent factor.
 */
#include "tools/content-bridge/WaypointRenderer.h"

#include "tools/content-bridge/WebBasedTooling.h"

namespace Vantorel::Tooling {

using namespace Engine;

namespace {

const Color kHighlight{1, 235 / 255.f, 4 / 255.f, 1};
constexpr float kScaleWithParent = 0.75f;
constexpr float kDefaultCameraSize = 5, kLargestCameraScale = 2;

}  // namespace

void WaypointRenderer::OnEnable() {
  Self().SetLocalScale(Vec3(0));
  UpdateScale();
}

void WaypointRenderer::SetName(const std::string& waypointName) {
  if (IsAlive()) Label->SetPlainText(waypointName);
}

void WaypointRenderer::SetColor(const Color& color) {
  if (!IsAlive()) return;
  color_ = PinHeadRenderer->tint = GlowRenderer->tint = color;
  Label->SetColor(color);
}

void WaypointRenderer::Highlight() {
  // Leaves color_ unchanged, so that ResetColor can restore the pin head. The glow keeps its
  // colour.
  if (IsAlive()) PinHeadRenderer->tint = kHighlight;
}

void WaypointRenderer::SetHasParent(bool hasParent) {
  scaleMultiplier_ = hasParent ? kScaleWithParent : 1;
  ApplyScale();
}

void WaypointRenderer::UpdateScale() {
  if (!ToolingCamera) return;
  // A camera size of 2.5 gives 0.5, 5 gives 1, and 10 or more gives 2.
  cameraScale_ = std::min(ToolingCamera->size / kDefaultCameraSize, kLargestCameraScale);
  ApplyScale();
}

void WaypointRenderer::ApplyScale() {
  if (IsAlive()) Self().SetLocalScale(Vec3(cameraScale_ * scaleMultiplier_));
}

std::string WaypointRenderer::RoomId() const {
  return WebBasedTooling::kWaypointRoom;
}

}  // namespace Vantorel::Tooling
