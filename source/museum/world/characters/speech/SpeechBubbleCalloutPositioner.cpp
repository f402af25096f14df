#include "museum/world/characters/speech/SpeechBubbleCalloutPositioner.h"

#include "engine/base/Rotation.h"

namespace Vantorel::Museum {

using namespace Engine;

Vec2 SpeechBubbleCalloutPositioner::GetPos(float t) const {
  const float angle = glm::radians(360 * t);
  return LocalOffset +
         OvalSize * glm::clamp(Vec2(std::sin(angle), std::cos(angle)) * OvalFlattening, -1.f, 1.f);
}

void SpeechBubbleCalloutPositioner::SetRotationFraction(float t) {
  currentRotation_ = t;
  const float degrees = 180 - 360 * t;
  const Vec2 root = TurnAbout(kForward, degrees) * Vec3(BubbleOffset, 0);
  BubbleConnector->SetTurn(degrees);
  BubbleMove->SetPosition(BubbleConnector->Position() + root - GetPos(t));
}

void SpeechBubbleCalloutPositioner::OnFrame() {
  constexpr float kCloseEnough = 0.001f, kShareOfAFrame = 0.1f;
  const float way = std::remainder(Rotation - currentRotation_, 1.f);
  if (std::abs(way) >= kCloseEnough) SetRotationFraction(glm::fract(currentRotation_ + kShareOfAFrame * way));
}

}  // namespace Vantorel::Museum
