#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/render/MeshMaterial.h"

namespace Vantorel::Museum {

// What a placement names as its Transition, played when the object changes to it, or as its Animation, played
// while it is shown. Clips and templates are named by their paths, and clips move the placement about its own
// spot.
struct PlacementAnimationDefinition {
  std::string name;

  bool AnimatePreviousKeyframePlacement = false;
  std::string PreviousKeyframeClip;  // for the look that goes
  bool AnimateCurrentKeyframePlacement = false;
  std::string CurrentKeyframeClip;  // for the one that comes, which begins at opacity 0

  bool HasSoundEffect = false;
  Engine::SoundRef SoundEffectClip, LoopingClip;
  float InitialAudioDelay = 0;

  bool SpawnSceneObject = false;
  std::string SpawnTemplate;
  std::string SpawnedTemplateName;
  bool TemplateIsLooping = false;
  float TemplateAnimationDuration = 0;

  std::string Work;        // the animation of whoever stands at the look that goes, just before
  bool IsParting = false;  // it tells how a look goes, whichever comes, and not how it comes

  // For authors.
  std::string Description;
  bool IsAnimation = false, IsTransition = false;
  std::string ModelNameFilter, RoomIdFilter;

  // An arrival that is worth watching: all of it is played for the first look that is tried.
  bool IsGreat = false;
  // What celebrates the one that is chosen in the end, if not this.
  std::string Choice;

  // The new look shows only where the spawned effect leaves its mark.
  bool EnableStencil = false;
  int StencilLayer = 2;
  Engine::Comparison StencilCompare = Engine::Comparison::Equal;

  FIELDS(name, AnimatePreviousKeyframePlacement, PreviousKeyframeClip, AnimateCurrentKeyframePlacement,
         CurrentKeyframeClip, HasSoundEffect, SoundEffectClip, LoopingClip, InitialAudioDelay,
         SpawnSceneObject, SpawnTemplate, SpawnedTemplateName, TemplateIsLooping, TemplateAnimationDuration,
         Work, IsParting, Description, IsAnimation, IsTransition, ModelNameFilter, RoomIdFilter, IsGreat,
         Choice, EnableStencil, StencilLayer, StencilCompare)

  // Of its longest part, and at least a second.
  float Duration() const;
  // "Dust Puff Small" for "DustPuffSmall".
  std::string DisplayName() const;
  bool Looping() const;
};

using PlacementAnimations = std::map<std::string, PlacementAnimationDefinition, std::less<>>;

}  // namespace Vantorel::Museum
