#include "hidden-object/level/ambience/RayLight.h"

#include "engine/motion/Motion.h"

namespace HiddenObject::sfx {

using namespace Engine;

void RayLight::Shine(float minAlpha, float maxAlpha, double duration, double delay) {
  const auto startPulse = [=, this](auto setAlpha) {
    return Animate(*this, minAlpha, maxAlpha, duration, setAlpha)
        .Eased(Ease::QuadEaseInOut)
        .Loops(-1)
        .BackAndForth();
  };
  Animate(*this, 0.f, minAlpha, 0.6, [this](float alpha) { SetEdgeAlphas(alpha, alpha); }).OnEnd([=, this] {
    startPulse([this](float alpha) { SetEdgeAlphas(alpha, rightAlpha_); });
    startPulse([this](float alpha) { SetEdgeAlphas(leftAlpha_, alpha); }).Delay(delay);
  });
}

void RayLight::SetEdgeAlphas(float left, float right) {
  leftAlpha_ = left;
  rightAlpha_ = right;
  Self().Get<Image>()->SetGradient(Image::Gradient::LeftToRight, Color().WithAlpha(left),
                                   Color().WithAlpha(right));
}

}  // namespace HiddenObject::sfx
