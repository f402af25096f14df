#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"

// Routines that change an object from one look to the next. In functions that take `oldFurniture` as a
// pointer, it is null if the object had no look before. The caller must stop the routines before the
// placements are destroyed, and must set the final state however they end.
namespace Vantorel::Museum::Transitions {

Engine::Routine Vanish(ObjectPlacement& oldFurniture);
// Changes the look quickly, without waiting until the new one is loaded. The new look appears faster than the
// old one disappears, so there is no gap. `newFurnitureAnimation` can be null.
Engine::Routine CrossFade(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture,
                          const PlacementAnimationDefinition* newFurnitureAnimation);
// Moves the new look from the position of the old one to its own.
Engine::Routine SlideToNewPosition(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture);
// Plays a transition with its clips, sound and effect. If `transition` is null, only waits until the new look
// is loaded.
Engine::Routine Play(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture,
                     const PlacementAnimationDefinition* transition);
// Plays the sound, the clip and the effect of a transition, but doesn't change the look of the furniture.
Engine::Routine Celebrate(ObjectPlacement& chosen, const PlacementAnimationDefinition& transition);

// Lowers the volume if many pieces of furniture change at the same time: each sound is quieter than the one
// before.
class SoundVolumeLimiter {
 public:
  float NextVolume(double now);

 private:
  double nextFullVolumeTime_ = 0;
  float volume_ = 1;
};

}  // namespace Vantorel::Museum::Transitions
