#pragma once

#include "engine/space/OnRoster.h"
#include "museum/world/characters/Path.h"
#include "museum/world/characters/animation/CharacterAnimationManager.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

// Walks its node along a path and round the others who have one, and tells the animator its
// "LocomotionSpeed". A walk that takes too long is cut short, and always ends at the path's end.
class CharacterLocomotion : public Engine::OnRoster<CharacterLocomotion, Engine::SpaceComponent> {
 public:
  float WalkSpeed = 2, RunSpeed = 4.5f;
  float CorrectionDistance = 0.5f;    // further from the path she is pulled back
  float DirectionTargetDistance = 1;  // how far ahead she aims
  float SmoothStopDistance = 0.4f;
  float DirectionCorrection = 360;  // degrees a second
  bool ApplyForwardMotion = false;
  FIELDS(WalkSpeed, RunSpeed, CorrectionDistance, DirectionTargetDistance, SmoothStopDistance,
         DirectionCorrection, ApplyForwardMotion)

  Engine::Vec3 CurrentDestination{0};
  // How she gets to an end that is too far to glide to.
  std::function<Engine::Routine(Engine::Vec3)> Teleport;

  // Takes the place of the walk before. What it gives is continued however this one ends.
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> FollowWalkPath(Path walkPath, float normalizedSpeed,
                                                                   float maxDuration);
  void CancelWalk(bool stop);
  void SkipWalk() { skipWalk_ = true; }
  bool Idle() const { return !walkComplete_; }

  void SetCurrentSpeed(float speed);
  // 1 is walking and 2 running.
  float GetActualSpeed(float normalizedSpeed) const;
  float EstimatePathWalkTime(float normalizedSpeed, const Path& path) const;

  // Spare: nothing calls these at present.
  float CurrentSpeed() const { return speed_; }

 private:
  void OnCreate() override { animation_ = Self().Get<CharacterAnimationManager>(); }
  void OnFrame() override;
  void OnDestroy() override { CancelWalk(false); }

  Engine::Routine Walk(Path path, float speed, double bailOutTime);
  Engine::Routine GlideTo(Engine::Vec3 end);
  void EndWalk();
  // False once it is time to stop.
  bool Steer(const Path& path);
  void UpdateSteeringOffset(Engine::Vec3 end);
  Engine::Vec3 AwayFromOthers() const;

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::RoutineHandle walk_;
  std::shared_ptr<Zelbrook::Utils::WaitForContinue> walkComplete_;
  float speed_ = 0;
  bool skipWalk_ = false;
  Engine::Vec3 steeringOffset_{0}, steeringVelocity_{0};
};

}  // namespace Vantorel::Museum
