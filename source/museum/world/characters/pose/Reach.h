#pragma once

#include "museum/world/characters/decorations/BlobShadow.h"
#include "museum/world/characters/pose/HandPositioner.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"
#include "museum/world/characters/work/AtWork.h"

namespace Vantorel::Museum {

// Draws a character at the furniture on which it works, with its hands on the furniture. The character's node
// stays where characters can walk, and after the work the character is drawn stepping back to it.
class Reach : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  Engine::Ref<BlobShadow> shadow;
  FIELDS(body, shadow)

  Engine::PoseOrder OrderAmongPoseLayers() const override { return Engine::PoseOrder::Reach; }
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
  float rightHandProgress_ = 0;      // how far the right hand has moved to it, from 0 to 1
};

}  // namespace Vantorel::Museum
