#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "engine/space/MeshRenderer.h"
#include "engine/space/SpaceParticles.h"
#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// Lies unseen on a floor and marks where its old flooring still shows. It reaches from its node towards -x,
// where its edge is ragged.
class FloorDitheredStencilCover : public Engine::SpaceComponent {
 public:
  static constexpr int kMark = 6;

  Engine::Ref<Engine::SpaceNode> MainQuad, DitherQuad;
  Engine::Ref<Engine::SpaceParticles> Particles;  // tiles that fall ahead of it
  Engine::Ref<Engine::SpaceParticles> Gleam;      // what follows them
  Engine::Ref<Engine::SpaceParticles> Growth;     // in place of both on a lawn
  FIELDS(MainQuad, DitherQuad, Particles, Gleam, Growth)

  void SetSize(float x, float z);
};

// How long the objects of a group wait for each other when they change.
struct ObjectGroupDelay {
  Museum::ObjectGroupId ObjectGroupId;
  float Delay = 0;
  FIELDS(ObjectGroupId, Delay)
};

// What all sweeps of flooring share. Without one, floors change at once.
class FloorAnimationDirector : public Engine::Component, public Engine::Single<FloorAnimationDirector> {
 public:
  std::shared_ptr<const Engine::Template> StencilCoverTemplate;
  std::vector<Museum::ObjectGroupDelay> ObjectGroupDelays;
  Engine::SoundRef TransitionAudio;
  // For one that has been chosen, while light runs over it.
  Engine::SoundRef ShineAudio;
  std::string ShineEffect;
  FIELDS(StencilCoverTemplate, ObjectGroupDelays, TransitionAudio, ShineAudio, ShineEffect)

  // Seconds by group; of a group that is listed twice, the last.
  static std::map<ObjectGroupId, float>& ObjectGroupDelaysDict();

  // Covers are used again and again. There is none without a template.
  FloorDitheredStencilCover* GetStencilCover();
  void RemoveStencilCover(FloorDitheredStencilCover& cover);

 private:
  void OnCreate() override;

  std::vector<Engine::Ref<FloorDitheredStencilCover>> stencilCoverPool_;
};

}  // namespace Vantorel::Museum
