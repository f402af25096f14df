#pragma once

#include "engine/base/Geometry.h"

// Rotations in space. Angles are degrees, clockwise as seen from the tip of their axis: a yaw of 90 turns
// forward (+z) to the right (+x), and 90 about x turns it down.

namespace Engine {

constexpr Quat kUnturned{1, 0, 0, 0};

// Turns about z, then about x, then about y.
Quat FromEuler(Vec3 degrees);
// Each from 0 to just under 360.
Vec3 ToEuler(const Quat& rotation);

Quat FromYaw(float degrees);
Quat TurnAbout(Vec3 axis, float degrees);
// Turns forward into that direction and keeps the top towards `up`; no direction gives no turn.
Quat LookAlong(Vec3 direction, Vec3 up = kUp);

// From 0 to 180.
float DegreesBetween(const Quat& a, const Quat& b);
float DegreesBetween(Vec3 a, Vec3 b);

// These two take the short way, at an even pace.
Quat Slerp(const Quat& from, const Quat& to, float share);
Quat RotateTowards(const Quat& from, const Quat& to, float mostDegrees);

}  // namespace Engine
