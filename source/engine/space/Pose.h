#pragma once

#include "engine/space/SpaceNode.h"

namespace Engine {

// The layers that change the pose of a character after the animation clips, in this order. Each layer starts
// with the pose that the previous ones have left.
enum class PoseOrder {
  CatchUp,     // smooths sudden movements between two clips
  Lean,        // leans the body when the character starts, stops or turns
  Look,        // turns the head towards something
  Reach,       // moves the character and its hands to the furniture on which it works
  Step,        // places the feet on the floor
  NearCamera,  // moves the character towards the camera, so that seats and shadows don't cover it
  Hands,       // shapes the fingers
  Sway         // lets hats, hair and cloaks swing
};

// Base class of components that change the joints of a character after the animation clips. A layer doesn't
// have to undo its changes: in the next frame, the character's Pose restores the positions and rotations of
// the joints before the clips move them. A layer is on the character's node or on the joint that it moves. If
// neither its node nor a parent has a Pose, the layer adds one to its node.
class PoseLayer : public SpaceComponent {
 public:
  virtual PoseOrder PoseUpdateOrder() const = 0;
  // Changes the joints for the current frame.
  virtual void ChangePose(float secondsSinceLastFrame) = 0;

 private:
  friend class Pose;
  void OnEnable() final;
};

// Lets the PoseLayers of a character change its joints in each frame, and restores the joints before the
// clips move them again.
class Pose : public SpaceComponent {
 public:
  void Add(PoseLayer& layer);
  // Immediately restores the pose from the animation clips, without the changes that the layers have made to
  // the joints.
  void RestoreJoints();

 private:
  struct Joint;

  void OnStart() override { FindJoints(Self()); }
  void OnFrame() override { RestoreJoints(); }
  void OnLateFrame() override;
  void OnDisable() override { RestoreJoints(); }
  void FindJoints(const Node& parent);
  void RememberJoints();
  void ApplyLayers();
  void MarkJointsMovedByLayers();

  struct Joint {
    Ref<SpaceNode> node;
    Vec3 position{0};  // position and rotation from the clips
    Quat rotation{kNoRotation};
    bool wasMovedByLayers = false;
  };

  std::vector<Ref<PoseLayer>> layers_;
  std::vector<Joint> joints_;
};

}  // namespace Engine
