#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The speech bubble of the host, the character who explains the game. All texts must already be translated.
// A `downwardOffset` moves the bubble down, as a fraction of the host's height.
class DialogBox : public Engine::Widget {
 public:
  static constexpr double _charSpeed = 0.02, slideInSpeed = 0.4, slideOutSpeed = 0.3;

  Engine::Ref<Engine::Text> txt, tapInstruction_txt;
  Engine::Ref<Engine::Image> bg;
  Engine::Ref<Engine::RectNode> tail, nameTag;
  FIELDS(txt, tapInstruction_txt, bg, tail, nameTag)

  bool tapInstructionOn = false;  // when the text is complete, show the hint to tap
  Action onTextWritingFinished;   // called only once
  // The bubble moves above these nodes if it would cover them. A bubble that was shown by SlideIn also leaves
  // space for an arrow above them.
  std::vector<Engine::Ref<Engine::RectNode>> nodesToKeepVisible;
  // If this is set, the bubble is not placed beside the character who speaks, but fills this rectangle,
  // except for the part that the character covers.
  Engine::Ref<Engine::RectNode> fixedPlace;

  const std::string& text() const { return txt->text; }
  void SetText(std::string text) { txt->SetText(std::move(text)); }
  void SetTapHint(std::string text) { tapInstruction_txt->SetText(std::move(text)); }

  // Slides the bubble in. After that, its text appears letter by letter.
  void SlideIn(float downwardOffset);
  // Both functions slide the bubble in with the complete message.
  void SimpleSlideIn(std::string message, float downwardOffset);
  void QuickSlideAndShow(std::string message, double secondsUntilSlideOut);
  // Replaces the text of a visible speech bubble. The new text appears letter by letter, while the character
  // beside the bubble talks.
  void SetNewText(std::string newText, Action onWritten, bool speakerClapsHandsFirst,
                  float newDownwardOffset = 0);
  void SlideOut(double seconds = slideOutSpeed);
  void Hide();

  // Immediately moves the speech bubble to its final position and shows its complete text.
  void Skip();
  // Shows the rest of the text at once. While a text from SetNewText appears letter by letter, a tap on the
  // bubble calls this function if `tapInstructionOn` is true.
  void skipDialog() { txtTween_.Complete(); }
  METHODS(skipDialog)

  void showTapInstructions();
  void hideTapInstructions();
  void lockFontSize();
  void unlockFontSize() { txt->SetAutoSize(true); }
  void FadeIn();

 private:
  void OnLateFrame() override;

  Engine::Motion StartSlidingIn(float downwardOffset);
  void StartTyping();
  void StopTyping();
  void StopTypingAndMoving();
  void RemoveCallbackForEndOfSliding() { moveTween_.OnEnd({}); }
  void UpdateLayout(float fractionOfWayToNewHeight);
  void UpdateLayoutWithoutAnimation() { UpdateLayout(1); }
  Engine::Rect RectBesideSpeaker() const;
  Engine::Rect BubbleRectInFixedPlace() const;
  Engine::Rect RectInCoordinatesOfBubble(const Engine::RectNode& node) const;
  Engine::Rect AvoidCoveringNodes(Engine::Rect bubble) const;
  void PointTailAtSpeaker();

  float downwardOffset_ = 0, gapToNodesBelow_ = 0;
  float slideProgress_ = 0;  // 0: outside the screen, 1: at its place
  float centreY_ = 0;
  Engine::Motion txtTween_, moveTween_, delayedExit_, hintFade_;
};

}  // namespace HiddenObject
