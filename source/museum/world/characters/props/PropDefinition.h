#pragma once

#include "engine/space/HeadLook.h"
#include "engine/space/Light.h"

namespace Vantorel::Museum {

// Something that a character can hold. It is a part of her figure, and inactive until she takes it out.
class PropDefinition : public Engine::SpaceComponent {
 public:
  std::string PropName;
  std::vector<std::string> EnableCharacterProperties;  // the animator's flags for her pose
  std::vector<std::string> BindToAnimations;           // these bring it out by an event
  Engine::Ref<Engine::SpaceNode> LookTarget;
  bool OrientToLeftHand = false;
  bool KeepsUpright = false;  // whatever her arm does, it stays turned as its node is in the template
  bool IsFetched = true;      // she reaches behind her for it; else it appears where she has it
  bool IsLarge = false;   // nobody can have it about her, so it comes and goes with her, out of the picture
  std::string CarriedAs;  // for a tool: the animator's flag for her pose while she isn't at work with it
  FIELDS(PropName, EnableCharacterProperties, BindToAnimations, LookTarget, OrientToLeftHand, KeepsUpright,
         IsFetched, IsLarge, CarriedAs)

  Engine::Ref<Engine::SpaceNode> OrientPropTarget;

  // Brings it from behind her into her hand, after a delay.
  void TakeOut(double seconds);
  // Has it in her hand at once.
  void BringAlong();
  void PutAway();
  bool IsFor(const std::string& animationId) const {
    return std::ranges::find(BindToAnimations, animationId) != BindToAnimations.end();
  }
  bool IsInHand() const { return inHand_ == 1; }
  // Begins or ends what it does at work, such as raising dust or letting water run.
  void Use(bool isInUse);

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  void Move(float share);
  void Fetch();

  Engine::Ref<Engine::HeadLook> holder_;
  Engine::Quat atRest_{Engine::kNoRotation};
  Engine::Vec3 place_{0}, size_{1};
  Engine::Motion move_;
  float inHand_ = 0;  // the share of its way there
  bool isOnItsWay_ = false, isInUse_ = false;
};

// Moves a look target along the lines of the book on its node.
class BookReadLookTarget : public Engine::SpaceComponent {
 public:
  Engine::Vec3 LineDirection{0}, ColumnDirection{0};  // along a line, and from one to the next
  int LineCount = 1;
  float LineReadSpeed = 1;  // seconds a line
  Engine::Ref<Engine::SpaceNode> LookTarget;
  FIELDS(LineDirection, ColumnDirection, LineCount, LineReadSpeed, LookTarget)

 private:
  void OnEnable() override;
  void OnFrame() override;

  Engine::Vec3 offset_{0};
};

// Points a torch at the floor before its holder, or at what she looks at. The torch shines along its node's
// downward axis, once she has it in her hand.
class TorchAim : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceNode> Beam;  // a flat picture, which always faces the camera
  Engine::Ref<Engine::Torch> Light;
  FIELDS(Beam, Light)

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  void OnDisable() override { follows_ = 0; }  // or it would begin with what she looked at the last time
  void Shine(float reach);
  void CastShadow();

  Engine::Ref<PropDefinition> prop_;
  Engine::Ref<Engine::HeadLook> gaze_;
  Engine::Vec3 goal_{0};
  float follows_ = 0;  // how far it follows her gaze, from 0 to 1
};

}  // namespace Vantorel::Museum
