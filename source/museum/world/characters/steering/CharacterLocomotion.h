#pragma once

#include "engine/space/OnRoster.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/steering/Path.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

// Moves a character along a path and sets the number "LocomotionSpeed" of its animator. The character avoids
// others: it walks round them, waits for a moment until they have made way, and stops beside a character who
// stands at the end of the path. If a walk takes too long, the character is moved to the end of the path, so
// each walk ends.
class CharacterLocomotion : public Engine::OnRoster<CharacterLocomotion, Engine::SpaceComponent> {
 public:
  float WalkSpeed = 2, RunSpeed = 4.5f;
  float CorrectionDistance = 0.5f;    // from the path; a character who is further away is pulled back
  float DirectionTargetDistance = 1;  // distance ahead on the path at which the character aims
  float SmoothStopDistance = 0.4f;
  float DirectionCorrection = 360;  // fastest rotation in degrees per second
  float BodyRadius = 0.42f;
  bool ApplyForwardMotion = false;
  FIELDS(WalkSpeed, RunSpeed, CorrectionDistance, DirectionTargetDistance, SmoothStopDistance,
         DirectionCorrection, BodyRadius, ApplyForwardMotion)

  Engine::Vec3 CurrentDestination{0};
  // Moves the character to the end of the path when the walk has taken too long and the remaining distance is
  // too great for a last step.
  std::function<Engine::Routine(Engine::Vec3)> Teleport;
  // Turns the character on the spot before it walks in another direction. If this is empty, the character
  // turns while walking.
  std::function<Engine::RoutineHandle(const Engine::Quat&)> TurnBeforeWalk;

  // Starts a walk, which ends the previous one. The returned object completes when the walk ends for any
  // reason.
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> FollowWalkPath(Path walkPath, float normalizedSpeed,
                                                                   float maxDuration);
  void CancelWalk(bool stop);
  // Tells other characters to keep the place free, because this character will soon go there.
  void Reserve(Engine::Vec3 place) { reserved_ = place; }
  // The end of the current walk. Before a walk and without one, it is the reserved place, or the character's
  // position if none is reserved.
  Engine::Vec3 End() const {
    return Idle() || isTurningRound_ ? reserved_.value_or(Self().WorldPosition()) : end_;
  }
  void SkipWalk() { skipWalk_ = true; }
  bool Idle() const { return !walkComplete_; }
  // Returns whether the character has stepped aside to let another one pass, and will come back.
  bool IsSteppingAside() const { return way_.IsRunning(); }
  // Returns whether others have to avoid this character, which is the case unless it is hidden.
  bool IsObstacle() const;
  // Returns another character who stands or walks at the place, or null.
  const CharacterLocomotion* FindCharacterAt(Engine::Vec3 place) const;
  static constexpr float kStandingSpacing = 1.5f;  // factor for the distance between standing characters
  // Returns whether the other character stands so near to the place, or will stand there first, that it and a
  // character at the place would hide each other. `elbowRoom` is a factor for the distance.
  bool IsPlaceTakenBy(const CharacterLocomotion& other, Engine::Vec3 place, float spacing) const;
  // Returns whether no other character stands on the path to the place or is about to cross it. Positions
  // directly in front of the path or behind it, as seen by the camera, count too. `taken` are places where
  // others will stand by then. Without a path, the result is true.
  bool HasClearPathTo(Engine::Vec3 place, const std::vector<Engine::Vec3>& taken = {}) const;
  // Returns the wanted place, or a free one beside it if another character stands there or will arrive there
  // first.
  Engine::Vec3 FindFreePlace(Engine::Vec3 wanted, float spacing = 1) const;

  float CurrentSpeed() const { return speed_; }
  void SetCurrentSpeed(float speed);
  // Animates steps at this speed although the character stands, until SetCurrentSpeed is called.
  void StepOnTheSpot(float pace) { steps_ = pace; }
  // Returns a speed in units per second. A normalizedSpeed of 1 means walking, and 2 means running.
  float GetActualSpeed(float normalizedSpeed) const;
  float EstimatePathWalkTime(float normalizedSpeed, const Path& path) const;

 private:
  struct Course {
    Engine::Vec3 heading;
    float secondsFree = 0;  // until the character would touch another one; at most kForesight
  };

  static constexpr float kForesight = 1.5f, kLongestWait = 2.5f;  // seconds
  static constexpr float kSecondsUntilSqueezed = 1, kSecondsToSqueeze = 0.4f;

  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override { CancelWalk(false); }

