#pragma once

#include "engine/space/OnRoster.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/steering/Path.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

// Walks its node along a path and tells the animator its "LocomotionSpeed". It keeps clear of the others who
// have one: it goes round them, waits for a moment until they have made way, and stops beside whoever stands
// at the path's end. A walk that takes too long is cut short, and always ends.
class CharacterLocomotion : public Engine::OnRoster<CharacterLocomotion, Engine::SpaceComponent> {
 public:
  float WalkSpeed = 2, RunSpeed = 4.5f;
  float CorrectionDistance = 0.5f;    // further from the path she is pulled back
  float DirectionTargetDistance = 1;  // how far ahead she aims
  float SmoothStopDistance = 0.4f;
  float DirectionCorrection = 360;  // degrees a second
  float BodyRadius = 0.42f;
  bool ApplyForwardMotion = false;
  FIELDS(WalkSpeed, RunSpeed, CorrectionDistance, DirectionTargetDistance, SmoothStopDistance,
         DirectionCorrection, BodyRadius, ApplyForwardMotion)

  Engine::Vec3 CurrentDestination{0};
  // How she gets to the end of her way when that is too far to glide to.
  std::function<Engine::Routine(Engine::Vec3)> Teleport;
  // How she turns round before she goes back. Who can't does so as she walks.
  std::function<Engine::Routine(Engine::Quat)> TurnRound;

  // Takes the place of the walk before. What it gives is continued however this one ends.
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> FollowWalkPath(Path walkPath, float normalizedSpeed,
                                                                   float maxDuration);
  void CancelWalk(bool stop);
  // Where she will go in a moment. Until then the others leave it free.
  void Reserve(Engine::Vec3 place) { reserved_ = place; }
  // The end of her way. Until she has set out that is where she stands.
  Engine::Vec3 End() const {
    return Idle() || isTurningRound_ ? reserved_.value_or(Self().WorldPosition()) : end_;
  }
  void SkipWalk() { skipWalk_ = true; }
  bool Idle() const { return !walkComplete_; }
  // Whether she lets somebody past for whom there is no room beside her, and will be back.
  bool IsMakingWay() const { return way_.IsRunning(); }
  // Others mind her unless she is hidden.
  bool IsInTheWay() const;
  // Somebody else who is there, if anybody.
  const CharacterLocomotion* WhoIsAt(Engine::Vec3 place) const;
  static constexpr float kElbowRoom = 1.5f;  // between people at rest
  // Whether she would hide that one there, or be hidden by her, who stands there or will before she does.
  bool IsTakenBy(const CharacterLocomotion& other, Engine::Vec3 place, float elbowRoom) const;
  // Whether nobody stands on her way there or walks across it, nor right before or behind it as we see it.
  // Others will have taken those places by then.
  bool HasClearWayTo(Engine::Vec3 place, const std::vector<Engine::Vec3>& taken = {}) const;
  // Beside whoever else stands there, or will before she does, if there is room.
  Engine::Vec3 FreePlace(Engine::Vec3 wanted, float elbowRoom = 1) const;

  float CurrentSpeed() const { return speed_; }
  void SetCurrentSpeed(float speed);
  // Her feet step at that pace until she is given a speed.
  void StepOnTheSpot(float pace) { steps_ = pace; }
  // 1 is walking and 2 running.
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
  // Goes on at that speed if others let her. False once it is time to stop.
  bool Steer(const Path& path, float speed);
  bool HasStrayedFrom(const Path& path);
  void CountWait(float left, float speed);
  void TurnTowards(Engine::Vec3 heading);

  // Round everybody who stands on it, if there is room.
  Path LeadRoundOthers(Path path) const;
  const CharacterLocomotion* WhoStandsOn(const Path& path) const;  // the first, if any
  // On that side of her, between two bends of the way; none without room there.
  std::vector<Engine::Vec3> PlacesBeside(const CharacterLocomotion& other, Engine::Vec3 heading, float side,
                                         Engine::Vec3 before, Engine::Vec3 after) const;
  // The smallest turn that leads past everybody, from where she goes or, unless that is round a corner, from
  // where she will go later.
  Course FindCourse(Engine::Vec3 ahead, Engine::Vec3 farAhead, float speed) const;
  // Who has the right of way doesn't turn aside for those who come towards her, but stops at the last moment.
  float SecondsFree(Engine::Vec3 velocity, bool mayTurn = false) const;
  float SecondsUntilTouch(const CharacterLocomotion& other, Engine::Vec3 apart, Engine::Vec3 velocity,
                          bool mayTurn) const;
  // Of any two people, only one gives way.
  bool GivesWayTo(const CharacterLocomotion& other) const;
  // Nobody once she has waited for too long: then she goes straight on, so that nobody is ever stuck.
  bool Minds(const CharacterLocomotion& other) const;
  // Of those who stand on her way where there is none round them, or else of all.
  void AskForRoom(const Path& path, float speed, bool isStuck);
  void MakeWay(const CharacterLocomotion& walker, Engine::Vec3 onPath, Engine::Vec3 heading);
  Engine::Routine LetPast(Engine::Ref<const CharacterLocomotion> walker, Engine::Vec3 heading,
                          Engine::Vec3 aside, Engine::Vec3 home);
  Engine::Routine StepTo(Engine::Vec3 place);
  // The first who takes it, if anybody does.
  const CharacterLocomotion* WhoTakes(Engine::Vec3 place, float elbowRoom) const;
  bool Stands() const { return IsInTheWay() && Idle(); }
  // To the nearest of such people, as a share of what she likes to keep.
  float DistanceTo(bool (CharacterLocomotion::*are)() const) const;
  float Squeezed() const;  // the share of it that she gives up
  // People melt into one shape when one is right behind the other, so depth counts for less, while there is
  // room.
  Engine::Vec3 AsSeen(Engine::Vec3 apart) const;
  // Shoulder to shoulder once she has waited for a second.
  float DistanceKeptFrom(const CharacterLocomotion& other) const;

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterLook> look_;
  Engine::RoutineHandle walk_, way_;
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> walkComplete_;
  float speed_ = 0, steps_ = 0;  // of herself, and of her feet on the spot
  float pace_ = 0;               // as the animator knows it
  bool skipWalk_ = false;
  bool isTurningRound_ = false;  // before she sets out
  Engine::Vec3 end_{0};          // of the walk
  std::optional<Engine::Vec3> reserved_;
  float freedom_ = 1;  // the share of her speed that others leave her
  float waited_ = 0;   // seconds without coming nearer to her goal
  float left_ = 0;     // of her way when she last did
  float turning_ = 0;  // degrees a second
  double nextLook_ = 0;
};

}  // namespace Vantorel::Museum
