/*
 * Animates the arc and radius of one particle effect. Growing and shrinking share motion_, so each
 * new animation must first stop the one before it.
 */
#include "hidden-object/level/hud/SparkleRing.h"

namespace HiddenObject {

using namespace Engine;

Motion SparkleRing::GrowToFullCircle(double seconds, bool startsWithCurrentArc) {
  motion_.Kill();
  // Without this setup, the arc grows from its present length, and the radius and sparkle size
  // stay as they are.
  if (!startsWithCurrentArc) setUpParticleCircle();
  return motion_ =
             Animate(*this, particles->arc, 360.f, seconds, [this](float arc) { animateParticleArc(arc); });
}

void SparkleRing::Shrink() {
  motion_.Kill();
  motion_ = Animate(*this, particles->radius, Self().Size().x * 0.01f, 1.5, [this](float shrunk) {
              particles->radius = shrunk;
            }).OnEnd([this] { particles->Stop(); });
}

void SparkleRing::Clear() {
  motion_.Kill();
  particles->Stop();
  particles->Clear();
}

void SparkleRing::setUpParticleCircle() {
  const float width = Self().Size().x;
  particles->radius = width * radius;
  particles->size = {width * smallest, width * largest};
  particles->arc = 0;
  particles->Play();
}

void SparkleRing::animateParticleArc(float arcLengthInDegrees) {
  particles->arc = arcLengthInDegrees;
  // The rate rises with the arc, from 100 at 0 degrees to 460 at 360, so a longer arc gets more
  // sparkles.
  particles->rate = arcLengthInDegrees + 100;
}

}  // namespace HiddenObject
