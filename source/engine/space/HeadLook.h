#pragma once

#include "engine/space/Pose.h"

namespace Engine {

// Turns the head of the figure on its node towards a point, on top of what its clips do. The figure faces
// along its node's forward axis, and loses interest in what is behind it.
class HeadLook : public PoseLayer {
 public:
  Ref<SpaceNode> head;
  float mostYaw = 70, mostPitch = 35;  // degrees
  // How far her neck lets it hang to a side, back and forwards, whatever clips, looks and turns add up to.
  Vec3 neck{180, 180, 180};
  float seconds = 0;  // that it takes to look somewhere else
  FIELDS(head, mostYaw, mostPitch, neck, seconds)

  Vec3 position{0};  // in the world
  float weight = 0;  // from 0, which leaves the head alone, to 1
  float aside = 0;   // degrees by which it is turned to the right besides

  // By how many degrees it is turned down and to the right by now, to look there.
  Vec3 Look() const { return look_; }

  PoseOrder Order() const override { return PoseOrder::Look; }
  void Lay(float passed) override;

 private:
  Vec3 WantedLook() const;
  Quat HeldByNeck(const Quat& turned) const;

  Vec3 look_{0}, swing_{0};  // degrees, and degrees a second
};

}  // namespace Engine
