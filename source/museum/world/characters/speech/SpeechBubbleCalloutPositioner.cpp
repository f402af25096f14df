#include "museum/world/characters/speech/SpeechBubbleCalloutPositioner.h"

#include "engine/base/Rotation.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

float DegreesOf(float turn) {
  return 180 - 360 * turn;
}

}  // namespace

Vec2 SpeechBubbleCalloutPositioner::GetPos(float t) const {
  const float angle = glm::radians(360 * t);
  return LocalOffset +
         OvalSize * glm::clamp(Vec2(std::sin(angle), std::cos(angle)) * OvalFlattening, -1.f, 1.f);
}

Vec2 SpeechBubbleCalloutPositioner::BodyOffset(float t, float stretch) const {
  const Vec2 root = TurnAbout(kForward, DegreesOf(t)) * Vec3(BubbleOffset * stretch, 0);
  return BubbleConnector->Position() + root - GetPos(t);
}

void SpeechBubbleCalloutPositioner::Place(float t, float stretch) {
  currentRotation_ = t;
  currentStretch_ = stretch;
  BubbleConnector->SetTurn(DegreesOf(t));
  BubbleConnector->SetScale({1, stretch});
  BubbleMove->SetPosition(BodyOffset(t, stretch));
}

void SpeechBubbleCalloutPositioner::OnFrame() {
  constexpr float kCloseEnough = 0.001f, kShareOfAFrame = 0.1f;
  const float way = std::remainder(Rotation - currentRotation_, 1.f), longer = Stretch - currentStretch_;
  if (std::max(std::abs(way), std::abs(longer)) >= kCloseEnough)
    Place(glm::fract(currentRotation_ + kShareOfAFrame * way), currentStretch_ + kShareOfAFrame * longer);
}

}  // namespace Vantorel::Museum
