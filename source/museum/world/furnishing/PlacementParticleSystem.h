#pragma once

#include "engine/space/SpaceParticles.h"

namespace Vantorel::Museum {

// An effect for furniture that changes, sized from it: light gathers about the old piece, which goes up in a
// cloud and in pieces of itself; dust and crumbs rise round the new one's foot, light runs over it, or it
// sparkles or glows. Where nothing comes, the old one's place does.
class PlacementParticleSystem : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceParticles> sparkles, dust, cloud, gathering, halo, afterglow;
  Engine::Ref<Engine::SpaceParticles> sheet;                // that lay over the old one, and flies off
  std::vector<Engine::Ref<Engine::SpaceParticles>> pieces;  // each has another part of the old one's picture
  std::vector<Engine::Ref<Engine::SpaceParticles>> chips;   // the same of the new one's
  std::vector<Engine::Ref<Engine::SpaceParticles>> crumbs;  // from all over the new one's footprint
  Engine::Ref<Engine::SpaceNode> light;                     // as wide as the furniture where it is 1 wide
  Engine::Ref<Engine::MeshRenderer> shine;                  // its own picture once more, as a band of light
  float shineDelay = 0.75f, shineSeconds = 0.8f;
  float haloHeight = 0.5f;  // as a share of the furniture's
  float sparkleParticlesPerUnit = 2;
  float dustEmitDelay = 1;
  float dustParticlesScalePerUnit = 0.3f;
  float emissionAreaScale = 0.75f;  // of its footprint
  int dustParticles = 10;
  FIELDS(sparkles, dust, cloud, gathering, halo, afterglow, sheet, pieces, chips, crumbs, light, shine,
         shineDelay, shineSeconds, haloHeight, sparkleParticlesPerUnit, dustEmitDelay,
         dustParticlesScalePerUnit, emissionAreaScale, dustParticles)

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  void FitSparkles(Engine::SpaceParticles& particles, Engine::MeshRenderer& furniture);
  void ScatterCrumbs(const Engine::MeshRenderer& furniture);
  void Glow(const Engine::Box& furniture);
  void Shine(const Engine::MeshRenderer& furniture);
  void RaiseDust(const Engine::MeshRenderer& furniture);
  void BreakUp(Engine::MeshRenderer& furniture);

  Engine::Ref<const Engine::SpaceNode> shining_;
};

}  // namespace Vantorel::Museum
