/*
 * Eases a speech bubble's tail and body towards their target values. Each frame, OnFrame goes a
 * tenth of the remaining way. PlaceTail then stores the new values, turns and stretches the tail,
 * and moves the body to fit.
 */
#include "museum/world/characters/speech/SpeechBubbleCalloutPositioner.h"

#include "engine/base/Rotation.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// The tail's picture points down, so kDown needs no turn: 180 - 360 * 0.5 = 0 degrees.
float ToDegrees(float rotation) {
  return 180 - 360 * rotation;
}

}  // namespace

Vec2 SpeechBubbleCalloutPositioner::GetPos(float tailRotation) const {
  const float angle = glm::radians(360 * tailRotation);
  return LocalOffset +
         OvalSize * glm::clamp(Vec2(std::sin(angle), std::cos(angle)) * OvalFlattening, -1.f, 1.f);
}

Vec2 SpeechBubbleCalloutPositioner::BubbleCentreFor(float tailRotation, float tailStretch) const {
  const Vec2 tail = RotationAbout(kForward, ToDegrees(tailRotation)) * Vec3(BubbleOffset * tailStretch, 0);
  return BubbleConnector->Position() + tail - GetPos(tailRotation);
}

void SpeechBubbleCalloutPositioner::PlaceTail(float rotation, float stretch) {
  currentRotation_ = rotation;
  currentStretch_ = stretch;
  BubbleConnector->SetTurn(ToDegrees(rotation));
  BubbleConnector->SetScale({1, stretch});
  BubbleMove->SetPosition(BubbleCentreFor(rotation, stretch));
}

void SpeechBubbleCalloutPositioner::OnFrame() {
  constexpr float kTolerance = 0.001f, kFractionPerFrame = 0.1f;
  // The remainder is the shorter way round: from 0.9 to 0.1, it is 0.2 instead of -0.8.
  const float remainingRotation = std::remainder(Rotation - currentRotation_, 1.f),
              remainingStretch = Stretch - currentStretch_;
  if (std::max(std::abs(remainingRotation), std::abs(remainingStretch)) < kTolerance) return;
  PlaceTail(glm::fract(currentRotation_ + kFractionPerFrame * remainingRotation),
            currentStretch_ + kFractionPerFrame * remainingStretch);
}

}  // namespace Vantorel::Museum
