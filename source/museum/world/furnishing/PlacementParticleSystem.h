#pragma once

#include "engine/space/SpaceParticles.h"

namespace Vantorel::Museum {

// Particle effects for a piece of furniture that is replaced by another. Larger furniture gets larger
// effects. Light gathers around the old furniture, which then breaks up into a cloud and pieces of its own
// picture. Dust and crumbs rise around the new furniture, and it can shine, sparkle or glow. If the old
// furniture is removed without a replacement, the effects for new furniture appear around the old furniture.
class PlacementParticleSystem : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceParticles> sparkles, dust, cloud, gathering, halo, afterglow;
  Engine::Ref<Engine::SpaceParticles> sheet;  // the dust sheet that covered the old furniture and flies off
  // Each system emits copies of one random piece of the old furniture's picture.
  std::vector<Engine::Ref<Engine::SpaceParticles>> pieces;
  std::vector<Engine::Ref<Engine::SpaceParticles>> chips;  // pieces of the new furniture's picture
  // Crumbs that appear all over the area on which the new piece of furniture stands.
  std::vector<Engine::Ref<Engine::SpaceParticles>> crumbs;
  Engine::Ref<Engine::SpaceNode> light;  // scaled to the width of the furniture, so it must be 1 unit wide
  // A band of light that moves over the furniture and lights up its picture.
  Engine::Ref<Engine::MeshRenderer> shine;
  float shineDelay = 0.75f, shineSeconds = 0.8f;
  float haloHeight = 0.5f;  // fraction of the furniture's height
  float sparkleParticlesPerUnit = 2;
  float dustEmitDelay = 1;
  float dustParticlesScalePerUnit = 0.3f;
  float emissionAreaScale = 0.75f;  // size of the emission area as a fraction of the furniture's size
  int dustParticles = 10;
  FIELDS(sparkles, dust, cloud, gathering, halo, afterglow, sheet, pieces, chips, crumbs, light, shine,
         shineDelay, shineSeconds, haloHeight, sparkleParticlesPerUnit, dustEmitDelay,
         dustParticlesScalePerUnit, emissionAreaScale, dustParticles)

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  void StartSparklesAndDust(Engine::MeshRenderer& furniture);
  void EmitCrumbsAndLightAround(Engine::MeshRenderer& furniture);
  void SetUpSparkles(Engine::SpaceParticles& particles, Engine::MeshRenderer& furniture);
  void ScatterCrumbsAroundFurniture(const Engine::MeshRenderer& furniture);
  void StartGlow(const Engine::Box& furniture);
  void StartShine(const Engine::MeshRenderer& furniture);
  void RaiseDust(const Engine::MeshRenderer& furniture);
  void DissolveOldFurniture(Engine::MeshRenderer& furniture);
  void EmitGlowingParticlesAround(const Engine::Box& furniture);
  void RaiseDustCloudAround(const Engine::MeshRenderer& furniture);
  void ShowDustSheetFlyingOff(const Engine::MeshRenderer& furniture);

  Engine::Ref<const Engine::SpaceNode> shiningFurniture_;
};

}  // namespace Vantorel::Museum
