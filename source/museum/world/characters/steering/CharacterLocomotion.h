#pragma once

#include "engine/space/ListedComponent.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/steering/Path.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

// Moves a character along a path and sets the number "LocomotionSpeed" of its animator. The character avoids
// others: it walks round them, waits for a moment until they have made way, and stops beside a character who
// stands at the end of the path. If a walk takes too long, the character is moved to the end of the path, so
// each walk ends.
class CharacterLocomotion : public Engine::ListedComponent<CharacterLocomotion, Engine::SpaceComponent> {
 public:
  float WalkSpeed = 2, RunSpeed = 4.5f;
  float CorrectionDistance = 0.5f;    // a character who is further from the path than this is pulled back
  float DirectionTargetDistance = 1;  // distance ahead on the path at which the character aims
  float SmoothStopDistance = 0.4f;
  float DirectionCorrection = 360;  // fastest rotation in degrees per second
  float BodyRadius = 0.42f;
  bool ApplyForwardMotion = false;
  FIELDS(WalkSpeed, RunSpeed, CorrectionDistance, DirectionTargetDistance, SmoothStopDistance,
         DirectionCorrection, BodyRadius, ApplyForwardMotion)

  Engine::Vec3 CurrentDestination{0};
  // Moves the character to the end of the path when the walk has taken too long or is skipped, and the
  // remaining distance is too great for a final step.
  std::function<Engine::Routine(Engine::Vec3)> Teleport;
  // Turns the character on the spot before it walks in another direction. If this is empty, the character
  // turns while walking.
  std::function<Engine::RoutineHandle(const Engine::Quat&)> TurnBeforeWalk;

  // Starts a walk, which ends the previous one. The returned object completes when the walk ends for any
  // reason.
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> FollowWalkPath(Path walkPath, float normalizedSpeed,
                                                                   float maxDuration);
  // If `stopWalkingAnimation` is false, the animation continues for a next walk.
  void CancelWalk(bool stopWalkingAnimation);
  void StopWalking() { CancelWalk(/*stopWalkingAnimation=*/true); }
  // Tells other characters to keep the place free, because this character will soon go there. The
  // reservation ends when a walk begins or StopWalking is called.
  void ReservePlace(Engine::Vec3 place) { reservedPlace_ = place; }
  // Returns the end of the current walk. If the character is standing or is still turning round before a
  // walk, returns the place that it has reserved, or its own position if it has reserved none.
  Engine::Vec3 EndPosition() const {
    return Idle() || isTurningRound_ ? reservedPlace_.value_or(Self().WorldPosition()) : end_;
  }
  void SkipWalk() { skipWalk_ = true; }
  bool Idle() const { return !walkComplete_; }
  // Returns whether the character has stepped aside to let another one pass, and will come back.
  bool IsSteppingAside() const { return sidestep_.IsRunning(); }
  // Returns false if the character has been faded out completely. A character outside the camera's view
  // counts as visible. Others avoid only visible characters.
  bool IsVisible() const;
  // Returns another character who stands or walks at the place, or null.
  const CharacterLocomotion* FindCharacterAt(Engine::Vec3 place) const;
  // Factors for the distance between standing characters: the smallest one and the usual one.
  static constexpr float kMinSpacing = 1, kStandingSpacing = 1.5f;
  // Returns whether the other character stands too near to the place, or will arrive there first. It is too
  // near if it and a character at the place would hide each other from the camera. `spacing` is a factor for
  // the necessary distance.
  bool IsPlaceTakenBy(const CharacterLocomotion& other, Engine::Vec3 place, float spacing) const;
  // Returns whether the character can walk to the place without coming too close to others, who may also be
  // walking. Two characters are too close if they would hide each other from the camera. `placesOfOthers` are
  // additional places at which characters will stand during the walk. If no path leads to the place, returns
  // true, because the character then appears there without walking.
  bool HasClearPathTo(Engine::Vec3 place, const std::vector<Engine::Vec3>& placesOfOthers = {}) const;
  // Returns the wanted place, or a free one beside it if another character stands there or will arrive there
  // first.
  Engine::Vec3 FindFreePlace(Engine::Vec3 wanted, float spacing = kMinSpacing) const;

  float CurrentSpeed() const { return speed_; }
  void SetCurrentSpeed(float speed);
  // Animates steps at this speed although the character stands, until SetCurrentSpeed is called.
  void AnimateSteps(float speed) { steppingSpeed_ = speed; }
  // Returns a speed in units per second. A normalizedSpeed of 1 means walking, and 2 means running.
  float GetActualSpeed(float normalizedSpeed) const;
  float EstimatePathWalkTime(float normalizedSpeed, const Path& path) const;

 private:
  struct DirectionChoice;
  enum class Purpose { ChooseDirection, ChooseSpeed };
  using CharacterCondition = bool (CharacterLocomotion::*)() const;

