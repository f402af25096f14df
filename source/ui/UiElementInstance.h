#pragma once

#include "engine/canvas/Canvas.h"
#include "ui/UiElement.h"
#include "ui/UiIntent.h"
#include "utils/CoroutinePlus.h"

namespace Zelbrook::Vtui {

class VtUserInterface;
inline namespace Definitions {
class UiComponentId;
}

// The base class of every screen's controller, a component on the root node of the screen's panel. Override
// the hooks that the screen needs. They are usually called in this order:
//
//   OnOpenAnimationBegin      called within VtUserInterface::Open
//   HandleIntent              called next, and again (with IsUiUpdate) if Open is called for the open screen
//   OnOpenAnimationComplete   called when the opening animation ends (before HandleIntent if it lasts 0 s)
//   OnCloseAnimationBegin     called within VtUserInterface::Close
//   OnCloseAnimationComplete  afterwards the panel is hidden, and code that waits for its closing continues
//   HandleDestroy             if the panel is not closed by then, the two close hooks follow
class UiElementInstance : public Engine::Widget {
 public:
  // OnOpen is raised before HandleIntent, OnClose when the panel has closed. JSON templates and other
  // components can subscribe to these events.
  Engine::Event<> OnOpen, OnClose;
  FIELDS(OnOpen, OnClose)
  METHODS(Close, CloseStack, OpenItself, TriggerOpen, HideImmediatelyAndClose)

  void Close();
  void CloseStack();  // closes all popups
  void OpenItself();
  void TriggerOpen(std::string screenName);
  // Hides the panel at once and closes it. OnCloseAnimationComplete is still called only after the duration
  // of the closing animation.
  void HideImmediatelyAndClose();

  bool IsOpen() const { return state_ == State::Opening || state_ == State::Open; }
  // Returns whether no opening or closing animation is playing.
  bool IsIdle() const { return !currentAnimation_.Running(); }
  // Returns whether the back key does nothing while this is the top popup.
  bool IgnoreBackButton() const { return ignoreBackButton_; }

  const UiElementRef& Element() const { return element_; }
  VtUserInterface* UserInterface() const { return userInterface_.Get(); }
  Engine::Canvas* Canvas() const { return canvas_.Get(); }
  // The cover that dims and blocks everything behind this panel while it is open, or null.
  Engine::Canvas* Cover() const { return coverBehindPanel_.Get(); }

  // Returns whether the panel itself darkens the screen. Then the covers below it become transparent.
  virtual bool IsDarkeningScreen() const { return false; }

  // Returns the component UiComponentId with this id, or null. It is on the node of a control, such as a
  // button, so that other code can find the control.
  UiComponentId* TryGetComponent(std::string_view id) const;
  void RegisterComponent(UiComponentId& componentHoldingId);

  // VtUserInterface and the panel's animations call these functions. TriggerOnClose raises the event OnClose.
  // The others call the hooks that a screen can override, such as OnOpenAnimationBegin. If a hook throws an
  // exception, it is reported and the screen continues.
  void TriggerIntent(const UiIntentRef& screenArguments);
  void TriggerOnClose();
  void TriggerOpenAnimationBegin() {
    CallAndReportExceptions([this] { OnOpenAnimationBegin(); });
  }
  void TriggerOpenAnimationComplete() {
    CallAndReportExceptions([this] { OnOpenAnimationComplete(); });
  }
  void TriggerCloseAnimationBegin() {
    CallAndReportExceptions([this] { OnCloseAnimationBegin(); });
  }
  void TriggerCloseAnimationComplete() {
    CallAndReportExceptions([this] { OnCloseAnimationComplete(); });
  }

 protected:
  // Called only for the museum's button bars. Return false to hide the bar, for example because it has
  // nothing to show.
  virtual bool IsWorthShowing() const { return true; }
  // Handles the back key by going back one step within the screen. Returns false if there is no such step;
  // then the screen is closed.
  virtual bool GoBackOneStep() { return false; }
  virtual void HandleDestroy() {}
  virtual void HandleIntent(const UiIntentRef& /*screenArguments*/) {}
  virtual void OnOpenAnimationBegin() {}
  virtual void OnOpenAnimationComplete() {}
  virtual void OnCloseAnimationBegin() {}
  virtual void OnCloseAnimationComplete() {}

  void SetIgnoreBackButton(bool ignore) { ignoreBackButton_ = ignore; }

 private:
  friend class VtUserInterface;  // it creates, opens and closes the panels

  enum class State { Closed, Opening, Open, Closing };

  void OnDestroy() final;
  void CallAndReportExceptions(const std::function<void()>& callback) const;
  void ResumeCallersAfterClosing();

  // Play the opening or closing animation of the panel and its cover, and stop the previous one.
  void Appear(const UiAnimation& panelAnimation, const UiAnimation& darkCoverAnimation);
  void Disappear(const UiAnimation& panelAnimation, const UiAnimation& darkCoverAnimation,
                 std::function<void()> onGone);
  void HideAtOnce();

  UiElementRef element_;
  Engine::Ref<VtUserInterface> userInterface_;
  Engine::Ref<Engine::Canvas> canvas_, coverBehindPanel_;
  State state_ = State::Closed;
  bool ignoreBackButton_ = false;
  // Used only if this panel is one of the museum's button bars. True while the bar is hidden, for example by
  // the story, and will be shown again later.
  bool isTemporarilyHidden_ = false;
  long shownInFrame_ = -1;
  std::vector<std::shared_ptr<UiAwaitCloseIntent>> awaitClose_;
  std::map<std::string, Engine::Ref<UiComponentId>, std::less<>> components_;
  Utils::CoroutinePlus currentAnimation_, currentCoverAnimation_;
};

}  // namespace Zelbrook::Vtui
