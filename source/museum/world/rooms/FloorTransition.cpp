#include "museum/world/rooms/FloorTransition.h"

#include "engine/base/Random.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kUnitsPerSecond = 5;
constexpr float kRaggedEdgeWidth = 1;
constexpr double kSecondsBetweenTiles = 0.05;
// Start positions of the particles: distance from the moving edge of the new flooring, and height above the
// floor.
constexpr float kTileDistance = 2, kTileHeight = 0.5f, kGleamDistance = -1.5f, kGleamHeight = 0.3f;
constexpr int kBladesPerTile = 9;
constexpr float kTileMargin = 0.5f, kTileMarginFraction = 0.1f;

}  // namespace

FloorTransition::FloorTransition(MeshRenderer& part, int materialSlot, const MaterialRef& newFlooring,
                                 FloorDitheredStencilCover& cover, FloorTransitionStyle style)
    : bounds_(part.Bounds()),
      overlay_(part.Self().AddChild("Incoming")),
      cover_(cover),
      isLawn_(IsLawn(*newFlooring)) {
  ReportInformation("Changing the flooring of {}", part.Self().Path());
  auto& newFloor = overlay_->Add<MeshRenderer>();
  newFloor.mesh = part.mesh;
  newFloor.darkness = part.darkness;
  newFloor.SetMaterial(newFlooring, materialSlot);

  const Vec3 middleOfEdgeThatChangesLast(bounds_.max.x, bounds_.max.y, bounds_.Centre().z);
  cover.Self().SetWorldPosition(middleOfEdgeThatChangesLast);
  cover.MainQuad->SetActive(style.hasMovingEdge);
  cover.DitherQuad->SetActive(style.hasMovingEdge);
  cover.Particles->Self().SetActive(style.hasDroppingTiles && newFlooring->texture);
  cover.Particles->darkness = part.darkness;
  if (newFlooring->texture) cover.Particles->sprite = SpriteFromTexture(newFlooring->texture, "flooring");
}

bool FloorTransition::IsLawn(const MeshMaterial& flooring) {
  constexpr float kLargestPattern = 8;
  return flooring.tiling.scale.x * kLargestPattern < 1;
}

FloorTransition::~FloorTransition() {
  if (overlay_) overlay_->Destroy();
  if (auto* director = FloorAnimationDirector::Instance(); director && cover_)
    director->RemoveStencilCover(*cover_);
}

float FloorTransition::Duration() const {
  return bounds_.Size().x / kUnitsPerSecond;
}

// An invisible cover lies on the floor and works as a mask: the old flooring is drawn only where the cover
// lies, and the new flooring everywhere else. The cover gets narrower, so that more and more of the new
// flooring appears. It must not move sideways instead, because it would then lie over the next part of the
// floor.
void FloorTransition::ShowTransitionStateAt(float secondsSinceStart) {
  if (!cover_) return;
  const float fraction = secondsSinceStart < Duration() ? secondsSinceStart / Duration() : 1;
  const float coveredWidth = (bounds_.Size().x + kRaggedEdgeWidth) * (1 - fraction);
  cover_->SetSize(coveredWidth, bounds_.Size().z);
  const bool isTimeForNextTile = GameClock().now - lastParticleSpawn_ >= kSecondsBetweenTiles;
  if (cover_->Particles->Self().IsActive() && isTimeForNextTile) EmitTileOrGrassParticlesAtEdge(fraction);
}

void FloorTransition::EmitTileOrGrassParticlesAtEdge(float fractionOfTransition) {
  lastParticleSpawn_ = GameClock().now;
  const float edgeX = Mix(bounds_.min.x, bounds_.max.x, fractionOfTransition);
  if (isLawn_ && cover_->Growth) return EmitParticlesAlongEdge(*cover_->Growth, kBladesPerTile, edgeX, 0);
  EmitParticlesAlongEdge(*cover_->Particles, 1, edgeX + kTileDistance, kTileHeight);
  if (cover_->Gleam) EmitParticlesAlongEdge(*cover_->Gleam, 1, edgeX + kGleamDistance, kGleamHeight);
}

void FloorTransition::EmitParticlesAlongEdge(SpaceParticles& particles, int count, float xOfParticles,
                                             float heightOfParticles) const {
  if (xOfParticles < bounds_.min.x || xOfParticles > bounds_.max.x - kTileMargin) return;
  const float halfWidth =
      bounds_.Size().z / 2 - std::min(kTileMargin, kTileMarginFraction * bounds_.Size().z);
  for (int i = 0; i < count; ++i)
    particles.EmitAt(
        {xOfParticles - bounds_.max.x, heightOfParticles, Shared<Random>().Between(-halfWidth, halfWidth)});
}

}  // namespace Vantorel::Museum
