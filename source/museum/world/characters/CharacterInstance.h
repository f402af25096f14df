#pragma once

#include "museum/world/characters/CharacterDataDefinition.h"
#include "museum/world/characters/CharacterLocomotion.h"
#include "museum/world/characters/SpecialChatter.h"
#include "museum/world/characters/animation/CharacterPropManager.h"
#include "museum/world/characters/decorations/CharacterGlow.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"
#include "museum/world/characters/look/CharacterLook.h"

namespace Vantorel::Museum {

// A character in the museum: her look, and all the ways in which she gets about. Its routines may run
// anywhere, and end when she is gone.
class CharacterInstance : public CharacterLook {
 public:
  bool allowSpecialChatters = false;
  FIELDS_OF(CharacterLook, allowSpecialChatters)

  // The components beside it. The first three are added when her template lacks them.
  Engine::Ref<CharacterAnimationManager> Animation;
  Engine::Ref<CharacterLocomotion> Locomotion;
  Engine::Ref<CharacterPropManager> PropManager;
  Engine::Ref<CharacterFacialExpressions> FacialExpressions;
  Engine::Ref<CharacterGlowV2> Glow;  // disabled at first

  CharacterDataDefinition CharacterData;
  Engine::Ref<Engine::SpaceNode> SpeechBubbleConnector;
  std::optional<SpecialChatter> runningSpecialChatter;  // ended with all other chatter

  // With fixToNavmesh, to the nearest place where one can stand.
  void MoveTo(Engine::Vec3 pos, bool fixToNavmesh);
  // The same between a fade out and a fade in.
  Engine::Routine TeleportTo(Engine::Vec3 pos, bool fixToNavmesh) {
    return Teleport(this, pos, fixToNavmesh);
  }
  Engine::Routine TweenPosition(Engine::Vec3 start, Engine::Vec3 end, float seconds,
                                Engine::Curve curve = {}) {
    return Slide(this, start, end, seconds, std::move(curve));
  }
  // Whatever the height.
  bool IsVeryCloseTo(Engine::Vec3 pos) const;

  // Each turn ends the one before.
  void SetRotation(const Engine::Quat& rotation) { BeginTurn(rotation, true); }
  void LookTowards(Engine::Vec3 target, bool instant);
  Engine::Routine TweenRotate(bool instant, Engine::Quat targetRotation) {
    return Rotate(this, targetRotation, instant);
  }
  // To a yaw in degrees.
  Engine::Routine TweenRotation(float rotation, bool instant) {
    return TweenRotate(instant, Engine::FromYaw(rotation));
  }

  // None unless it gets near.
  std::optional<Path> GetWalkPath(Engine::Vec3 dest) const {
    return GetWalkPath(dest, Self().WorldPosition());
  }
  static std::optional<Path> GetWalkPath(Engine::Vec3 dest, Engine::Vec3 start);
  Engine::Routine WalkPathAsync(std::optional<Path> path, float normalizedSpeed, float maxDuration) {
    return WalkPath(this, std::move(path), normalizedSpeed, maxDuration);
  }
  // Without a way she is teleported. Of a walk that would take longer than maxDuration, unless that is
  // negative, only so many seconds of its start and its end are shown.
  Engine::Routine WalkTo(Engine::Vec3 destination, float normalizedSpeed, float maxDuration,
                         float teleportStartWalkTime, float teleportEndWalkTime) {
    return Walk(this,
                {destination, normalizedSpeed, maxDuration, teleportStartWalkTime, teleportEndWalkTime});
  }

  // Once she has stopped walking; with skipIfNotIdle, now or never.
  Engine::Routine PlayAnimation(std::string animationName, bool skipIfNotIdle) {
    return Play(this, std::move(animationName), skipIfNotIdle);
  }

 private:
  using CharacterRef = Engine::Ref<CharacterInstance>;

  struct Errand {
    Engine::Vec3 destination;
    float speed, maxDuration, startSeconds, endSeconds;
  };

  void OnCreate() override;
  void OnDestroy() override { turn_.Stop(); }
  void AddTrigger();
  void BeginTurn(const Engine::Quat& rotation, bool instant);
  std::shared_ptr<Engine::Waitable> BeginWalk(const Path& path, float speed, float maxDuration);

  static Engine::Routine Vanish(CharacterRef self, float seconds);
  static Engine::Routine Teleport(CharacterRef self, Engine::Vec3 place, bool fixToNavmesh);
  static Engine::Routine Slide(CharacterRef self, Engine::Vec3 start, Engine::Vec3 end, float seconds,
                               Engine::Curve curve);
  static Engine::Routine Rotate(CharacterRef self, Engine::Quat rotation, bool instant);
  static Engine::Routine WalkPath(CharacterRef self, std::optional<Path> path, float speed,
                                  float maxDuration);
  static Engine::Routine Walk(CharacterRef self, Errand errand);
  static Engine::Routine WalkShortened(CharacterRef self, Errand errand, Path path, float estimate);
  static Engine::Routine Play(CharacterRef self, std::string animationName, bool skipIfNotIdle);

  Engine::RoutineHandle turn_;
  int errands_ = 0;
};

}  // namespace Vantorel::Museum
