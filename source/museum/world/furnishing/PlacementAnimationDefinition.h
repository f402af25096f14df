#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/render/MeshMaterial.h"

namespace Vantorel::Museum {

// A transition or an animation of furniture. A placement (look) names the transition that is played when the
// furniture changes to it, and the animation that is played while it is shown. Clips and templates are given
// by their paths. Clips move the furniture relative to its place.
struct PlacementAnimationDefinition {
  std::string name;

  bool AnimatePreviousKeyframePlacement = false;
  std::string PreviousKeyframeClip;  // for the old look
  bool AnimateCurrentKeyframePlacement = false;
  std::string CurrentKeyframeClip;  // for the new look, which begins with opacity 0

  bool HasSoundEffect = false;
  Engine::SoundRef SoundEffectClip, LoopingClip;
  float InitialAudioDelay = 0;

  bool SpawnSceneObject = false;
  std::string SpawnTemplate;
  std::string SpawnedTemplateName;
  bool TemplateIsLooping = false;
  float TemplateAnimationDuration = 0;

  std::string Work;  // animation of a character who works on the old look just before the transition
  // True if the transition shows how the old look disappears, whichever look comes next.
  bool IsParting = false;

  // Used only by authoring tools.
  std::string Description;
  bool IsAnimation = false, IsTransition = false;
  std::string ModelNameFilter, RoomIdFilter;

  // True for a spectacular transition. When the new look replaces a ruin, the transition is played completely
  // even if the player only tries out this look.
  bool IsGreat = false;
  // The transition that is played when the player has tried out the look and then chooses it. If it is empty,
  // this transition is used.
  std::string Choice;

  // If true, the new look is only drawn where the spawned effect writes its stencil mark.
  bool EnableStencil = false;
  int StencilLayer = 2;
  Engine::Comparison StencilCompare = Engine::Comparison::Equal;

  FIELDS(name, AnimatePreviousKeyframePlacement, PreviousKeyframeClip, AnimateCurrentKeyframePlacement,
         CurrentKeyframeClip, HasSoundEffect, SoundEffectClip, LoopingClip, InitialAudioDelay,
         SpawnSceneObject, SpawnTemplate, SpawnedTemplateName, TemplateIsLooping, TemplateAnimationDuration,
         Work, IsParting, Description, IsAnimation, IsTransition, ModelNameFilter, RoomIdFilter, IsGreat,
         Choice, EnableStencil, StencilLayer, StencilCompare)

  // Returns the duration of the longest clip or effect in seconds, but at least 1.
  float Duration() const;
  // For example "Dust Puff Small" for "DustPuffSmall".
  std::string DisplayName() const;
  bool Looping() const;
};

using PlacementAnimations = std::map<std::string, PlacementAnimationDefinition, std::less<>>;

}  // namespace Vantorel::Museum
