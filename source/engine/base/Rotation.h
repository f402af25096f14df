#pragma once

#include "engine/base/Geometry.h"

// 3D rotations. Angles are in degrees and clockwise when seen from the tip of the axis. So a yaw (rotation
// about y) of 90 turns forward (+z) to the right (+x), and a rotation of 90 about x turns forward to straight
// down.

namespace Engine {

constexpr Quat kNoRotation{1, 0, 0, 0};

// Returns the rotation about the z axis, followed by x and then y.
Quat FromEuler(Vec3 degrees);
// Returns angles from 0 up to, but not including, 360.
Vec3 ToEuler(const Quat& rotation);

Quat FromYaw(float degrees);
Quat RotationAbout(Vec3 axis, float degrees);
// Returns the rotation that turns forward (+z) to `direction` and keeps the top side towards `up`. For a zero
// vector, returns kNoRotation.
Quat LookAlong(Vec3 direction, Vec3 up = kUp);

// Returns the angle between two rotations or directions, from 0 to 180.
float DegreesBetween(const Quat& a, const Quat& b);
float DegreesBetween(Vec3 a, Vec3 b);

// Both functions rotate in the shorter direction. `fraction` is the fraction of the whole rotation, from 0 to
// 1, and `maxDegrees` the largest angle to turn by.
Quat Slerp(const Quat& from, const Quat& to, float fraction);
Quat RotateTowards(const Quat& from, const Quat& to, float maxDegrees);

}  // namespace Engine
