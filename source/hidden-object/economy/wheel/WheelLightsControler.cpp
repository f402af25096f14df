/*
 * Gives the two groups of lamps opposite opacities, either by hard switches on a timer or by slow
 * cross-fades. Call Stop before GentleFade, because the next switch would kill both fades.
 */
#include "hidden-object/economy/wheel/WheelLightsControler.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

Motion FadeBackAndForth(RectNode& lights, float from) {
  return FadeTo(lights, 1 - from, 1.5).From(from).Eased(Ease::QuadEaseInOut).Loops(99).BackAndForth();
}

}  // namespace

void WheelLightsControler::Play() {
  Stop();
  LightUpOtherGroup();
  switching_ = Every(freq, [this] { LightUpOtherGroup(); });
}

void WheelLightsControler::LightUpOtherGroup() {
  // A fade that is still running would overwrite the opacity set below.
  evenFade_.Kill();
  oddFade_.Kill();
  oddOn_ = !oddOn_;
  oddLights->SetOpacity(oddOn_ ? 1 : 0);
  evenLights->SetOpacity(oddOn_ ? 0 : 1);
}

void WheelLightsControler::GentleFade() {
  evenFade_ = FadeBackAndForth(*evenLights, 1);
  oddFade_ = FadeBackAndForth(*oddLights, 0);
}

}  // namespace HiddenObject
