#include "hidden-object/level/hud/SparkleRing.h"

namespace HiddenObject {

using namespace Engine;

Motion SparkleRing::FillCircle(double seconds, bool continuesCurrentArc) {
  motion_.Kill();
  if (!continuesCurrentArc) setUpParticleCircle();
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

void SparkleRing::animateParticleArc(float degrees) {
  particles->arc = degrees;
  particles->rate = degrees + 100;
}

}  // namespace HiddenObject
