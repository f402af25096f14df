#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/render/MeshMaterial.h"

namespace Vantorel::Museum {

// Describes a transition or an animation of furniture. A transition is played when new furniture replaces the
// old one, and an animation is played while the furniture is visible. The animation clips and the template of
// the effect are given by their paths. A clip moves the furniture relative to its normal position.
struct PlacementAnimationDefinition {
  std::string name;

  bool AnimatePreviousKeyframePlacement = false;
  std::string PreviousKeyframeClip;  // played by the old furniture
  bool AnimateCurrentKeyframePlacement = false;
  std::string CurrentKeyframeClip;  // played by the new furniture, which is invisible at first

  bool HasSoundEffect = false;
  Engine::SoundRef SoundEffectClip, LoopingClip;
  float InitialAudioDelay = 0;

  bool SpawnSceneObject = false;
  std::string SpawnTemplate;
  std::string SpawnedTemplateName;
  bool TemplateIsLooping = false;
  float TemplateAnimationDuration = 0;

  std::string Work;  // animation of a character who works on the old furniture before the transition
  // True if this transition shows how the furniture to which it belongs disappears. It is then played instead
  // of the transition of the new furniture.
  bool IsParting = false;

  // Used only by authoring tools.
  std::string Description;
  bool IsAnimation = false, IsTransition = false;
  std::string ModelNameFilter, RoomIdFilter;

  // True for a spectacular transition. It is played in full even if the player only tries out new furniture
  // in place of the old, ruined furniture. Most other transitions are simplified then.
  bool IsGreat = false;
  // Name of the transition whose effects are played when the player has tried out the furniture and then
  // chooses it. If the name is empty, the effects of this transition are played.
  std::string Choice;

  // If true, the new furniture is only drawn where the spawned effect writes its stencil mark.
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
