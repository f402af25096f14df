#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"

// Routines that replace a piece of furniture, for example a ruined bench with a new one. If there was no old
// furniture, the pointer `oldFurniture` is null.
// The caller must stop the routines before the old or the new furniture is destroyed. When a routine has
// ended or was stopped, the caller must hide the old furniture and show the new furniture at full opacity,
// because the routine may leave the old furniture visible and the new furniture transparent.
namespace Vantorel::Museum::Transitions {

Engine::Routine Vanish(ObjectPlacement& oldFurniture);
// Replaces the old furniture quickly, without waiting until the new furniture is loaded. The new furniture
// appears faster than the old one disappears, so there is no gap. `newFurnitureAnimation` can be null.
Engine::Routine CrossFade(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture,
                          const PlacementAnimationDefinition* newFurnitureAnimation);
// Shows the new furniture at the position of the old one, and moves it to its own position.
Engine::Routine SlideInFromOldPosition(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture);
// Plays a transition with its clips, sound and effect. If `transition` is null, only waits until the new
// furniture is loaded.
Engine::Routine Play(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture,
                     const PlacementAnimationDefinition* transition);
// Plays the sound, the clip and the effect of a transition on furniture that is already visible.
Engine::Routine PlayEffectsOnChosenFurniture(ObjectPlacement& chosenFurniture,
                                             const PlacementAnimationDefinition& transition);

// Lowers the volume if many pieces of furniture change at the same time: each sound is quieter than the one
// before.
class SoundVolumeLimiter {
 public:
  float VolumeOfNextSound(double now);

 private:
  double nextFullVolumeTime_ = 0;
  float volume_ = 1;
};

}  // namespace Vantorel::Museum::Transitions
