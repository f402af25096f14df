#pragma once

#include "engine/scene/Shared.h"
#include "engine/space/MeshRenderer.h"
#include "museum/world/rooms/MaterialSet.h"

namespace Vantorel::Museum {

// What all sweeps of wallpaper share. Without one, paper changes at once.
class WallAnimationDirector : public Engine::Component, public Engine::Single<WallAnimationDirector> {
 public:
  // Lends its shader to walls while they are swept.
  Engine::MaterialRef WallFaceDualMaterial =
      std::make_shared<Engine::MeshMaterial>(Engine::MeshMaterial{.shader = "two-textures"});
  Engine::SoundRef TransitionAudio;
  std::string TransitionEffect;  // its particles come all over each wall; their rates are for each unit
  // For one that has been chosen.
  Engine::SoundRef ShineAudio;
  std::string ShineEffect;
  FIELDS(WallFaceDualMaterial, TransitionAudio, TransitionEffect, ShineAudio, ShineEffect)

  // A copy that shows the new paper above its sweep, which begins at the top.
  Engine::MaterialRef SetupTempMaterial(const Engine::MeshMaterial& base, const Covering& covering) const;

  // Spare: nothing calls these at present.
  // Sweeps such a material down a single wall that belongs to no room.
  static Engine::Routine RunTransition(Engine::Ref<Engine::MeshRenderer> wall, int slot,
                                       Engine::MaterialRef material);
};

}  // namespace Vantorel::Museum
