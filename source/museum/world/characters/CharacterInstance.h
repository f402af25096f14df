#pragma once

#include "museum/world/characters/CharacterDataDefinition.h"
#include "museum/world/characters/SpecialChatter.h"
#include "museum/world/characters/decorations/CharacterGlow.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/orders/Orders.h"
#include "museum/world/characters/props/CharacterPropManager.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

namespace Vantorel::Museum {

class Footwork;

// A character in the museum: her look, and all the ways in which she gets about. Its routines may run
// anywhere, and end when she is gone. Each walk, tween or teleport takes the place of the one before.
class CharacterInstance : public CharacterLook {
 public:
  bool allowSpecialChatters = false;
  bool DebugEyeHeight = true;  // among the guide lines that developers can see
  FIELDS_OF(CharacterLook, allowSpecialChatters, DebugEyeHeight)

  // The components beside it. The first three are added when her template lacks them.
  Engine::Ref<CharacterAnimationManager> Animation;
  Engine::Ref<CharacterLocomotion> Locomotion;
  Engine::Ref<CharacterPropManager> PropManager;
  Engine::Ref<CharacterFacialExpressions> FacialExpressions;
  Engine::Ref<CharacterGlowV2> Glow;  // disabled at first

  CharacterDataDefinition CharacterData;
  Engine::Ref<Engine::SpaceNode> SpeechBubbleConnector;
  std::optional<SpecialChatter> runningSpecialChatter;  // ended with all other chatter
  Orders Told{*this};

  // Ends her move where she is.
  void Halt() { Told.Halt(); }
  // With fixToNavmesh, to the nearest place where one can stand.
  void MoveTo(Engine::Vec3 pos, bool fixToNavmesh);
  // Ends her move and leaves her there, with no home to go back to.
  void Put(Engine::Vec3 pos, bool fixToNavmesh);
  // At once where nobody sees it. Else she hurries there; where there is no way, she leaps or fades.
  Engine::Routine TeleportTo(Engine::Vec3 pos, bool fixToNavmesh);
  // She goes to one exit after the other and is hidden as soon as she is out of the picture; then she comes
  // back from beyond its edge, after so many seconds. Without exits she is gone at once.
  void StepOut(const std::vector<Engine::Vec3>& exits);
  void StepIn(Engine::Vec3 entrance, float wait = 0);
  // Where she stands, or will be back.
  Engine::Vec3 Home() const { return Told.home.value_or(Self().WorldPosition()); }
  // Her home, or where her move leads her.
  Engine::Vec3 Destination() const;
  Engine::Routine TweenPosition(Engine::Vec3 start, Engine::Vec3 end, float seconds,
                                Engine::Curve curve = {});
  // She is on her way also while she waits to set out, and where nobody sees her.
  bool IsOnHerWay() const { return Told.IsWalk(); }
  // The height doesn't matter.
  bool IsVeryCloseTo(Engine::Vec3 pos) const;

  // Whether anything of her would be seen there, or all of her within a margin.
  static bool IsInPicture(Engine::Vec3 place, Engine::Vec2 margin = {-0.05f, -0.1f});
  // Whether furniture would be before her legs, her hands or her face there, from that share of her height
  // on.
  bool IsHiddenAt(Engine::Vec3 place, float lowest = 0) const;
  static std::vector<Engine::Vec3> UnseenFirst(std::vector<Engine::Vec3> places);

  // Each turn ends the one before. Whoever walks turns once she is there.
  void SetRotation(const Engine::Quat& rotation) { BeginTurn(rotation, true); }
  // Her body turns only as far as we still see her face, and her head further.
  void LookTowards(Engine::Vec3 target, bool instant);
  void TurnHalfToUs();
  // She turns half towards the camera, and only her head turns further to what she looks at.
  void FaceAudience();
  // For the events of clips: she has done with it, and looks at it so that we see her face.
  void Admire() { Arrive(); }
  METHODS(Admire)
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
  // Without a way she is teleported. Of a walk that would take longer than maxDuration, unless that is
  // negative, she leaves out what nobody sees between so many seconds of its start and of its end.
  Engine::Routine WalkTo(Engine::Vec3 destination, float normalizedSpeed, float maxDuration,
                         float teleportStartWalkTime, float teleportEndWalkTime);
  Engine::Routine WalkPathAsync(std::optional<Path> path, float normalizedSpeed, float maxDuration);

  // Once she has stopped walking; with skipIfNotIdle, now or never.
  Engine::Routine PlayAnimation(std::string animationName, bool skipIfNotIdle) {
    return Play(this, std::move(animationName), skipIfNotIdle);
  }

 private:
  using CharacterRef = Engine::Ref<CharacterInstance>;

  struct WalkOrder {
    Engine::Vec3 destination;
    float speed, maxDuration, startSeconds, endSeconds;
  };

  void OnCreate() override;
  void OnDestroy() override { turn_.Stop(); }
  void AddTrigger();
  void BeginTurn(const Engine::Quat& rotation, bool instant);
  void StepRound(Footwork& feet, const Engine::Quat& rotation, float seconds);
  void Arrive();
  // She faces it at once, on her way there.
  void Face(Engine::Vec3 place);
  std::shared_ptr<Engine::Waitable> BeginWalk(const Path& path, float speed, float maxDuration);
  Engine::Routine Vanish(float seconds);

  static Engine::Routine Leave(Errand self, std::vector<Engine::Vec3> exits);
  static Engine::Routine Return(Errand self, Engine::Vec3 home, float wait);
  static Engine::Routine GetOver(Errand self, Engine::Vec3 place, bool fixToNavmesh);
  static Engine::Routine Teleport(Errand self, Engine::Vec3 place, bool fixToNavmesh);
  static Engine::Routine Slide(Errand self, Engine::Vec3 start, Engine::Vec3 end, float seconds,
                               Engine::Curve curve);
  static Engine::Routine Rotate(CharacterRef self, Engine::Quat rotation, bool instant);
  // She turns round before she walks the other way.
  static Engine::Routine SetOut(CharacterRef self, Engine::Quat rotation);
  static Engine::Routine WalkPath(Errand self, Path path, float speed, float maxDuration);
  static Engine::Routine Walk(Errand self, WalkOrder order);
  static Engine::Routine WalkShortened(Errand self, WalkOrder order, Path path, float estimate);
  static Engine::Routine Play(CharacterRef self, std::string animationName, bool skipIfNotIdle);

  Engine::RoutineHandle turn_;
};

}  // namespace Vantorel::Museum
