#pragma once

#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A ring of sparkles around a button. It grows from a short arc to a full circle while the player holds the
// button or a booster is running.
class SparkleRing : public Engine::Widget {
 public:
  Engine::Ref<Engine::Particles> particles;
  // The radius of the ring, and the smallest and largest size of its sparkles, as fractions of the node's
  // width.
  float radius = 0.465f, smallest = 0.07f, largest = 0.22f;
  FIELDS(particles, radius, smallest, largest)

  // Lets an arc of sparkles grow until it is a full circle. It begins without sparkles, or with the current
  // arc if `startsWithCurrentArc` is true. An earlier call of this function is cancelled.
  Engine::Motion GrowToFullCircle(double seconds, bool startsWithCurrentArc = false);
  // Makes the ring smaller until it disappears.
  void Shrink();
  void Clear();

 private:
  void setUpParticleCircle();
  void animateParticleArc(float arcLengthInDegrees);

  Engine::Motion motion_;
};

}  // namespace HiddenObject
