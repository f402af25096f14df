#pragma once

#include "museum/world/rooms/FloorAnimationDirector.h"

namespace Vantorel::Museum {

// Lays a new flooring across one part of a floor, along x, behind a row of tiles that drop. For as long as it
// exists, the new one is drawn wherever its cover leaves no mark.
class FloorSweep {
 public:
  struct Style {
    bool addStencil = true, addParticle = true;
  };

  FloorSweep(Engine::MeshRenderer& part, int slot, const Engine::MaterialRef& incoming,
             FloorDitheredStencilCover& cover, Style style);
  ~FloorSweep();
  FloorSweep(const FloorSweep&) = delete;
  FloorSweep& operator=(const FloorSweep&) = delete;

  // Lawns come with their paths as a single picture, of which no piece would look like a tile.
  static bool IsLawn(const Engine::MeshMaterial& flooring);

  float Duration() const;
  void ShowAt(float seconds);

 private:
  // Anywhere across the floor, at that x and height; nothing where the floor ends.
  void Scatter(Engine::SpaceParticles& particles, int count, Engine::Vec2 place) const;

  Engine::Box bounds_;
  Engine::Ref<Engine::Node> overlay_;
  Engine::Ref<FloorDitheredStencilCover> cover_;
  bool isLawn_ = false;
  double lastParticleSpawn_ = 0;
};

}  // namespace Vantorel::Museum
