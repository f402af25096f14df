#include "hidden-object/level/ambience/RayLight.h"

#include "engine/motion/Motion.h"

namespace HiddenObject::sfx {

using namespace Engine;

void RayLight::Shine(float minAlpha, float maxAlpha, double duration, double delay) {
  const auto pulse = [=, this](auto set) {
    return Animate(*this, minAlpha, maxAlpha, duration, set)
        .Eased(Ease::QuadEaseInOut)
        .Loops(-1)
        .BackAndForth();
  };
  Animate(*this, 0.f, minAlpha, 0.6, [this](float alpha) { SetAlphas(alpha, alpha); }).OnEnd([=, this] {
    pulse([this](float alpha) { SetAlphas(alpha, second_); });
    pulse([this](float alpha) { SetAlphas(main_, alpha); }).Delay(delay);
  });
}

void RayLight::SetAlphas(float main, float second) {
  main_ = main;
  second_ = second;
  Self().Get<Image>()->SetGradient(Image::Gradient::LeftToRight, Color().WithAlpha(main),
                                   Color().WithAlpha(second));
}

}  // namespace HiddenObject::sfx
