#include "engine/space/HeadLook.h"

#include "engine/base/Smoothing.h"

namespace Engine {

namespace {

constexpr float kStraight = 180;

// Limits an angle to the maximum `most`. Angles up to 60 % of it stay as they are. Larger ones approach the
// maximum more and more slowly, so that no movement stops suddenly.
float Within(float degrees, float most) {
  const float free = 0.6f * most, beyond = std::abs(degrees) - free;
  return beyond > 0 ? std::copysign(free + (most - free) * std::tanh(beyond / (most - free)), degrees)
                    : degrees;
}

}  // namespace

void HeadLook::Lay(float passed) {
  look_ = SmoothDamp(look_, WantedLook(), swing_, seconds, passed);
  if (look_ == Vec3(0) && aside == 0 && neck.x >= kStraight) return;
  const Quat body = Self().WorldRotation();
  const Quat turned = FromEuler(look_ + Vec3(0, aside, 0)) * glm::inverse(body) * head->WorldRotation();
  head->SetWorldRotation(body * HeldByNeck(turned));
}

Vec3 HeadLook::WantedLook() const {
  // Yaw in degrees: beyond kLastSeen the head follows the target less, and beyond kBehind not at all.
  constexpr float kLastSeen = 110, kBehind = 170;
  if (weight <= 0) return Vec3(0);
  const Vec3 towards = glm::inverse(Self().WorldRotation()) * (position - head->WorldPosition());
  const float yaw = glm::degrees(std::atan2(towards.x, towards.z));
  const float pitch = glm::degrees(std::atan2(-towards.y, std::hypot(towards.x, towards.z)));
  const float share = std::min(weight, 1.f) * (1 - glm::smoothstep(kLastSeen, kBehind, std::abs(yaw)));
  return Vec3(std::clamp(pitch, -mostPitch, mostPitch), std::clamp(yaw, -mostYaw, mostYaw), 0) * share;
}

Quat HeadLook::HeldByNeck(const Quat& turned) const {
  if (neck.x >= kStraight) return turned;
  const Vec3 angles = ToEuler(turned);
  const float pitch = std::remainder(angles.x, 360.f);
  return FromEuler({Within(pitch, pitch < 0 ? neck.y : neck.z), angles.y,
                    Within(std::remainder(angles.z, 360.f), neck.x)});
}

}  // namespace Engine
