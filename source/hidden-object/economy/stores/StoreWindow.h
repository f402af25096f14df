#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/economy/purchases/Offers.h"
#include "hidden-object/economy/stores/StorePart.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/panels/DisabledClone.h"

namespace HiddenObject {

// What all stores share: it pops in, holds the level still, takes one choice at a time, pays for it with
// coins, an advertisement or money, and closes once. StoreLayer opens it; "hidden-object/stores/picker" is
// the template to follow.
class StoreWindow : public Engine::Widget, protected StorePart {
 public:
  Engine::Ref<DisabledClone> backdrop;
  std::vector<Engine::Ref<Engine::Button>> backBtns;
  SequenceAnimator::Items popsIns;
  double popInDelay = 0, backdropOutDelay = 0, backdropOutSeconds = 0.5;
  FIELDS(backdrop, backBtns, popsIns, popInDelay, backdropOutDelay, backdropOutSeconds)

  // After every page's pop-in.
  Engine::Event<> onAnimationInFinished;
  // Raised when it is gone, unless that was with its scene.
  Engine::Event<> onClosed;

  // What the back buttons, the back key and a tap beside it do.
  void GoBack();
  // Closes it whatever it is doing. Only the first call counts.
  void AnimateOut();

 protected:
  enum class State {
    Open,
    Paying,  // the app store has the word; the window may be closed meanwhile
    Busy,    // with an advertisement, a message or with showing what was bought
    Closing,
  };

  // Who overrides this calls it too.
  void OnStart() override;
  // Leaves the page that shows; from the first one, that closes the window.
  virtual void TurnBack() { AnimateOut(); }
  // As its closing begins.
  virtual void OnClosing() {}
  // Takes what shows off the screen, before the backdrop.
  virtual void PutAway() { PopOut({}); }
  // Shows the message, which is English.
  virtual void OnPurchaseProblem(bool hadBegun, const std::string& message);

  // Subscribes to the choices among all cards of that kind, while choices are taken.
  template <class Card>
  std::vector<Card*> ListenTo(std::function<void(Card&)> onChosen);

  void PopIn(SequenceAnimator::Items items, double delay);
  // What was popped in last.
  void PopOut(Action then) { PopOut(shown_, std::move(then)); }
  void PopOut(SequenceAnimator::Items items, Action then);
  bool IsAnimatingIn() const { return animatingIn_; }
  bool CanBeLeft() const;

  // Each of these leaves the window busy when it succeeds, and open again when it does not.
  // False when there are too few; otherwise the caller grants and commits.
  bool SpendCoins(int cost);
  // The reward is granted even when the window has gone. No callback needs to be Guarded.
  void WatchAd(const char* location, const Reward& reward, Action onGranted, Action onDeclined = {});
  void Buy(const Offer& offer, Action onPurchased);

  // From the HUD to that place, for coins that were just spent.
  void FlyCoinsTo(Engine::RectNode& target, int cost, Action onLanded);
  void ShowError(const std::string& title, const std::string& message, Action onDismissed = {});
  void CloseAfter(double seconds);

  State CurrentState() const { return state_; }
  void SetState(State state);

 private:
  void OnCreate() final;

  State state_ = State::Open;
  bool animatingIn_ = true;
  SequenceAnimator anim_;
  SequenceAnimator::Items shown_;
  Engine::Ref<Engine::Node> loader_;
};

// Implementation

template <class Card>
std::vector<Card*> StoreWindow::ListenTo(std::function<void(Card&)> onChosen) {
  std::vector<Card*> cards;
  Self().GetAllInChildren(cards);
  for (Card* card : cards) {
    card->Chosen.Subscribe(*this, [=, this] {
      if (state_ == State::Open) onChosen(*card);
    });
  }
  return cards;
}

}  // namespace HiddenObject
