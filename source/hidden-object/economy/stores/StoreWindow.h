#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/economy/purchases/Offers.h"
#include "hidden-object/economy/stores/StoreSystems.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/panels/DisabledClone.h"

namespace HiddenObject {

// The base class of all stores. The window pops in, pauses the level and accepts one purchase at a time, for
// coins, an advertisement or money. Stores are opened with StoreLayer. To create a new one, use the template
// "hidden-object/stores/picker" as an example.
class StoreWindow : public Engine::Widget, protected StoreSystems {
 public:
  Engine::Ref<DisabledClone> backdrop;
  std::vector<Engine::Ref<Engine::Button>> backBtns;
  SequenceAnimator::Items popsIns;
  double popInDelay = 0, backdropOutDelay = 0, backdropOutSeconds = 0.5;
  FIELDS(backdrop, backBtns, popsIns, popInDelay, backdropOutDelay, backdropOutSeconds)

  // Raised when the window, or another page of it, has popped in.
  Engine::Event<> onAnimationInFinished;
  // Raised when the window has closed. Not raised if the window is destroyed because the scene changes.
  Engine::Event<> onClosed;

  // Goes back one page, or closes the window if there is no previous page. Called for the back buttons, the
  // back key and taps beside the window.
  void GoBack();
  // Closes the window, even during a purchase. If it is already closing, does nothing.
  void AnimateOut();

 protected:
  enum class State {
    Open,
    Paying,  // waiting for the app store; the player can still close the window
    Busy,    // showing an advertisement, a message or the purchased goods
    Closing,
  };

  // Overrides must also call this function.
  void OnStart() override;
  // Goes back to the previous page, or closes the window if there is none.
  virtual void GoToPreviousPage() { AnimateOut(); }
  // Called when the window begins to close.
  virtual void OnClosing() {}
  // Starts the animation that hides the contents of the window. The backdrop fades out separately.
  virtual void HideContents() { AnimateItemsOut({}); }
  // Translates the message and shows it. `purchaseHadBegun` is false if the purchase could not even start.
  virtual void OnPurchaseProblem(bool purchaseHadBegun, const std::string& message);

  // Calls `onChosen` when the player taps the button of a card of this type. Taps are ignored unless the
  // window is in the state Open. Returns all cards of this type.
  template <class Card>
  std::vector<Card*> SubscribeToCards(std::function<void(Card&)> onChosen);

  void AnimateItemsIn(SequenceAnimator::Items items, double delay);
  // Hides the items of the latest call of AnimateItemsIn, and then calls `onHidden`.
  void AnimateItemsOut(Action onHidden) { AnimateItemsOut(shown_, std::move(onHidden)); }
  void AnimateItemsOut(SequenceAnimator::Items items, Action onHidden);
  bool IsAnimatingIn() const { return animatingIn_; }
  bool CanPlayerLeave() const;

  // SpendCoins, WatchAd and Buy leave the window in the state Busy if they succeed. If they fail, the player
  // can choose again.
  //
  // SpendCoins returns false if the player has too few coins. Otherwise the caller must give the player the
  // goods and save with Api::CommitSave.
  bool SpendCoins(int cost);
  // Shows an advertisement and then gives the player the reward, even if this window has been destroyed
  // meanwhile. In that case, the callbacks are not called.
  void WatchAd(const char* location, const Reward& reward, Action onGranted, Action onDeclined = {});
  void Buy(const Offer& offer, Action onPurchased);

  // Lets the coins that were just spent fly from the HUD to the target.
  void FlyCoinsTo(Engine::RectNode& target, int cost, Action onLanded);
  void ShowError(const std::string& title, const std::string& message, Action onDismissed = {});
  void CloseAfter(double seconds);

  State CurrentState() const { return state_; }
  void SetState(State state);

 private:
  void OnCreate() final;
  template <class Callback>
  auto MakeCallbackIgnoredAfterClosing(Callback onAnswer);

  State state_ = State::Open;
  bool animatingIn_ = true;
  SequenceAnimator anim_;
  SequenceAnimator::Items shown_;
  Engine::Ref<Engine::Node> loader_;
};

// Implementation

template <class Card>
std::vector<Card*> StoreWindow::SubscribeToCards(std::function<void(Card&)> onChosen) {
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