  Engine::Routine Walk(Path path, float speed, double bailOutTime);
  Engine::Routine GlideTo(Engine::Vec3 end);
  void EndWalk();
  // Moves the character along the path for one frame, more slowly if others are in the way. Returns false
  // when it is time to stop.
  bool Steer(const Path& path, float speed);
  bool HasStrayedFrom(const Path& path);
  void CountWait(float left, float speed);
  void TurnTowards(Engine::Vec3 heading);

  // Returns a path that leads round the characters who stand on the given one, as far as there is room.
  Path LeadRoundOthers(Path path) const;
  const CharacterLocomotion* WhoStandsOn(const Path& path) const;  // the first character on it, or null
  // Returns the points of a detour round the other character on one side: `side` is 1 or -1. The detour lies
  // between the points `before` and `after` of the path. The list is empty if there is no room on this side.
  std::vector<Engine::Vec3> PlacesBeside(const CharacterLocomotion& other, Engine::Vec3 heading, float side,
                                         Engine::Vec3 before, Engine::Vec3 after) const;
  // Returns the best direction for avoiding others with little rotation. Rotations are relative to
  // `farAhead`, the direction to a distant point of the path, or to `ahead` if there is no floor in that
  // direction.
  Course FindCourse(Engine::Vec3 ahead, Engine::Vec3 farAhead, float speed) const;
  // Returns for how many seconds the character can keep this velocity before it would touch another one. A
  // character who has the right of way doesn't turn aside for one who comes towards it, but stops at the last
  // moment. `mayTurn` is true if the result is used to choose a direction, and false for a speed.
  float SecondsFree(Engine::Vec3 velocity, bool mayTurn = false) const;
  float SecondsUntilTouch(const CharacterLocomotion& other, Engine::Vec3 apart, Engine::Vec3 velocity,
                          bool mayTurn) const;
  // Returns whether this character has to give way to the other one. Of two characters, only one has to.
  bool GivesWayTo(const CharacterLocomotion& other) const;
  // Returns whether this character avoids the other one. After waiting for too long, a character ignores all
  // others and walks straight on, so that it can't get stuck.
  bool Minds(const CharacterLocomotion& other) const;
  // Asks standing characters near the path to step aside if there is no room to go round them, as in a door.
  // If `isStuck` is true, it asks the others on the path, too.
  void AskForRoom(const Path& path, float speed, bool isStuck);
  void MakeWay(const CharacterLocomotion& walker, Engine::Vec3 onPath, Engine::Vec3 heading);
  Engine::Routine LetPast(Engine::Ref<const CharacterLocomotion> walker, Engine::Vec3 heading,
                          Engine::Vec3 aside, Engine::Vec3 home);
  Engine::Routine StepTo(Engine::Vec3 place);
  // Returns the first character by whom the place is taken, or null. See IsTakenBy.
  const CharacterLocomotion* WhoTakes(Engine::Vec3 place, float spacing) const;
  bool Stands() const { return IsObstacle() && Idle(); }
  // Returns the distance to the nearest other character for whom the function `are` returns true. A distance
  // of 1 means that their bodies touch.
  float DistanceTo(bool (CharacterLocomotion::*are)() const) const;
  // Returns how much closer the character may pass others after it has waited, from 0 (the usual distance) to
  // 1 (shoulder to shoulder).
  float Squeezed() const;
  // Shortens an offset in the direction of the camera. So characters keep a greater distance from others in
  // front of or behind them, because the two would look like one shape. After waiting, a character no longer
  // keeps this extra distance.
  Engine::Vec3 AsSeen(Engine::Vec3 apart) const;
  float DistanceKeptFrom(const CharacterLocomotion& other) const;

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterLook> look_;
  Engine::RoutineHandle walk_, way_;
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> walkComplete_;
  float speed_ = 0;  // of the character
  float steps_ = 0;  // of steps on the spot
  float pace_ = 0;   // speed of the animation, which gradually follows the greater of the two above
  bool skipWalk_ = false;
  bool isTurningRound_ = false;  // on the spot, before a walk
  Engine::Vec3 end_{0};          // end position of the walk
  std::optional<Engine::Vec3> reserved_;
  float freedom_ = 1;  // fraction of the speed that is possible without touching others
  float waited_ = 0;   // seconds in which the character hasn't come nearer to its goal
  float left_ = 0;     // remaining distance when the character last came nearer to its goal
  float turning_ = 0;  // current rotation in degrees per second
  double nextLook_ = 0;
};

}  // namespace Vantorel::Museum
