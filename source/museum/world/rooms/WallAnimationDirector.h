#pragma once

#include "engine/scene/Shared.h"
#include "engine/space/MeshRenderer.h"
#include "museum/world/rooms/MaterialSet.h"

namespace Vantorel::Museum {

// Settings that all transitions between wallpapers share. Without this component, wallpaper changes at once.
class WallAnimationDirector : public Engine::Component, public Engine::Single<WallAnimationDirector> {
 public:
  // Walls use the shader of this material during a transition.
  Engine::MaterialRef WallFaceDualMaterial =
      std::make_shared<Engine::MeshMaterial>(Engine::MeshMaterial{.shader = "two-textures"});
  Engine::SoundRef TransitionAudio;
  // Template of the particles that are emitted all over each wall. Its emission rate is for a wall 1 unit
  // long, and a longer wall emits more particles.
  std::string TransitionEffect;
  // Sound and particles for the moment when the player chooses a wallpaper that is already shown as a
  // preview.
  Engine::SoundRef ShineAudio;
  std::string ShineEffect;
  FIELDS(WallFaceDualMaterial, TransitionAudio, TransitionEffect, ShineAudio, ShineEffect)

  // Returns a copy of the material `base` that also contains the new wallpaper `covering`. The copy shows the
  // new wallpaper above the height MeshMaterial::sweep, and the old one below it. At first, this height is 1,
  // the top of the wall. The transition reduces it to 0, the bottom.
  Engine::MaterialRef SetupTempMaterial(const Engine::MeshMaterial& base, const Covering& covering) const;

  // Spare: not called in this repository, but code outside it may use this function.

  // Changes the wallpaper of a single wall that doesn't belong to a room, with an animated transition.
  // `material` comes from SetupTempMaterial.
  static Engine::Routine RunTransition(Engine::Ref<Engine::MeshRenderer> wall, int materialSlot,
                                       Engine::MaterialRef material);
};

}  // namespace Vantorel::Museum
