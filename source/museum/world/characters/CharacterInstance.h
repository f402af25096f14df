#pragma once

#include "museum/world/characters/CharacterDataDefinition.h"
#include "museum/world/characters/SpecialChatter.h"
#include "museum/world/characters/decorations/CharacterGlow.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"
#include "museum/world/characters/look/CharacterLook.h"
#include "museum/world/characters/orders/Orders.h"
#include "museum/world/characters/props/CharacterPropManager.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"
#include "museum/world/characters/steering/Facing.h"

namespace Vantorel::Museum {

// A character in the museum: her look, and all the ways in which she gets about. Orders.h tells which of them
// ends which. Its routines may run anywhere, and end when she is gone.
class CharacterInstance : public CharacterLook {
 public:
  bool allowSpecialChatters = false;
  bool DebugEyeHeight = true;  // among the guide lines that developers can see
  FIELDS_OF(CharacterLook, allowSpecialChatters, DebugEyeHeight)

  // The components beside it. Her template may lack the last three, and then gets a PropManager.
  Engine::Ref<CharacterAnimationManager> Animation;
  Engine::Ref<CharacterLocomotion> Locomotion;
  Engine::Ref<CharacterPropManager> PropManager;
  Engine::Ref<CharacterFacialExpressions> FacialExpressions;
  Engine::Ref<CharacterGlowV2> Glow;  // disabled at first

  CharacterDataDefinition CharacterData;
  Engine::Ref<Engine::SpaceNode> SpeechBubbleConnector;
  std::optional<SpecialChatter> runningSpecialChatter;
  Orders Told{*this};

  // Ends her move where she is.
  void Halt() { Told.Halt(); }
  // Sets her down there, or with fixToNavmesh at the nearest place where one can stand. Her move goes on.
  void MoveTo(Engine::Vec3 pos, bool fixToNavmesh);
  // Sets her down and leaves her there: her move ends, and she has no home to go back to.
  void Put(Engine::Vec3 pos, bool fixToNavmesh);
  // Where nobody sees it she is there at once. Else she hurries there, and where no way leads she leaps or
  // fades.
  Engine::Routine TeleportTo(Engine::Vec3 pos, bool fixToNavmesh);
  Engine::Routine TweenPosition(Engine::Vec3 start, Engine::Vec3 end, float seconds,
                                Engine::Curve curve = {});
  // The place to which she will come back if she has stepped out of a scene, or else the one where she
  // stands.
  Engine::Vec3 Home() const { return Told.home.value_or(Self().WorldPosition()); }
  // The place where she will be once she has done as she was told.
  Engine::Vec3 Destination() const;
  // Whether she has been sent somewhere: also while she waits to set out, and where nobody sees her.
  bool IsOnHerWay() const { return Told.IsWalk(); }
  // When she was last set down somewhere, instead of walking there.
  double CameAt = 0;
  // Whether she stands there or a hand's breadth beside it, at whatever height.
  bool IsVeryCloseTo(Engine::Vec3 pos) const;

  // Whether the camera shows anything of somebody who stands there, or all of her within a margin.
  static bool IsInPicture(Engine::Vec3 place, Engine::Vec2 margin = {-0.05f, -0.1f});
  // Whether furniture would hide her legs, her hands or her face from us there. `lowest` leaves out what is
  // below that share of her height.
  bool IsHiddenAt(Engine::Vec3 place, float lowest = 0) const;

  void SetRotation(const Engine::Quat& rotation) { facing_.TurnTo(rotation, true); }
  // Her body turns only as far as we still see her face, and her head further. Whoever walks does so once she
  // is there.
  void LookTowards(Engine::Vec3 target, bool instant);
  // She turns so far towards the camera that we see what she does.
  void TurnHalfToUs();
  // She turns half towards the camera, and only her head turns further to what she looks at.
  void FaceAudience();
  // For the events of clips: she has done with her work, and looks at it so that we see her face.
  void Admire() { Arrive(); }
  METHODS(Admire)
  Engine::Routine TweenRotate(bool instant, Engine::Quat targetRotation);
  // The rotation is a yaw in degrees.
  Engine::Routine TweenRotation(float rotation, bool instant) {
    return TweenRotate(instant, Engine::FromYaw(rotation));
  }

  // There is no path if it would end too far from the destination.
  std::optional<Path> GetWalkPath(Engine::Vec3 dest) const {
    return GetWalkPath(dest, Self().WorldPosition());
  }
  static std::optional<Path> GetWalkPath(Engine::Vec3 dest, Engine::Vec3 start);
  // Without a way she is teleported. Of a walk that would take longer than maxDuration, unless that is
  // negative, she leaves out what nobody sees between so many seconds of its start and of its end.
  Engine::Routine WalkTo(Engine::Vec3 destination, float normalizedSpeed, float maxDuration,
                         float teleportStartWalkTime, float teleportEndWalkTime);
  Engine::Routine WalkPathAsync(std::optional<Path> path, float normalizedSpeed, float maxDuration);
  // Has her walk as a part of her present move. What it returns is continued when she has stopped.
  std::shared_ptr<Engine::Waitable> BeginWalk(const Path& path, float speed, float maxDuration);

  // It waits until she has stopped walking. With skipIfNotIdle it is dropped if she can't begin it now.
  Engine::Routine PlayAnimation(std::string animationName, bool skipIfNotIdle) {
    return Play(this, std::move(animationName), skipIfNotIdle);
  }

 private:
  struct WalkOrder {
    Engine::Vec3 destination;
    float speed, maxDuration, startSeconds, endSeconds;
  };

  void OnCreate() override;
  void OnDestroy() override { facing_.Stop(); }
  // She turns to what she was told to look at on her way; else nobody stands with her back to us.
  void Arrive();
  Engine::Routine Vanish(float seconds);

  static Engine::Routine GetOver(Errand self, Engine::Vec3 place, bool fixToNavmesh);
  static Engine::Routine Teleport(Errand self, Engine::Vec3 place, bool fixToNavmesh);
  static Engine::Routine Slide(Errand self, Engine::Vec3 start, Engine::Vec3 end, float seconds,
                               Engine::Curve curve);
  static Engine::Routine WalkPath(Errand self, Path path, float speed, float maxDuration);
  static Engine::Routine Walk(Errand self, WalkOrder order);
  static Engine::Routine WalkShortened(Errand self, WalkOrder order, Path path, float estimate);
  static Engine::Routine Play(Engine::Ref<CharacterInstance> self, std::string animationName,
                              bool skipIfNotIdle);

  Facing facing_{*this};
};

}  // namespace Vantorel::Museum
