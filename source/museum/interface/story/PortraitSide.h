#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "museum/interface/story/PortraitActing.h"

namespace Vantorel::Museum {

// One of the two characters in a dialogue, with portrait and name. The component belongs on the node of the
// portrait. The pivot of this node must be its lower left corner if the character is on the left side of the
// screen, and its lower right corner if the character is on the right side.
class PortraitSide : public Engine::Widget {
 public:
  Engine::Ref<PortraitPicture> CharacterImage, FadeImage;
  // Pictures that cover parts of the face, in this order: closed eyes, a half-open mouth, a round mouth, and
  // a mouth at rest.
  std::vector<Engine::Ref<PortraitPicture>> Parts;
  Engine::Ref<Engine::Text> CharacterName;  // its parent is the plate behind the name
  std::vector<Engine::Ref<Engine::Graphic>> ActorTalking;
  Engine::Color CharacterTalkingColor, CharacterListeningColor;
  float CrossFadeDuration = 0.5f, CharacterTalkingScale = 1.2f, CharacterListeningScale = 1;
  Engine::KeyCurve TweenAnimationCurve = Engine::KeyCurve::EaseInOut(0, 0, 1, 1);
  FIELDS(CharacterImage, FadeImage, Parts, CharacterName, ActorTalking, CharacterTalkingColor,
         CharacterListeningColor, CrossFadeDuration, CharacterTalkingScale, CharacterListeningScale,
         TweenAnimationCurve)

  using SecondsUntilArrival = double;

  // Shows a character. `moodId` selects the portrait from the character's DialogueSlideStates. A new
  // character slides in, and another portrait of the same character fades in. If `actorId` is below 1, this
  // side of the dialogue screen becomes empty. Returns the seconds until a new character has arrived.
  SecondsUntilArrival UpdateCharacter(CharacterId actorId, int moodId);
  // Skips the rest of a slide or fade.
  void UpdatePortraitInstant() { FinishTransition(); }
  void SetCharacterTalking(bool talking);
  // Begins the portrait's movement for a new line. `isSpeaker` is true if this character speaks the line.
  void BeginGestureForSpokenLine(bool isSpeaker);
  // Starts or stops the movements of the mouth.
  void SetPortraitMouthMoving(bool isMoving);
  // The character who was shown last on this side of the dialogue screen, even if the side is empty now.
  CharacterId LastShownCharacter() const { return actorId_; }

 private:
  struct Portrait;

  void OnCreate() override;
  void OnFrame() override;

  static std::optional<Portrait> FindPortrait(const CharacterDefinition& character, int moodId);
  float ShoulderRiseFromBreathing(double now) const;
  void ScheduleNextBlink(double now);
  void BlinkAndMoveMouth(double now, const Posture& posture);
  size_t ChooseMouth(double now) const;
  void PrepareNextPortrait(const CharacterDefinition& character, int moodId);
  void ClearSideOfDialogue();
  void FinishTransition();
  SecondsUntilArrival SlideInNextCharacter(bool wasSideEmpty);
  void SlideInNextPortrait();
  void PreloadNextPortrait();
  void CrossFadeToNextPortrait();
  Engine::Vec2 PivotOutsideScreen() const;
  Engine::Motion SlideByMovingPivotTo(Engine::Vec2 pivot);
  void ShowNextPortrait();
  void HideEyelidsAndMouth();
  void HideCrossFadePicture();
  void UpdateNamePlate();

  struct Portrait {
    AssetDefinition picture;
    std::vector<AssetDefinition> parts;
  };

  CharacterId actorId_;
  int moodId_ = -1;
  bool isEmpty_ = true, talking_ = false;
  std::string nextName_, mood_;
  std::optional<Portrait> nextPortrait_;
  Engine::Vec2 restingPivot_{0};
  size_t partCount_ = 0;
  double nextBlinkTime_ = 0;
  std::optional<double> mouthMovesSince_;
  double mouthRestTime_ = 0;  // when the mouth returns to rest
  PortraitActing acting_;
  Engine::Motion transition_, emphasis_;
};

}  // namespace Vantorel::Museum
