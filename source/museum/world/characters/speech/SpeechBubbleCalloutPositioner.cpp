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

Vec2 SpeechBubbleCalloutPositioner::BodyPosition(float t) const {
  const Vec2 root = TurnAbout(kForward, DegreesOf(t)) * Vec3(BubbleOffset, 0);
  return BubbleConnector->Position() + root - GetPos(t);
}

void SpeechBubbleCalloutPositioner::SetRotationFraction(float t) {
  currentRotation_ = t;
  BubbleConnector->SetTurn(DegreesOf(t));
  BubbleMove->SetPosition(BodyPosition(t));
}

void SpeechBubbleCalloutPositioner::OnFrame() {
  constexpr float kCloseEnough = 0.001f, kShareOfAFrame = 0.1f;
  const float way = std::remainder(Rotation - currentRotation_, 1.f);
  if (std::abs(way) >= kCloseEnough) SetRotationFraction(glm::fract(currentRotation_ + kShareOfAFrame * way));
}

}  // namespace Vantorel::Museum
