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

// Base of every screen's controller, on the root of its panel. Override the hooks that the screen needs; they
// come in this order:
//
//   OnOpenAnimationBegin      inside the call that opens it
//   HandleIntent              right after, and again each time it is opened while it is open (IsUiUpdate)
//   OnOpenAnimationComplete
//   OnCloseAnimationBegin     inside the call that closes it
//   OnCloseAnimationComplete  then it is hidden, and whoever awaits its closing goes on
//   HandleDestroy
class UiElementInstance : public Engine::Widget {
 public:
  // For templates and other components: raised before HandleIntent, and when the panel is hidden.
  Engine::Event<> OnOpen, OnClose;
  FIELDS(OnOpen, OnClose)
  METHODS(Close, CloseStack, OpenItself, TriggerOpen, HideImmediatelyAndClose)

  void Close();
  // Closes all popups.
  void CloseStack();
  void OpenItself();
  void TriggerOpen(std::string address);
  // Closes without being seen any more. Its closing animation still takes its time.
  void HideImmediatelyAndClose();

  bool IsOpen() const { return state_ == State::Opening || state_ == State::Open; }
  // Neither coming nor going.
  bool IsIdle() const { return !currentAnimation_.Running(); }
  // While set, the back key does nothing when this is the top popup.
  bool IgnoreBackButton() const { return ignoreBackButton_; }

  const UiElementRef& Element() const { return element_; }
  VtUserInterface* UserInterface() const { return userInterface_.Get(); }
  Engine::Canvas* Canvas() const { return canvas_.Get(); }
  // What dims and blocks everything behind this panel while it is open, or none.
  Engine::Canvas* Cover() const { return cover_.Get(); }

  // It darkens the screen itself, so that the covers below it need not.
  virtual bool IsShade() const { return false; }

  // The controls that carry a UiComponentId, by that id.
  UiComponentId* TryGetComponent(std::string_view id) const;
  void RegisterComponent(UiComponentId& component);

  // Called by the user interface and its animations. A hook that throws is reported and the screen goes on.
  void TriggerIntent(const UiIntentRef& intent);
  void TriggerOnClose();
  void TriggerOpenAnimationBegin() {
    Tell([this] { OnOpenAnimationBegin(); });
  }
  void TriggerOpenAnimationComplete() {
    Tell([this] { OnOpenAnimationComplete(); });
  }
  void TriggerCloseAnimationBegin() {
    Tell([this] { OnCloseAnimationBegin(); });
  }
  void TriggerCloseAnimationComplete() {
    Tell([this] { OnCloseAnimationComplete(); });
  }

 protected:
  // A distraction that has nothing to offer stays away.
  virtual bool IsWorthShowing() const { return true; }
  // For the back key: false when there is no step back within the screen, which then closes.
  virtual bool StepBack() { return false; }
  virtual void HandleDestroy() {}
  virtual void HandleIntent(const UiIntentRef& /*intent*/) {}
  virtual void OnOpenAnimationBegin() {}
  virtual void OnOpenAnimationComplete() {}
  virtual void OnCloseAnimationBegin() {}
  virtual void OnCloseAnimationComplete() {}

  void SetIgnoreBackButton(bool ignore) { ignoreBackButton_ = ignore; }

 private:
  friend class VtUserInterface;  // which makes, opens and closes it

  enum class State { Closed, Opening, Open, Closing };

  void OnDestroy() final;
  void Tell(const std::function<void()>& hook) const;
  void ReleaseAwaitClose();

  // Its way in and out, with its cover; each ends the one before.
  void Appear(const UiAnimation& animation, const UiAnimation& coverAnimation);
  void Disappear(const UiAnimation& animation, const UiAnimation& coverAnimation,
                 std::function<void()> onGone);
  void HideAtOnce();

  UiElementRef element_;
  Engine::Ref<VtUserInterface> userInterface_;
  Engine::Ref<Engine::Canvas> canvas_, cover_;
  State state_ = State::Closed;
  bool ignoreBackButton_ = false;
  bool givesWay_ = false;  // a distraction that is away and will come back
  long shownInFrame_ = -1;
  std::vector<std::shared_ptr<UiAwaitCloseIntent>> awaitClose_;
  std::map<std::string, Engine::Ref<UiComponentId>, std::less<>> components_;
  Utils::CoroutinePlus currentAnimation_, currentCoverAnimation_;
};

}  // namespace Zelbrook::Vtui
