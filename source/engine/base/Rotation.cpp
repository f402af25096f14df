/*
 * Converts between quaternions, Euler angles in degrees and directions, and measures and limits
 * turns. FromEuler fixes the order of the three rotations, and ToEuler relies on it to extract the
 * angles. Results that are built or interpolated here are normalized, so rounding errors don't
 * accumulate.
 */
#include "engine/base/Rotation.h"

namespace Engine {
namespace {

// If the horizontal part of a direction is shorter than this, the direction is almost vertical, and yaw and
// roll can't be distinguished.
constexpr float kMinHorizontalLength = 1e-3f;

float PositiveDegrees(float radians) {
  const float degrees = glm::degrees(radians);
  // A tiny negative angle such as -0.000001 is rounded to exactly 360 by the addition; fmod turns
  // this into 0.
  return degrees < 0 ? std::fmod(degrees + 360, 360.f) : degrees;
}

}  // namespace

Quat FromEuler(Vec3 degrees) {
  // The rightmost rotation is applied first: roll, then pitch, then yaw.
  return RotationAbout(kUp, degrees.y) * RotationAbout(kRight, degrees.x) *
         RotationAbout(kForward, degrees.z);
}

Vec3 ToEuler(const Quat& rotation) {
  const Vec3 right = rotation * kRight, up = rotation * kUp, forward = rotation * kForward;
  const float horizontalLength = std::hypot(forward.x, forward.z);
  const float pitch = PositiveDegrees(std::atan2(-forward.y, horizontalLength));
  // Here yaw and roll turn about the same line, so yaw gets the whole turn and roll is 0.
  if (horizontalLength < kMinHorizontalLength)
    return {pitch, PositiveDegrees(std::atan2(-right.z, right.x)), 0};
  return {pitch, PositiveDegrees(std::atan2(forward.x, forward.z)),
          PositiveDegrees(std::atan2(right.y, up.y))};
}

Quat FromYaw(float degrees) {
  return RotationAbout(kUp, degrees);
}

Quat RotationAbout(Vec3 axis, float degrees) {
  return glm::normalize(glm::angleAxis(glm::radians(degrees), DirectionOf(axis)));
}

Quat LookAlong(Vec3 direction, Vec3 up) {
  const Vec3 forward = DirectionOf(direction);
  if (forward == Vec3(0)) return kNoRotation;
  Vec3 right = DirectionOf(glm::cross(up, forward));
  // `up` is zero or parallel to the direction, so another axis has to define the right side.
  if (right == Vec3(0)) right = std::abs(forward.y) > 0.999f ? kRight : DirectionOf(glm::cross(kUp, forward));
  return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

float DegreesBetween(const Quat& a, const Quat& b) {
  const Quat difference = glm::conjugate(a) * b;
  // q and -q are the same rotation; the absolute value selects the shorter turn, from 0 to 180
  // degrees.
  return glm::degrees(
      2 * std::atan2(glm::length(Vec3(difference.x, difference.y, difference.z)), std::abs(difference.w)));
}

float DegreesBetween(Vec3 a, Vec3 b) {
  return glm::degrees(std::atan2(glm::length(glm::cross(a, b)), glm::dot(a, b)));
}

Quat Slerp(const Quat& from, const Quat& to, float fraction) {
  return glm::normalize(glm::slerp(from, to, fraction));
}

Quat RotateTowards(const Quat& from, const Quat& to, float maxDegrees) {
  const float degrees = DegreesBetween(from, to);
  // Equal rotations return here, before a division by zero. For 90 degrees and a maximum of 30,
  // the fraction is 1/3.
  return degrees <= std::max(maxDegrees, 0.f) ? to : Slerp(from, to, maxDegrees / degrees);
}

}  // namespace Engine
