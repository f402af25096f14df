#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The speech bubble beside the host, in which her words are typed. All texts come translated. An offset
// lowers it by that share of her height.
class DialogBox : public Engine::Widget {
 public:
  static constexpr double _charSpeed = 0.02, slideInSpeed = 0.4, slideOutSpeed = 0.3;

  Engine::Ref<Engine::Text> txt, tapInstruction_txt;
  Engine::Ref<Engine::Image> bg;
  Engine::Ref<Engine::RectNode> tail, nameTag;
  FIELDS(txt, tapInstruction_txt, bg, tail, nameTag)

  bool tapInstructionOn = false;  // the tap hint comes when the text is typed
  Action onTextWritingFinished;   // runs once
  // It rises above these, and with a typed text leaves room for an arrow over them.
  std::vector<Engine::Ref<Engine::RectNode>> keepsClearOf;
  // With one, it fills what the host leaves of that instead.
  Engine::Ref<Engine::RectNode> givenPlace;

  const std::string& text() const { return txt->text; }
  void SetText(std::string text) { txt->SetText(std::move(text)); }
  void SetBotText(std::string text) { tapInstruction_txt->SetText(std::move(text)); }

  // Types its text when it has arrived.
  void SlideIn(float offsetY);
  // These two show the message whole.
  void SimpleSlideIn(std::string message, float offsetY);
  void QuickSlideAndShow(std::string message, double slideOutDelay);
  // Typed in place, while the host talks.
  void SetNewText(std::string str, Action onWritten, bool playShortClap, float dialogOffset = 0);
  void SlideOut(double seconds = slideOutSpeed);
  void Hide();

  // To the end of the entrance and of the typing.
  void Skip();
  // A tap on the bubble does that while it types a text that a tap will leave.
  void skipDialog() { txtTween_.Complete(); }
  METHODS(skipDialog)

  void showTapInstructions();
  void hideTapInstructions();
  void lockFontSize();
  void unlockFontSize() { txt->SetAutoSize(true); }
  void FadeIn();

 private:
  void OnLateFrame() override;

  Engine::Motion Enter(float offsetY, float clearance);
  void Type();
  void StopTyping();
  void Place(float share);
  Engine::Rect BesideHost() const;
  Engine::Rect InGivenPlace() const;
  Engine::Rect InLayer(const Engine::RectNode& node) const;
  Engine::Rect ClearOfOthers(Engine::Rect bubble) const;
  void PointTailAtHost();

  float offset_ = 0, clearance_ = 0;
  float slide_ = 0;  // 0 is off the screen, 1 beside the host
  float y_ = 0;
  Engine::Motion txtTween_, moveTween_, delayedExit_, hintFade_;
};

}  // namespace HiddenObject
