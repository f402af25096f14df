#pragma once

#include "engine/space/SpaceParticles.h"

namespace Vantorel::Museum {

// An effect for a new piece of furniture, sized from it: sparkles all over it, and dust round its foot.
class PlacementParticleSystem : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceParticles> sparkles, dust;
  float sparkleParticlesPerUnit = 2;
  float dustEmitDelay = 1;
  float dustParticlesScalePerUnit = 0.3f;
  float emissionAreaScale = 0.75f;  // of its footprint
  int dustParticles = 10;
  FIELDS(sparkles, dust, sparkleParticlesPerUnit, dustEmitDelay, dustParticlesScalePerUnit, emissionAreaScale,
         dustParticles)

 private:
  void OnCreate() override;
  void FitSparkles(Engine::MeshRenderer& furniture);
  void RaiseDust(const Engine::MeshRenderer& furniture);
};

}  // namespace Vantorel::Museum
