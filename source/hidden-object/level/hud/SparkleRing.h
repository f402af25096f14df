#pragma once

#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Sparkles that creep round a button while something lasts.
class SparkleRing : public Engine::Widget {
 public:
  Engine::Ref<Engine::Particles> particles;
  // As shares of its width: the ring's, and the sizes of the sparkles.
  float radius = 0.465f, smallest = 0.07f, largest = 0.22f;
  FIELDS(particles, radius, smallest, largest)

  // Closes the ring in that time, from nothing or from where it is. A sweep under way ends.
  Engine::Motion Sweep(double seconds, bool fromWhereItIs = false);
  // Draws together and goes out.
  void Shrink();
  void Clear();

 private:
  void setUpParticleCircle();
  void animateParticleArc(float degrees);

  Engine::Motion motion_;
};

}  // namespace HiddenObject
