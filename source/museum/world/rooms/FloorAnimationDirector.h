#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "engine/space/MeshRenderer.h"
#include "engine/space/SpaceParticles.h"
#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// An invisible cover on a floor. It writes a stencil mark where the old flooring is still visible. It extends
// from its node towards -x, and has a ragged edge there.
class FloorDitheredStencilCover : public Engine::SpaceComponent {
 public:
  static constexpr int kStencilMark = 6;

  Engine::Ref<Engine::SpaceNode> MainQuad, DitherQuad;
  // Tiles that drop onto the old flooring, where the new one appears next.
  Engine::Ref<Engine::SpaceParticles> Particles;
  // A gleam on the part of the new flooring that has just appeared.
  Engine::Ref<Engine::SpaceParticles> Gleam;
  // Blades of grass. They are used instead of Particles and Gleam if the new flooring is a lawn.
  Engine::Ref<Engine::SpaceParticles> Growth;
  FIELDS(MainQuad, DitherQuad, Particles, Gleam, Growth)

  void SetSize(float x, float z);
};

// The objects of a group change to a new design one after the other. Delay is the time between two objects,
// in seconds.
struct ObjectGroupDelay {
  Museum::ObjectGroupId ObjectGroupId;
  float Delay = 0;
  FIELDS(ObjectGroupId, Delay)
};

// Settings that all transitions between floorings share. Without this component, floors change at once.
class FloorAnimationDirector : public Engine::Component, public Engine::Single<FloorAnimationDirector> {
 public:
  std::shared_ptr<const Engine::Template> StencilCoverTemplate;
  std::vector<Museum::ObjectGroupDelay> ObjectGroupDelays;
  Engine::SoundRef TransitionAudio;
  // Sound and particles for the moment when the player chooses a flooring that is already shown as a preview.
  Engine::SoundRef ShineAudio;
  std::string ShineEffect;
  FIELDS(StencilCoverTemplate, ObjectGroupDelays, TransitionAudio, ShineAudio, ShineEffect)

  // The delays from ObjectGroupDelays, by the group's id. If a group is listed twice, the last entry
  // counts.
  static std::map<ObjectGroupId, float>& ObjectGroupDelaysDict();

  // Returns a cover that marks where the old flooring stays visible during a transition, or null if
  // StencilCoverTemplate isn't set. Pass the cover to RemoveStencilCover after the transition, so that it can
  // be used again.
  FloorDitheredStencilCover* GetStencilCover();
  void RemoveStencilCover(FloorDitheredStencilCover& cover);

 private:
  void OnCreate() override;

  std::vector<Engine::Ref<FloorDitheredStencilCover>> stencilCoverPool_;
};

}  // namespace Vantorel::Museum
