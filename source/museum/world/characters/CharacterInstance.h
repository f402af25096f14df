#pragma once

#include "museum/world/characters/CharacterDataDefinition.h"
#include "museum/world/characters/SpecialChatter.h"
#include "museum/world/characters/decorations/CharacterGlow.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/orders/MoveOrders.h"
#include "museum/world/characters/props/CharacterPropManager.h"
#include "museum/world/characters/steering/BodyTurner.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

namespace Vantorel::Museum {

class AtWork;
struct FurnitureApproach;

// A character in the museum. The base class controls the character's appearance, and this class makes the
// character walk, turn and play animations. If a character that is moving gets another command to move, the
// first movement usually ends; see MoveOrders.h. Many functions return a routine that runs until the movement
// has ended. It also ends if the character is destroyed.
class CharacterInstance : public CharacterLook {
 public:
  bool allowSpecialChatters = false;
  bool DebugEyeHeight = true;  // if true, the debug drawing shows the eye height
  FIELDS_OF(CharacterLook, allowSpecialChatters, DebugEyeHeight)

  // The other components on the character's node. A character without a PropManager gets one in OnCreate.
  // FacialExpressions and Glow are null if the template doesn't contain them.
  Engine::Ref<CharacterAnimationManager> Animation;
  Engine::Ref<CharacterLocomotion> Locomotion;
  Engine::Ref<CharacterPropManager> PropManager;
  Engine::Ref<CharacterFacialExpressions> FacialExpressions;
  Engine::Ref<CharacterGlowV2> Glow;  // disabled when the character is created

  CharacterDataDefinition CharacterData;
  Engine::Ref<Engine::SpaceNode> SpeechBubbleConnector;
  std::optional<SpecialChatter> runningSpecialChatter;
  MoveOrders Movement{*this};

  // Ends the current movement. The character stays where it is.
  void Halt() { Movement.Halt(); }
  // Places the character at the position at once, or with fixToNavmesh at the nearest point of the navigation
  // mesh. The current move order continues.
  void MoveTo(Engine::Vec3 pos, bool fixToNavmesh);
  // Places the character at the position at once and ends the current move order. The character also forgets
  // its look target, and the home position to which it would have returned after a scene.
  void PlaceAt(Engine::Vec3 pos, bool fixToNavmesh);
  // Moves the character to the position at once if the camera shows neither the old position nor the new one.
  // Otherwise, the player sees the movement: the character walks if fixToNavmesh is true and a path leads to
  // the position. If it can't walk, it jumps there. If the position is too far away for a jump, the character
  // fades out and appears there.
  Engine::Routine TeleportTo(Engine::Vec3 pos, bool fixToNavmesh);
  Engine::Routine TweenPosition(Engine::Vec3 start, Engine::Vec3 end, float seconds,
                                Engine::Curve curve = {});
  // The character's current position. If the character had to leave the camera's view during a scene of the
  // story, it is the position to which the character will return after the scene.
  Engine::Vec3 Home() const { return Movement.returnPosition.value_or(Self().WorldPosition()); }
  // The position that the character will have when it has completed its current order. If the character had
  // to leave the camera's view during a scene of the story, it is the same position as Home().
  Engine::Vec3 Destination() const;
  // Returns whether the character has an order to walk. This includes the time before it starts, and walks
  // that the camera doesn't show. The steps to and from a seat (WalkPathAsync) don't count.
  bool HasWalkOrder() const { return Movement.IsWalkOrder(); }
  // Game time at which the character last appeared at a position without walking there.
  double LastPlacedTime = 0;
  // Returns whether the character is less than 0.2 units away from the position, ignoring the height.
  bool IsVeryCloseTo(Engine::Vec3 pos) const;

  // Returns whether the camera shows the middle of a character who stands at the position. `margin` is the
  // part of the picture's width and height that is excluded at each edge. A negative margin also includes
  // positions just outside the picture.
  static bool IsInPicture(Engine::Vec3 place, Engine::Vec2 margin = {-0.05f, -0.1f});
  // Returns whether furniture would hide the character's legs, hands or face from the camera if the character
  // stood at `place`. `ignoredLowerFractionOfBody` is a fraction of the eye height: everything below is
  // ignored.
  bool IsHiddenByFurnitureAt(Engine::Vec3 place, float ignoredLowerFractionOfBody = 0) const;

  void SetRotation(const Engine::Quat& rotation) { bodyTurner_.TurnTo(rotation, /*instant=*/true); }
  // Turns the character towards the target. The body turns only so far that the camera still shows the face,
  // and the head turns further. Unless `instant` is true, a walking character turns its body after the walk.
  void LookTowards(Engine::Vec3 target, bool instant);
  // Turns the character so far towards the camera that the player sees what it does.
  void TurnPartlyToCamera();
  // Turns the character's body partly towards the camera. The head turns to the look target.
  void TurnBodyToCamera();
  // Called by events of animation clips after work on furniture. The character looks at the result, and turns
  // its body so far towards the camera that the player sees its face.
  void Admire() { TurnToLookTargetOrCamera(); }
  METHODS(Admire)
  Engine::Routine TweenRotate(bool skipTween, Engine::Quat targetRotation);
  Engine::Routine TweenRotation(float targetYawDegrees, bool skipTween) {
    return TweenRotate(skipTween, Engine::FromYaw(targetYawDegrees));
  }

