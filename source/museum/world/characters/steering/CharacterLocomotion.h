#pragma once

#include "engine/space/TrackedComponent.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/steering/Path.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

// Walks its node along a path and tells the animator its "LocomotionSpeed". It keeps clear of the others who
// have one: it goes round them, waits for a moment until they have made way, and stops beside whoever stands
// at the path's end. A walk that takes too long is cut short, and always ends.
class CharacterLocomotion : public Engine::TrackedComponent<CharacterLocomotion, Engine::SpaceComponent> {
 public:
  float WalkSpeed = 2, RunSpeed = 4.5f;
  float CorrectionDistance = 0.5f;    // from the path; further away from it she is pulled back
  float DirectionTargetDistance = 1;  // how far ahead she aims
  float SmoothStopDistance = 0.4f;
  float DirectionCorrection = 360;  // degrees a second
  float BodyRadius = 0.42f;
  bool ApplyForwardMotion = false;
  FIELDS(WalkSpeed, RunSpeed, CorrectionDistance, DirectionTargetDistance, SmoothStopDistance,
         DirectionCorrection, BodyRadius, ApplyForwardMotion)

  Engine::Vec3 CurrentDestination{0};
  // Takes her to the end of her way when she has run out of time and that is too far to glide to.
  std::function<Engine::Routine(Engine::Vec3)> Teleport;
  // Begins to turn her round before she goes back. Who can't do that turns as she walks.
  std::function<Engine::RoutineHandle(const Engine::Quat&)> TurnRound;

  // Ends the walk before. What it returns is continued however this walk ends.
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> FollowWalkPath(Path walkPath, float normalizedSpeed,
                                                                   float maxDuration);
  void CancelWalk(bool stop);
  // Tells the others to leave a place free, since she will go there in a moment.
  void Reserve(Engine::Vec3 place) { reserved_ = place; }
  // The end of her way, or the place where she stands if she hasn't set out.
  Engine::Vec3 End() const {
    return Idle() || isTurningRound_ ? reserved_.value_or(Self().WorldPosition()) : end_;
  }
  void SkipWalk() { skipWalk_ = true; }
  bool Idle() const { return !walkComplete_; }
  // Whether she has stepped aside for somebody for whom there was no room beside her, and will be back.
  bool IsMakingWay() const { return way_.IsRunning(); }
  // Whether others have to keep clear of her, which they do unless she is hidden.
  bool IsInTheWay() const;
  // Somebody else who stands or walks at that place, or null.
  const CharacterLocomotion* WhoIsAt(Engine::Vec3 place) const;
  static constexpr float kElbowRoom = 1.5f;  // between people at rest
  // Whether somebody else stands or will stand so near to a place that one of the two would hide the other.
  bool IsTakenBy(const CharacterLocomotion& other, Engine::Vec3 place, float elbowRoom) const;
  // Whether the way to a place is clear: nobody stands on it or walks across it, nor right before or behind
  // it as we see it. `taken` are places that others will have taken by then.
  bool HasClearWayTo(Engine::Vec3 place, const std::vector<Engine::Vec3>& taken = {}) const;
  // The wanted place, or one beside it if somebody else stands there or will before she does.
  Engine::Vec3 FreePlace(Engine::Vec3 wanted, float elbowRoom = 1) const;

  float CurrentSpeed() const { return speed_; }
  void SetCurrentSpeed(float speed);
  // Has her feet step at that pace, although she stays where she is, until she is given a speed.
  void StepOnTheSpot(float pace) { steps_ = pace; }
  // In units a second. A normalised speed of 1 is walking and of 2 running.
  float GetActualSpeed(float normalizedSpeed) const;
  float EstimatePathWalkTime(float normalizedSpeed, const Path& path) const;

 private:
  struct Course {
    Engine::Vec3 heading;
    float secondsFree = 0;  // until she would touch somebody; no more than she foresees
  };

  static constexpr float kForesight = 1.5f, kLongestWait = 2.5f;  // seconds
  static constexpr float kSecondsUntilSqueezed = 1, kSecondsToSqueeze = 0.4f;

  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override { CancelWalk(false); }

