#pragma once

#include "engine/space/Pose.h"

namespace Engine {

// Turns the head of a character towards a point, in addition to the movements of the animation clips. The
// character faces along the forward axis of this node. A point directly behind the character is ignored.
class HeadLook : public PoseLayer {
 public:
  Ref<SpaceNode> head;
  float mostYaw = 70, mostPitch = 35;  // largest turn towards `position`, in degrees
  // The largest angles in degrees by which the head can tilt relative to the body: to a side (x), backwards
  // (y) and forwards (z). The animation clip and this class can both tilt the head, and the limits apply to
  // the total. If x is 180, the tilt isn't limited.
  Vec3 neck{180, 180, 180};
  float seconds = 0;  // after this time, about 60 % of the movement to a new point is done
  FIELDS(head, mostYaw, mostPitch, neck, seconds)

  Vec3 position{0};  // the point to look at, in world coordinates
  float weight = 0;  // from 0 (the head doesn't turn to the point) to 1
  float aside = 0;   // an additional turn to the right, in degrees

  // Returns how far the head is turned towards the point at present, in degrees: x is down, y to the right.
  Vec3 Look() const { return look_; }

  PoseOrder PoseUpdateOrder() const override { return PoseOrder::Look; }
  void ChangePose(float secondsSinceLastFrame) override;

 private:
  Vec3 TargetAngles() const;
  Quat LimitHeadRotation(const Quat& rotation) const;

  Vec3 look_{0}, angularSpeed_{0};  // in degrees, and in degrees per second
};

}  // namespace Engine
