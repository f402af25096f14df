#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "museum/interface/story/PortraitActing.h"

namespace Vantorel::Museum {

// One side of a dialogue: who stands there, with which face, and whether she is the one who talks. It sits on
// the bust, whose pivot is the lower corner at the screen's edge.
class PortraitSide : public Engine::Widget {
 public:
  Engine::Ref<PortraitPicture> CharacterImage, FadeImage;
  // Of her face: the shut eyes, and the mouth half open, round and at rest.
  std::vector<Engine::Ref<PortraitPicture>> Parts;
  Engine::Ref<Engine::Text> CharacterName;  // its parent is the name plate
  std::vector<Engine::Ref<Engine::Graphic>> ActorTalking;
  Engine::Color CharacterTalkingColor, CharacterListeningColor;
  float CrossFadeDuration = 0.5f, CharacterTalkingScale = 1.2f, CharacterListeningScale = 1;
  Engine::KeyCurve TweenAnimationCurve = Engine::KeyCurve::EaseInOut(0, 0, 1, 1);
  FIELDS(CharacterImage, FadeImage, Parts, CharacterName, ActorTalking, CharacterTalkingColor,
         CharacterListeningColor, CrossFadeDuration, CharacterTalkingScale, CharacterListeningScale,
         TweenAnimationCurve)

  // Somebody new slides in, another face fades in, and an id below 1 leaves the side empty. Gives the seconds
  // until she is there.
  double UpdateCharacter(CharacterId actorId, int state);
  // Ends the change that is under way.
  void UpdatePortraitInstant();
  void SetTalking(bool talking);
  // A line begins that she says or hears.
  void TakeIn(bool talks);
  // Whether her mouth moves.
  void SetSpeaking(bool speaking);
  // Who stood here last, though the side may be empty now.
  CharacterId ActorId() const { return actorId_; }

 private:
  struct Face {
    AssetDefinition picture;
    std::vector<AssetDefinition> parts;
  };

  void OnCreate() override;
  void OnFrame() override;

  static std::optional<Face> FaceOf(const CharacterDefinition& character, int stateId);
  double SlideIn(bool wasEmpty);
  void CrossFade();
  Engine::Motion Slide(Engine::Vec2 pivot);
  void ShowFace();
  void UpdateNamePlate();

  CharacterId actorId_;
  int state_ = -1;
  bool isEmpty_ = true, talking_ = false;
  std::string nextName_, mood_;
  std::optional<Face> nextFace_;
  Engine::Vec2 restingPivot_{0};
  size_t partCount_ = 0;
  double blinksAt_ = 0;
  std::optional<double> speaksSince_;
  double restsAt_ = 0;  // her mouth
  PortraitActing acting_;
  Engine::Motion change_, emphasis_;
};

}  // namespace Vantorel::Museum