  Engine::Routine Walk(Path path, float speed, double bailOutTime);
  Engine::Routine GlideTo(Engine::Vec3 end);
  void EndWalk();
  // Takes her a frame further along the path, at that speed if others let her. False once it is time to stop.
  bool Steer(const Path& path, float speed);
  bool HasStrayedFrom(const Path& path);
  void CountWait(float left, float speed);
  void TurnTowards(Engine::Vec3 heading);

  // Leads the path round everybody who stands on it, if there is room.
  Path LeadRoundOthers(Path path) const;
  const CharacterLocomotion* WhoStandsOn(const Path& path) const;  // the first on it, or null
  // The bends of a way that leads past somebody on one side, between two other bends; empty without room
  // there.
  std::vector<Engine::Vec3> PlacesBeside(const CharacterLocomotion& other, Engine::Vec3 heading, float side,
                                         Engine::Vec3 before, Engine::Vec3 after) const;
  // Where to go with the smallest turn that leads past everybody. It is counted from her direction a little
  // further on, or from her present one if a corner lies between.
  Course FindCourse(Engine::Vec3 ahead, Engine::Vec3 farAhead, float speed) const;
  // How long she can go on like that before she would touch somebody. Whoever has the right of way doesn't
  // turn aside for those who come towards her, but stops at the last moment.
  float SecondsFree(Engine::Vec3 velocity, bool mayTurn = false) const;
  float SecondsUntilTouch(const CharacterLocomotion& other, Engine::Vec3 apart, Engine::Vec3 velocity,
                          bool mayTurn) const;
  // Of any two people, only one gives way.
  bool GivesWayTo(const CharacterLocomotion& other) const;
  // Whether she keeps clear of the other. Once she has waited for too long she minds nobody and goes straight
  // on, so that nobody is ever stuck.
  bool Minds(const CharacterLocomotion& other) const;
  // Has those step aside who stand where no way leads round them, as in a door, or if she is stuck all on her
  // way.
  void AskForRoom(const Path& path, float speed, bool isStuck);
  void MakeWay(const CharacterLocomotion& walker, Engine::Vec3 onPath, Engine::Vec3 heading);
  Engine::Routine LetPast(Engine::Ref<const CharacterLocomotion> walker, Engine::Vec3 heading,
                          Engine::Vec3 aside, Engine::Vec3 home);
  Engine::Routine StepTo(Engine::Vec3 place);
  // The first by whom that place is taken, or null.
  const CharacterLocomotion* WhoTakes(Engine::Vec3 place, float elbowRoom) const;
  bool Stands() const { return IsInTheWay() && Idle(); }
  // The distance to the nearest of such people, as a share of the one that she likes to keep.
  float DistanceTo(bool (CharacterLocomotion::*are)() const) const;
  // The share of her distance that she gives up after waiting: from 0 to 1, which is shoulder to shoulder.
  float Squeezed() const;
  // Shortens a distance along our view, so that she keeps further away from whoever is behind or before her:
  // the two would melt into one shape. Squeezed people don't.
  Engine::Vec3 AsSeen(Engine::Vec3 apart) const;
  float DistanceKeptFrom(const CharacterLocomotion& other) const;

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterLook> look_;
  Engine::RoutineHandle walk_, way_;
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> walkComplete_;
  float speed_ = 0;  // of herself
  float steps_ = 0;  // of her feet on the spot
  float pace_ = 0;   // the speed as the animator knows it, which comes after those two
  bool skipWalk_ = false;
  bool isTurningRound_ = false;  // before she sets out
  Engine::Vec3 end_{0};          // of the walk
  std::optional<Engine::Vec3> reserved_;
  float freedom_ = 1;  // the share of her speed that others leave her
  float waited_ = 0;   // seconds without coming nearer to her goal
  float left_ = 0;     // the length of her way when she last came nearer
  float turning_ = 0;  // degrees a second
  double nextLook_ = 0;
};

}  // namespace Vantorel::Museum
