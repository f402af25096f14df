#pragma once

#include "museum/world/rooms/FloorAnimationDirector.h"

namespace Vantorel::Museum {

struct FloorTransitionStyle {
  bool hasMovingEdge = true, hasDroppingTiles = true;
};

// Shows how new flooring replaces the old one on one part of a floor. The change moves along x, behind a row
// of dropping tiles. While this object exists, an invisible cover marks the area of the old flooring in the
// stencil buffer, and the new flooring is drawn outside this area.
class FloorTransition {
 public:
  FloorTransition(Engine::MeshRenderer& part, int materialSlot, const Engine::MaterialRef& newFlooring,
                  FloorDitheredStencilCover& cover, FloorTransitionStyle style);
  ~FloorTransition();
  FloorTransition(const FloorTransition&) = delete;
  FloorTransition& operator=(const FloorTransition&) = delete;

  // Returns whether the flooring is a lawn. Usually, tiles drop onto the floor while it changes to new
  // flooring. During the change to a lawn, grass grows there instead, because a lawn is one large picture,
  // and a piece of this picture wouldn't look like a tile.
  static bool IsLawn(const Engine::MeshMaterial& flooring);

  float Duration() const;
  void ShowTransitionStateAt(float secondsSinceStart);

 private:
  void EmitTileOrGrassParticlesAtEdge(float fractionOfTransition);
  // Emits particles at random positions along the edge between the new and the old flooring. Emits nothing
  // beyond the ends of the floor.
  void EmitParticlesAlongEdge(Engine::SpaceParticles& particles, int count, float xOfParticles,
                              float heightOfParticles) const;

  Engine::Box bounds_;
  Engine::Ref<Engine::Node> overlay_;
  Engine::Ref<FloorDitheredStencilCover> cover_;
  bool isLawn_ = false;
  double lastParticleSpawn_ = 0;
};

}  // namespace Vantorel::Museum