  static constexpr float kLookAheadSeconds = 1.5f, kMaxWaitSeconds = 2.5f;
  static constexpr float kSecondsUntilPassingClosely = 1, kSecondsToComeCloser = 0.4f;

  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override { CancelWalk(false); }

  Engine::Vec3 Position() const { return Self().WorldPosition(); }
  // Returns the path from the current position to EndPosition(). If there is no such path, the result
  // contains only the current position.
  Path RemainingPath() const;
  Engine::Routine Walk(Path path, float speed, double deadline);
  Engine::Quat RotationAfterFinalStep() const;
  Engine::Routine MakeFinalStep(Engine::Vec3 end);
  void EndWalk();
  // Updates the end of the walk and the path to it, because other characters may have moved. The walk ends
  // beside the destination if another character stands there.
  void UpdatePath(Path& path, Engine::Vec3 destination);
  bool NeedsNewPath(const Path& path);
  // Returns where the walk to the destination should end. While the character is far from the destination,
  // the end of the walk doesn't change. When the character is near, the walk ends at the destination or, if
  // another character stands there, at a free place beside it.
  Engine::Vec3 ChoosePlaceToStopNear(Engine::Vec3 destination) const;
  // Sets the character's direction and speed for this frame, so that it follows the path. The speed is lower
  // if others are in the way. The movement itself happens in OnFrame. Returns false when the character is
  // near enough to the end of the path to stop.
  bool SteerAlongPath(const Path& path, float speed);
  // Keeps the character at the height of the floor. Also keeps it near the path and out of the walls, if the
  // flags say so.
  void CorrectPosition(Engine::Vec3 nearestOnPath, bool pullsTowardsPath, bool keepsOutOfWalls);
  // Returns the direction of the path, or a direction for a detour if others are in the way.
  // `progressOnPath` is a fraction of the path's length.
  DirectionChoice ChooseDirection(const Path& path, float progressOnPath, float speed) const;
  // Turns the character in the chosen direction and adjusts its speed. If others are in the way, it may also
  // ask them to step aside.
  void Steer(const DirectionChoice& choice, const Path& path, float wantedSpeed);
  void TurnTowards(Engine::Vec3 direction);
  // Sets the wanted speed, or a lower one if the character would soon touch another one.
  void AdjustSpeed(float wantedSpeed, float secondsUntilTouchingOtherCharacter);
  void TrackProgress(float remainingDistance, float speed);
  // Reduces secondsWithoutProgress_ after the character has come nearer to its destination. If the character
  // is far from others, the value becomes 0. Otherwise, it is only limited to kSecondsUntilPassingClosely, so
  // that the character can still pass the others closely. Must not be called while the character touches
  // another one.
  void ReduceSecondsWithoutProgress(bool isFarFromOthers);
  // A faster character needs a greater distance.
  bool IsFarEnoughFromOthers(float speed) const;
  // Returns whether the character touches another one who stands still. While the character walks through
  // others because it has waited for too long, touching a walking character counts, too. The character must
  // get past all of them before it avoids others again.
  bool IsTouchingOtherCharacter() const;

  // Returns the path with detours round the characters who stand on it. If a detour round one of them isn't
  // possible, the path is unchanged from there on.
  Path FindPathAroundOthers(Path path) const;
  // Returns a path round one other character, or nullopt if there is no room or the detour is too long.
  // `points` are the points through which the path must lead. The new path's detour is added to them.
  std::optional<Path> FindPathAround(const CharacterLocomotion& other, const Path& path,
                                     std::vector<Engine::Vec3>& points) const;
  // Returns the points of a detour round the other character on one side: `side` is 1 or -1. The detour lies
  // between the points `pointBefore` and `pointAfter` of the path. The list is empty if there is no room on
  // this side.
  std::vector<Engine::Vec3> FindDetour(const CharacterLocomotion& other, Engine::Vec3 walkDirection,
                                       float side, Engine::Vec3 pointBefore, Engine::Vec3 pointAfter) const;
  // Returns whether this character has to walk round the other one, because the other one stands still.
  // Returns false if the two already touch, because it is too late for a detour then.
  bool NeedsDetourAround(const CharacterLocomotion& other) const;
  // Returns the next character on the path whom this one has to walk round, or null.
  const CharacterLocomotion* FindNextCharacterInWay(const Path& path) const;
  // Returns the best direction for avoiding others with little rotation. The search starts from
  // `directionFarAhead`, the direction to a distant point of the path, or from `directionAhead` if there is
  // no floor in that direction.
  DirectionChoice FindBestDirection(Engine::Vec3 directionAhead, Engine::Vec3 directionFarAhead,
                                    float speed) const;

