#pragma once

#include "engine/space/HeadLook.h"
#include "engine/space/Light.h"

namespace Vantorel::Museum {

class CharacterLocomotion;

// An object that a character can hold. It is a part of the character's template, and inactive until the
// character takes it out.
class PropDefinition : public Engine::SpaceComponent {
 public:
  std::string PropName;
  // Flags of the animator that are set while the character holds the prop.
  std::vector<std::string> EnableCharacterProperties;
  // Ids of the animations for which the character needs the prop. The clips of these animations contain an
  // event at the moment when the character takes out the prop.
  std::vector<std::string> BindToAnimations;
  Engine::Ref<Engine::SpaceNode> LookTarget;
  bool OrientToLeftHand = false;
  bool KeepsUpright = false;  // true if the prop, such as a camera, stays upright when the arm turns
  // True if the character takes the prop from behind its back. Otherwise, the prop appears in the hand.
  bool IsFetched = true;
  // Too large to be hidden behind the character, so it appears and disappears outside the picture.
  bool IsLarge = false;
  // For a prop that is a tool, such as a broom: the animator's flag that is set while the character carries
  // the tool but doesn't use it.
  std::string CarriedAs;
  FIELDS(PropName, EnableCharacterProperties, BindToAnimations, LookTarget, OrientToLeftHand, KeepsUpright,
         IsFetched, IsLarge, CarriedAs)

  Engine::Ref<Engine::SpaceNode> OrientPropTarget;

  // Moves the prop from behind the character into the hand, after a delay in seconds. If IsFetched is false,
  // the prop grows in the hand instead.
  void MovePropIntoHand(double delaySeconds);
  // Puts the prop into the hand without a transition.
  void PlacePropInHandAtOnce();
  void PutPropAway();
  bool IsUsedBy(const std::string& animationId) const {
    return std::ranges::find(BindToAnimations, animationId) != BindToAnimations.end();
  }
  bool IsPropInHand() const { return progressToHand_ == 1; }
  bool IsTool() const { return !CarriedAs.empty(); }
  bool IsKeptBehindBack() const { return IsFetched && !IsLarge; }
  // Starts or stops the effects of the tool's use, such as dust or water.
  void SetToolEffectsActive(bool isActive);

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  // Animates progressToHand_ to 1 (in the hand) or 0 (put away).
  void AnimatePropToOrFromHand(bool isMovingIntoHand);
  void UpdateMoveToOrFromHand();
  void MovePropBetweenBackAndHand();
  Engine::Vec3 PositionBehindCharacter() const;

  Engine::Ref<Engine::HeadLook> holder_;
  // The prop's transform in the character's template, relative to the prop's parent node. But if KeepsUpright
  // is true, the rotation is relative to the whole character, so that the prop doesn't turn with the arm.
  Engine::Quat rotationInHand_{Engine::kNoRotation};
  Engine::Vec3 positionInHand_{0}, fullScale_{1};
  Engine::Motion move_;
  float progressToHand_ = 0;  // progress on the way to the hand, from 0 to 1
  bool isMoving_ = false, areToolEffectsActive_ = false;
};

// Lets a character read the page on this node. The point at which the character looks moves along the lines
// of the text.
class BookReadLookTarget : public Engine::SpaceComponent {
 public:
  // Offsets on the page: from the start of a line to its end, and from one line to the next.
  Engine::Vec3 LineDirection{0}, ColumnDirection{0};
  int LineCount = 1;
  float LineReadSpeed = 1;  // seconds per line
  Engine::Ref<Engine::SpaceNode> LookTarget;
  FIELDS(LineDirection, ColumnDirection, LineCount, LineReadSpeed, LookTarget)

 private:
  void OnEnable() override;
  void OnFrame() override;

  Engine::Vec3 offset_{0};
};

// Points a torch at the floor in front of the character, or at what the character looks at. This component
// belongs to the torch's node. The light shines along the downward axis of this node, and is on while the
// torch is in the hand.
class TorchAim : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceNode> Beam;  // picture of the light beam, which always faces the camera
  Engine::Ref<Engine::Torch> Light;
  FIELDS(Beam, Light)

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  void OnDisable() override { gazeWeight_ = 0; }  // forgets the previous look target
  // Returns the point at which the torch is aimed. If the blend is 0, this point is on the floor in front
  // of the character, and if it is 1, the point is near the character's look target.
  Engine::Vec3 PointToIlluminate(float floorToLookTargetBlend) const;
  void UpdateBeam(float maxLength);
  void CastShadowOfNearestCharacter();
  const CharacterLocomotion* FindNearestCharacterInBeam() const;
  void FollowCharactersGazeSmoothly(float frameSeconds);
  // Returns how much the torch is aimed at the character's look target, from 0 (not at all) to 1.
  float FloorToLookTargetBlend() const;

  Engine::Ref<PropDefinition> prop_;
  Engine::Ref<Engine::HeadLook> headLook_;
  Engine::Vec3 smoothLookTarget_{0};
  float gazeWeight_ = 0;  // follows HeadLook::weight smoothly; 0 if the character looks straight ahead
};

}  // namespace Vantorel::Museum
