/*
 * Shows a cross at a screen position, animates it for 0.9 seconds and then deactivates it. One
 * widget serves all wrong taps, so Show() restarts it each time.
 */
#include "hidden-object/level/scene/IncorrectGuessCross.h"

namespace HiddenObject {

using namespace Engine;

void IncorrectGuessCross::Show(Vec2 screenPosition) {
  constexpr double kTurnSeconds = 0.7, kShownSeconds = 0.9;
  constexpr float kTurnDegrees = 45;
  // The elastic easing lets progress exceed 1 for a moment, so the cross swings past 45 degrees
  // before it settles.
  const auto turnCross = [this](float progress) { Cross->SetTurn(kTurnDegrees * progress); };
  const auto fadeOut = [this](float progress) { Self().SetOpacity(1 - progress); };
  const auto shakeCircle = [this](float progress) {
    constexpr int kVibrations = 4;
    constexpr float kElasticity = 0.7f;
    Circle->SetScale(1 + PunchOffset(progress, kVibrations, kElasticity));
  };
  const auto hide = [this] { Self().SetActive(false); };
  Self().SetActive(true);
  Self().SetScreenPosition(screenPosition);
  Self().SetOpacity(1);
  // Otherwise the fade and the hiding of an earlier call would go on and cut the new one short.
  showing_.Kill();
  showing_ = Sequence(*this)
                 .At(0, kTurnSeconds, turnCross, Ease::ElasticEaseOut)
                 .At(0, kShownSeconds, fadeOut)
                 .At(0, kShownSeconds, shakeCircle, Ease::Linear)
                 .At(kShownSeconds, hide)
                 .Play();
}

}  // namespace HiddenObject
