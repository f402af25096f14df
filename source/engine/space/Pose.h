#pragma once

#include "engine/space/SpaceNode.h"

namespace Engine {

// What is laid over a figure's clips, in this order: each layer finds the joints as those before it left
// them.
enum class PoseOrder {
  CatchUp,     // no joint leaps from one clip to the next
  Lean,        // with her weight
  Look,        // at something
  Reach,       // with her hands for what she works on
  Step,        // her feet find the floor
  NearCamera,  // all of her, as seats and shadows would cover her
  Hands,       // the form of her fingers
  Sway         // hats, hair and cloaks
};

// Changes a figure's joints on top of what her clips do with them. It undoes nothing: her Pose, which the
// first layer on her node brings along, puts back what has changed. A layer may also lie on the joint that it
// moves.
class PoseLayer : public SpaceComponent {
 public:
  virtual PoseOrder Order() const = 0;
  virtual void Lay(float seconds) = 0;  // since the last frame

 private:
  friend class Pose;
  void OnEnable() final;
};

// Has the layers beside it change the joints in each frame, and puts these back before clips move them again.
class Pose : public SpaceComponent {
 public:
  void Add(PoseLayer& layer);
  // At once, for whoever must find the joints as her clips left them.
  void PutBack();

 private:
  struct Joint {
    Ref<SpaceNode> node;
    Vec3 position{0};  // as her clips have it
    Quat rotation{kNoRotation};
    bool isMoved = false;
  };

  void OnStart() override { FindJoints(Self()); }
  void OnFrame() override { PutBack(); }
  void OnLateFrame() override;
  void OnDisable() override { PutBack(); }
  void FindJoints(const Node& parent);

  std::vector<Ref<PoseLayer>> layers_;
  std::vector<Joint> joints_;
};

}  // namespace Engine
