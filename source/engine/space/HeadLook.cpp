#include "engine/space/HeadLook.h"

#include "engine/base/Smoothing.h"

namespace Engine {

namespace {

constexpr float kUnlimitedNeck = 180;

// Limits an angle to `maximum`. Angles up to 60 % of it stay as they are. Larger ones approach the maximum
// more and more slowly, so that no movement stops suddenly.
float LimitSmoothly(float degrees, float maximum) {
  const float unchangedRange = 0.6f * maximum, excess = std::abs(degrees) - unchangedRange;
  return excess > 0 ? std::copysign(unchangedRange + (maximum - unchangedRange) *
                                                         std::tanh(excess / (maximum - unchangedRange)),
                                    degrees)
                    : degrees;
}

}  // namespace

void HeadLook::ChangePose(float secondsSinceLastFrame) {
  look_ = SmoothDamp(look_, TargetAngles(), angularSpeed_, seconds, secondsSinceLastFrame);
  if (look_ == Vec3(0) && aside == 0 && neck.x >= kUnlimitedNeck) return;
  const Quat body = Self().WorldRotation();
  const Quat turned = FromEuler(look_ + Vec3(0, aside, 0)) * glm::inverse(body) * head->WorldRotation();
  head->SetWorldRotation(body * LimitHeadRotation(turned));
}

Vec3 HeadLook::TargetAngles() const {
  // Yaw of the target in degrees: beyond kFullyFollowedYaw the head follows it less and less, and beyond
  // kIgnoredYaw not at all.
  constexpr float kFullyFollowedYaw = 110, kIgnoredYaw = 170;
  if (weight <= 0) return Vec3(0);
  const Vec3 targetPosition = position;
  const Vec3 localDirection = glm::inverse(Self().WorldRotation()) * (targetPosition - head->WorldPosition());
  const float horizontalLength = std::hypot(localDirection.x, localDirection.z);
  const float yaw = glm::degrees(std::atan2(localDirection.x, localDirection.z));
  const float pitch = glm::degrees(std::atan2(-localDirection.y, horizontalLength));
  const float followedFraction =
      std::min(weight, 1.f) * (1 - glm::smoothstep(kFullyFollowedYaw, kIgnoredYaw, std::abs(yaw)));
  const Vec3 limitedAngles(std::clamp(pitch, -mostPitch, mostPitch), std::clamp(yaw, -mostYaw, mostYaw), 0);
  return limitedAngles * followedFraction;
}

Quat HeadLook::LimitHeadRotation(const Quat& rotation) const {
  if (neck.x >= kUnlimitedNeck) return rotation;
  const Vec3 angles = ToEuler(rotation);
  const float pitch = std::remainder(angles.x, 360.f);
  return FromEuler({LimitSmoothly(pitch, pitch < 0 ? neck.y : neck.z), angles.y,
                    LimitSmoothly(std::remainder(angles.z, 360.f), neck.x)});
}

}  // namespace Engine
