#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"

// The ways from one look of an object, if it has any, to the next. Who runs them stops them before the
// placements go, and tidies up after them however they end.
namespace Vantorel::Museum::Transitions {

Engine::Routine Vanish(ObjectPlacement& from);
// Quickly, and without waiting for the new look to load, which may come with a clip and an effect. One of
// them is always there.
Engine::Routine CrossFade(ObjectPlacement* from, ObjectPlacement& to,
                          const PlacementAnimationDefinition* flourish);
// The new look glides from the old one's place to its own.
Engine::Routine Slide(ObjectPlacement* from, ObjectPlacement& to);
// With clips, sound and effect. Without a transition it only waits for the new look to load.
Engine::Routine Play(ObjectPlacement* from, ObjectPlacement& to,
                     const PlacementAnimationDefinition* transition);
// Of what is there already, and stays so.
Engine::Routine Celebrate(ObjectPlacement& chosen, const PlacementAnimationDefinition& transition);

// Keeps many pieces that change together from being loud together: each is softer than the one before.
class SoundCrowding {
 public:
  float VolumeAt(double now);

 private:
  double nextFullVolumeTime_ = 0;
  float volume_ = 1;
};

}  // namespace Vantorel::Museum::Transitions
