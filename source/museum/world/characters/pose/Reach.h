#pragma once

#include "museum/world/characters/decorations/BlobShadow.h"
#include "museum/world/characters/pose/HandPositioner.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"
#include "museum/world/characters/work/AtWork.h"

namespace Vantorel::Museum {

// Moves a character's body close to the furniture on which the character works. For some kinds of work, also
// moves the hands onto the furniture. Only the visible body moves: the character's node stays where it is, in
// the walkable area. After the work, the body steps back to the node.
class Reach : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  Engine::Ref<BlobShadow> shadow;
  FIELDS(body, shadow)

  Engine::PoseOrder PoseUpdateOrder() const override { return Engine::PoseOrder::Reach; }
  void ChangePose(float frameSeconds) override;

 private:
  void OnCreate() override;
  void MoveCharactersBodyToFurniture(float frameSeconds);
  void MoveCharactersBodyWithPushedFurniture();
  void WalkBodyToWorkPosition(float frameSeconds);
  void PlayWalkAnimation(float speed);
  void KeepBothHandsOnFurniture(float frameSeconds);
  // `handhold` is the point that the right hand touches, or nullopt if the hand lets go of it.
  void MoveRightHandTo(std::optional<Engine::Vec3> handhold, float frameSeconds);

  Engine::Ref<AtWork> atWork_;
  Engine::Ref<CharacterLocomotion> locomotion_;
  Engine::Ref<Footwork> footwork_;
  std::optional<HandPositioner> hands_;
  float bothHandsProgress_ = 0;      // how far both hands have moved to the furniture, from 0 to 1
  Engine::Vec3 rightHandTarget_{0};  // position of the Handhold that the right hand touches
  float rightHandProgress_ = 0;      // how far the right hand has moved to rightHandTarget_, from 0 to 1
};

}  // namespace Vantorel::Museum
