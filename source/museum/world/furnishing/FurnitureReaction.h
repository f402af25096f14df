#pragma once

#include "engine/motion/Motion.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

class ObjectPlacement;

// Moves furniture a little when a character works on it. This component is on the furniture's Body node, and
// adds its movement to that of animation clips.
class FurnitureReaction : public Engine::SpaceComponent {
 public:
  struct Movement;
  struct TouchByCharacter;

  static void Strike(ObjectPlacement& furniture, Movement furnitureMovement, const TouchByCharacter& touch);

  // Immediately stops the movement that this component adds. The caller must then reset the position,
  // rotation and scale of the furniture's Body node.
  void StopMovingFurniture();

 private:
  void OnFrame() override { UndoMovementOfFurniture(); }
  void OnLateFrame() override;
  void OnDisable() override;

  void ReactToTouch(const TouchByCharacter& touch, const Movement& furnitureMovement);
  // Returns how far the furniture should have moved after this touch, relative to its original position.
  Engine::Vec3 NextSlideTarget(const TouchByCharacter& touch, Engine::Vec3 awayFromCharacter,
                               float slideDistance) const;
  void AnimateSlideAndSize(double durationInSeconds);
  void AnimateTiltAndShake(const Movement& furnitureMovement, bool isCharacterOnLeft);
  // Undoes this component's movement, so that animation clips find the node where they left it.
  void UndoMovementOfFurniture();

  struct Pose {
    Engine::Vec3 position{0}, scale{1};
    Engine::Quat rotation{Engine::kNoRotation};
  };
  // The node's pose before this component moved it in the last frame. It is nullopt if the component hasn't
  // moved the node.
  std::optional<Pose> poseToRestoreInNextFrame_;
  Engine::Motion slideMotion_, tiltMotion_;
  Engine::Vec3 slide_{0}, slideTarget_{0};
  float fractionOfOriginalSize_ = 1, targetFractionOfOriginalSize_ = 1;
  Engine::Vec3 tiltPivot_{0}, shake_{0};
  float tilt_ = 0, squash_ = 0;
};

// The furniture's reaction to one hand movement of a character, such as a blow with a hammer.
struct FurnitureReaction::Movement {
  // Distance by which the character pushes the furniture away, or 0 if the furniture isn't pushed. The
  // furniture stays where it has been pushed. If the furniture has to get to a certain place, two pushes of
  // any distance move it there.
  float slide = 0;
  float tilt = 0;    // degrees by which the side next to the character is lifted before it falls back
  float squash = 0;  // fraction of its height by which the furniture is squashed for a moment
  float shiver = 0;  // how far the furniture shakes from side to side
  // For heaps of rubbish that a task is about to remove: the fraction of its size that the heap loses.
  float dwindle = 0;
  double seconds = 0.4;
  // Templates of the effects that appear where the character touches the furniture (atHands) and on the floor
  // (atFoot).
  std::string atHands, atFoot;
  FIELDS(slide, tilt, squash, shiver, dwindle, seconds, atHands, atFoot)
};

// One movement of a working character whose hands or tool touch the furniture, such as a blow with a hammer.
// All positions are in world coordinates.
struct FurnitureReaction::TouchByCharacter {
  Engine::Box bounds;  // of the furniture, without the shadow around it
  // The character's position, and the point where hands or a tool touch the furniture.
  Engine::Vec3 characterPosition, contactPoint;
  Engine::Vec3 furnitureOffsetToFinalPosition{0};  // 0 if the furniture is already there
};

}  // namespace Vantorel::Museum