  // Returns after how many seconds this character would touch another one if it kept the velocity, but at
  // most kLookAheadSeconds.
  // Characters who come towards this one and have to give way to it are usually ignored. They are included in
  // two cases:
  // - With Purpose::ChooseDirection, if this character hasn't come nearer to its destination for a moment.
  // - With Purpose::ChooseSpeed, if the two characters would touch very soon.
  float SecondsUntilTouchingOtherCharacter(Engine::Vec3 velocity,
                                           Purpose purpose = Purpose::ChooseSpeed) const;
  float SecondsUntilTouching(const CharacterLocomotion& other, Engine::Vec3 toOther, Engine::Vec3 ownVelocity,
                             Purpose purpose) const;
  // Returns whether this character has to give way to the other one. Of two characters, only one has to.
  bool HasToGiveWayTo(const CharacterLocomotion& other) const;
  // Returns whether this character avoids the other one. After waiting for too long, a character ignores all
  // others and walks straight on, so that it can't get stuck.
  bool HasToAvoid(const CharacterLocomotion& other) const;

  // Asks nearby characters who stand on the path to step aside. Usually, only characters who can't be passed
  // are asked, for example in a door. If `evenIfThereIsRoomToPass` is true, all of them are asked.
  void AskOthersToStepAside(const Path& path, float speed, bool evenIfThereIsRoomToPass);
  // Asks one standing character to step aside if it is on the path.
  void AskToLeavePath(CharacterLocomotion& other, const Path& path, bool evenIfThereIsRoomToPass);
  bool HasRoomToPass(const CharacterLocomotion& other, Engine::Vec3 nearestOnPath,
                     Engine::Vec3 walkDirection) const;
  void StepAsideFor(const CharacterLocomotion& walker, Engine::Vec3 pointOnPath, Engine::Vec3 walkDirection);
  // Moves the character to `placeAside`, and back to `home` when the walker has passed.
  Engine::Routine WaitAsideFor(Engine::Ref<const CharacterLocomotion> walker, Engine::Vec3 walkDirection,
                               Engine::Vec3 placeAside, Engine::Vec3 home);
  Engine::Routine WalkWithoutTurning(Engine::Vec3 destination);

  // Returns the first character by whom the place is taken, or null. See IsPlaceTakenBy.
  const CharacterLocomotion* FindOccupant(Engine::Vec3 place, float spacing) const;
  bool IsVisibleAndStanding() const { return IsVisible() && Idle(); }
  // Returns the distance to the nearest other character for whom `condition` is true. A distance of 1 means
  // that their bodies touch.
  float DistanceToNearestCharacter(CharacterCondition condition) const;
  // The distance between two characters whose bodies touch.
  float ContactDistance(const CharacterLocomotion& other) const { return BodyRadius + other.BodyRadius; }
  // The distance that this character keeps from the other one. It gets smaller after waiting.
  float DistanceToKeepFrom(const CharacterLocomotion& other) const;
  // Returns how much closer the character may pass others after it has waited, from 0 (the usual distance) to
  // 1 (shoulder to shoulder).
  float AllowedClosenessToOthers() const;
  // Characters one behind the other on the screen would look like one shape, so they have to keep a greater
  // distance than characters side by side. This function makes them seem nearer than they are: it returns the
  // horizontal part of an offset or velocity, shortened along the camera's view direction.
  // After a character has waited for a while, nothing is shortened any more, so that the character can pass
  // others more closely.
  Engine::Vec3 OffsetAsSeenByCamera(Engine::Vec3 worldOffset) const;

  // The horizontal distance between two positions. The component along the camera's view direction counts
  // less, as OffsetAsSeenByCamera explains.
  float DistanceAsSeenByCamera(Engine::Vec3 a, Engine::Vec3 b) const {
    return glm::length(OffsetAsSeenByCamera(a - b));
  }

  struct DirectionChoice {
    Engine::Vec3 direction;
    float secondsUntilTouchingOtherCharacter = 0;  // at most kLookAheadSeconds
    bool isDetourAroundOthers = false;
  };

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterLook> look_;
  Engine::RoutineHandle walk_, sidestep_;
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> walkComplete_;
  float speed_ = 0;          // speed of the character
  float steppingSpeed_ = 0;  // speed of the steps while the character isn't walking, for example in a turn
  float animatedSpeed_ = 0;  // speed of the animation, which gradually follows the greater of the two above
  bool skipWalk_ = false;
  bool isTurningRound_ = false;  // true while the character turns on the spot before a walk
  Engine::Vec3 end_{0};          // end position of the walk
  std::optional<Engine::Vec3> reservedPlace_;
  // The current speed as a fraction of the wanted one. It is below 1 while others are in the way.
  float speedFraction_ = 1;
  float secondsWithoutProgress_ = 0;  // seconds in which the character hasn't come nearer to its goal
  float shortestRemaining_ = 0;       // remaining distance when the character last came nearer to its goal
  float angularSpeed_ = 0;            // current rotation in degrees per second
  double nextPathCheck_ = 0;
};

}  // namespace Vantorel::Museum
