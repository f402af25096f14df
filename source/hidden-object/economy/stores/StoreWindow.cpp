/*
 * Runs the life of a store window: items pop in, the player pays or leaves, and the window fades
 * out and destroys itself. state_ steers all of this. Only Open accepts a choice from a card,
 * Paying waits for the app store, Busy blocks leaving, and Closing is final. Answers that may
 * arrive late are wrapped in Guarded, because the window can be gone by then.
 */
#include "hidden-object/economy/stores/StoreWindow.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/ads/RewardedOffer.h"
#include "hidden-object/presentation/popups/AlertPanel.h"

namespace HiddenObject {

using namespace Engine;
using metagame::Api;

// Hides the items that will pop in, because the window can be drawn once before OnStart is called.
void StoreWindow::OnCreate() {
  for (const auto& item : popsIns) item->SetActive(false);
}

void StoreWindow::OnStart() {
  audio->playPanelSFX(AudioManager::PANELS::POPUP_APPEAR);
  for (const auto& button : backBtns) button->onClick.Subscribe(*this, &StoreWindow::GoBack);
  // A tap on the backdrop closes the window, but only after the opening animation. Otherwise a double tap on
  // the button that opens the window would close it again.
  onAnimationInFinished.Subscribe(*this, [this] { backdrop->onClick = [this] { GoBack(); }; });
  AnimateItemsIn(popsIns, popInDelay);
}

void StoreWindow::GoBack() {
  if (CanPlayerLeave()) GoToPreviousPage();
}

bool StoreWindow::CanPlayerLeave() const {
  // Leaving is refused in the state Busy, so an advertisement, a message or the display of
  // purchased goods can't be cut short by the back key.
  return Self().IsInteractable() && (state_ == State::Open || state_ == State::Paying);
}

void StoreWindow::AnimateOut() {
  // A second call would start another fade and raise onClosed twice.
  if (state_ == State::Closing) return;
  SetState(State::Closing);
  Self().SetInteractable(false);
  audio->playClick();
  audio->playPanelSFX(AudioManager::PANELS::POPUP_DISAPEAR);
  HideContents();
  OnClosing();
  backdrop->fadeOut(backdropOutDelay, backdropOutSeconds, [this] {
    // The window is destroyed before onClosed is raised, because StoreLayer checks in its handler
    // whether any child is left.
    Self().Destroy();
    onClosed.Raise();
  });
}

void StoreWindow::AnimateItemsIn(SequenceAnimator::Items items, double delay) {
  anim_.Destroy();
  animatingIn_ = true;
  // Remembered so that AnimateItemsOut can later hide the same items without being given a list.
  shown_ = std::move(items);
  anim_ = SequenceAnimator(shown_, delay, [this] {
    animatingIn_ = false;
    onAnimationInFinished.Raise();
  });
}

void StoreWindow::AnimateItemsOut(SequenceAnimator::Items items, Action onHidden) {
  anim_.Destroy();
  animatingIn_ = true;
  anim_.Reverse(0, std::move(onHidden), std::move(items));
}

bool StoreWindow::SpendCoins(int cost) {
  // The balance is checked before anything changes, so a refusal leaves the window in the state
  // Open. A balance equal to the cost is enough.
  if (Api::GetCoins() < cost) return false;
  SetState(State::Busy);
  Api::IncrementCoinsBalance(-cost);
  return true;
}

void StoreWindow::WatchAd(const char* location, const Reward& reward, Action onGranted, Action onDeclined) {
  SetState(State::Busy);
  const auto showRewardIfWindowExists = Guarded(*this, onGranted);
  // This callback captures no pointer to the window. The reward is granted and saved first, and
  // only the display depends on the window still existing.
  const auto giveReward = [reward, showRewardIfWindowExists] {
    Grant(reward);
    Api::CommitSave();
    showRewardIfWindowExists();
  };
  const bool isRewardedWithoutAds = AssetsManager::Instance().onPC;
  // On PC the reward comes at once, and the window stays Busy just as after a watched
  // advertisement.
  if (isRewardedWithoutAds) return giveReward();
  const auto letPlayerChooseAgain = [this] { SetState(State::Open); };
  const auto handleRefusal = [letPlayerChooseAgain, onDeclined] {
    letPlayerChooseAgain();
    CallIfSet(onDeclined);
  };
  RewardedOffer{.location = location,
                .onGranted = giveReward,
                .onDeclined = Guarded(*this, handleRefusal),
                .onUnavailable = Guarded(*this, letPlayerChooseAgain)}
      .Show();
}

// Returns a callback for an answer of the app store. It does nothing if the player has closed the window in
// the meantime.
template <class Callback>
auto StoreWindow::MakeCallbackIgnoredAfterClosing(Callback onAnswer) {
  return Guarded(*this, [this, onAnswer](const auto&... arguments) {
    // Guarded covers a destroyed window. This test covers one that is still fading out, and it
    // also drops a second answer, since the first one has already changed the state to Busy.
    if (state_ != State::Paying) return;
    SetState(State::Busy);
    onAnswer(arguments...);
  });
}

void StoreWindow::Buy(const Offer& offer, Action onPurchased) {
  // Set before the request, because an answer that arrives in any state but Paying is ignored.
  SetState(State::Paying);
  const auto onFailed = [this](const std::string& message) {
    constexpr bool kPurchaseHadBegun = true;
    OnPurchaseProblem(kPurchaseHadBegun, message);
  };
  const auto onNotStarted = [this](const std::string& message) {
    constexpr bool kPurchaseHadBegun = false;
    OnPurchaseProblem(kPurchaseHadBegun, message);
  };
  appStore->purchase(offer.storeID, MakeCallbackIgnoredAfterClosing(onPurchased),
                     MakeCallbackIgnoredAfterClosing(onFailed),
                     MakeCallbackIgnoredAfterClosing(onNotStarted));
}

void StoreWindow::OnPurchaseProblem(bool, const std::string& message) {
  ShowError("Purchase problem", message);
}

void StoreWindow::FlyCoinsTo(RectNode& target, int cost, Action onLanded) {
  // The coins are already spent, so the old balance is rebuilt by adding the cost. With 300 coins
  // left after paying 200, the HUD counts from 500 down to 300.
  hud->CountCoins(Api::GetCoins() + cost, Api::GetCoins(), 0);
  flights->AnimateOnPath(PathItemAnimator::Type3D::COIN, hud->getCoinRT(), target,
                         Guarded(*this, std::move(onLanded)));
}

void StoreWindow::ShowError(const std::string& title, const std::string& message, Action onDismissed) {
  // Busy keeps the player from leaving or buying while the alert is shown. Dismissing it returns
  // the window to Open, which is how a failed purchase lets the player choose again.
  SetState(State::Busy);
  auto& alert = Template::Load("hidden-object/stores/error")->Copy<AlertPanel>(Self());
  alert.title = Localisation::translate(title);
  alert.message = Localisation::translate(message);
  alert.onClosed = [this, onDismissed] {
    SetState(State::Open);
    CallIfSet(onDismissed);
  };
}

void StoreWindow::CloseAfter(double seconds) {
  After(seconds, [this] { AnimateOut(); });
}

void StoreWindow::SetState(State state) {
  // Late callbacks may still ask for Open or Busy during the fade. Ignoring them keeps a closing
  // window from accepting choices again.
  if (state_ == State::Closing) return;
  state_ = state;
  // Each change of state removes the loader, so it is visible only while the window is in the
  // state Paying.
  if (loader_) loader_->Destroy();
  if (state == State::Paying) loader_ = Template::Load("hidden-object/stores/loader")->Copy(Self());
}

}  // namespace HiddenObject
