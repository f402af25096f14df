/*
 * Animates the two edges of an image's gradient separately, so that the light seems to move across
 * the ray. A short fade-in of the whole image comes first, and its end starts two endless pulses,
 * one for each edge.
 */
#include "hidden-object/level/ambience/RayLight.h"

#include "engine/motion/Motion.h"

namespace HiddenObject::sfx {

using namespace Engine;

void RayLight::Shine(float minAlpha, float maxAlpha, double secondsPerFade, double rightEdgeDelaySeconds) {
  constexpr double kFadeInSeconds = 0.6;
  constexpr int kForever = -1;
  const auto setBothEdges = [this](float alpha) { SetEdgeAlphas(alpha, alpha); };
  // Each pulse passes on the other edge's latest value, so the two animations can share one
  // gradient without overwriting each other.
  const auto setLeftEdge = [this](float alpha) { SetEdgeAlphas(alpha, rightAlpha_); };
  const auto setRightEdge = [this](float alpha) { SetEdgeAlphas(leftAlpha_, alpha); };
  const auto startPulse = [=, this](auto setAlpha) {
    return Animate(*this, minAlpha, maxAlpha, secondsPerFade, setAlpha)
        .Eased(Ease::QuadEaseInOut)
        .Loops(kForever)
        .BackAndForth();
  };
  Animate(*this, 0.f, minAlpha, kFadeInSeconds, setBothEdges).OnEnd([=] {
    startPulse(setLeftEdge);
    startPulse(setRightEdge).Delay(rightEdgeDelaySeconds);
  });
}

void RayLight::SetEdgeAlphas(float left, float right) {
  leftAlpha_ = left;
  rightAlpha_ = right;
  Self().Get<Image>()->SetGradient(Image::Gradient::LeftToRight, Color().WithAlpha(left),
                                   Color().WithAlpha(right));
}

}  // namespace HiddenObject::sfx