  // Returns nullopt if no path ends near the destination.
  std::optional<Path> GetWalkPath(Engine::Vec3 dest) const {
    return GetWalkPath(dest, Self().WorldPosition());
  }
  static std::optional<Path> GetWalkPath(Engine::Vec3 dest, Engine::Vec3 start);
  // Walks to the destination, or teleports there if no path leads to it. If the walk would take longer than
  // maxDuration seconds, the character skips the part of the path that the camera doesn't show. But it always
  // walks the last teleportEndWalkTime seconds of the path. If the camera shows the start of the path, the
  // character also walks the first teleportStartWalkTime seconds. A negative maxDuration means that there is
  // no limit.
  Engine::Routine WalkTo(Engine::Vec3 destination, float normalizedSpeed, float maxDuration,
                         float teleportStartWalkTime, float teleportEndWalkTime);
  // Walks to the destination at normal speed. If this would take longer than maxDuration seconds, the
  // character may walk faster, and may skip a part of the path that the camera doesn't show.
  Engine::Routine WalkTo(Engine::Vec3 destination, float maxDuration) {
    return WalkTo(destination, 1, maxDuration, 1, 1);
  }
  Engine::Routine WalkPathAsync(std::optional<Path> path, float normalizedSpeed, float maxDuration);
  // Lets the character walk along the path as a part of its current order to move (MoveOrder). WalkTo, in
  // contrast, cancels that order and starts a new one. The returned Waitable completes when the walk has
  // ended.
  std::shared_ptr<Engine::Waitable> BeginWalk(const Path& path, float speed, float maxDuration);

  // Plays the animation when the character has stopped walking and has finished taking out the tool for it.
  // For work on furniture, the character first steps up to the furniture. With skipIfNotIdle, the animation
  // is dropped if the character is walking, or if another animation prevents it from beginning.
  Engine::Routine PlayAnimation(std::string animationName, bool skipIfNotIdle) {
    return Play(this, std::move(animationName), skipIfNotIdle);
  }

 private:
  struct WalkParameters;

  void OnCreate() override;
  void OnDestroy() override { bodyTurner_.Stop(); }
  void FindComponentsOfCharacter();
  void SetCallbacksOfLocomotion();
  // Turns the character to its look target. If there is none, turns it at least so far that it doesn't stand
  // with its back to the camera.
  void TurnToLookTargetOrCamera();
  Engine::Routine FadeOutAndIn(float seconds);

  // Moves the character while the player is watching. The character walks if it can. If it can't, it jumps to
  // the place. If the place is too far away for a jump, the character fades out and appears there.
  Engine::Routine WalkOrJumpTo(Engine::Vec3 place, bool fixToNavmesh);
  static Engine::Routine JumpIfNearElseTeleport(MoveOrder order, Engine::Vec3 place, bool fixToNavmesh);
  static Engine::Routine AnimateJumpTo(MoveOrder order, Engine::Vec3 place);
  // Places the character at the position. If the position isn't very close, the character first fades out,
  // and then fades in at the new position.
  static Engine::Routine MoveInstantlyOrWithFade(MoveOrder order, Engine::Vec3 place, bool fixToNavmesh);
  // Moves the character in a straight line while its legs make steps. If another character is walking through
  // the destination, this one waits for a moment before it begins.
  static Engine::Routine SlideTo(MoveOrder order, Engine::Vec3 start, Engine::Vec3 destination, float seconds,
                                 Engine::Curve curve);
  static Engine::Routine WaitWhileOtherCharacterPasses(Engine::Vec3 destination, MoveOrder order);
  static Engine::Routine MoveWithSteps(MoveOrder order, Engine::Vec3 start, Engine::Vec3 end, float seconds,
                                       Engine::Curve curve);
  static Engine::Routine WalkPath(MoveOrder order, Path path, float speed, float maxDuration);
  static Engine::Routine Walk(MoveOrder order, WalkParameters parameters);
  static Engine::Routine WalkOrTeleport(MoveOrder order, WalkParameters parameters);
  static Engine::Routine WalkOrSidestepAlong(const MoveOrder& order, const WalkParameters& parameters,
                                             const Path& path);
  static Engine::Routine WalkAndSkipPartOutsidePicture(MoveOrder order, WalkParameters parameters, Path path,
                                                       float estimatedSeconds);
  static Engine::Routine Play(Engine::Ref<CharacterInstance> character, std::string animationName,
                              bool skipIfNotIdle);
  // Prepares the character for work on furniture: the character turns to the furniture and steps up to it. If
  // the furniture is too low for `workAnimation`, this parameter is changed to an animation that suits the
  // height.
  std::optional<FurnitureApproach> TurnAndStepUpToFurniture(AtWork& workOfCharacter,
                                                            std::string& workAnimation);

  struct WalkParameters {
    Engine::Vec3 destination;
    float speed, maxDuration;
    // If a walk would take longer than `maxDuration`, the character can skip the part of the path that the
    // camera doesn't show. But it always walks the last minSecondsAtEnd seconds of the path. If the camera
    // shows the start, the character also walks the first minSecondsAtStart seconds.
    float minSecondsAtStart, minSecondsAtEnd;
  };

  BodyTurner bodyTurner_{*this};
};

}  // namespace Vantorel::Museum
