/*
 * Switches between a store's two pages and looks for connection problems at the start. If the app
 * store isn't initialised, the error appears at once; otherwise an internet check follows, whose
 * answer counts only while the store is open. The HUD's energy button is off from OnStart to
 * OnDestroy.
 */
#include "hidden-object/economy/stores/MoneyStore.h"

#include "hidden-object/core/helpers/InternetCheck.h"

namespace HiddenObject {

using namespace Engine;

void MoneyStore::OnStart() {
  StoreWindow::OnStart();
  ShowMoreOffersPage(false);
  moreOffersBtn->onClick.Subscribe(*this, &MoneyStore::ShowMoreOffers);
  closeBtn->onClick.Subscribe(*this, [this] {
    if (CanPlayerLeave()) AnimateOut();
  });
  hud->toggleEnergyBtn(false);
  if (!appStore->isInitialised()) return ShowConnectionProblem();
  InternetCheck(Guarded(*this, [this](bool connected) {
    if (!connected && CurrentState() == State::Open) ShowConnectionProblem();
  }));
}

void MoneyStore::OnDestroy() {
  if (hud) hud->toggleEnergyBtn(true);
}

void MoneyStore::GoToPreviousPage() {
  if (!moreOffersShown_) return AnimateOut();
  ShowMoreOffersPage(false);
  AnimateItemsIn(popsIns, 0);
}

void MoneyStore::ShowMoreOffers() {
  if (CurrentState() != State::Open) return;
  ShowMoreOffersPage(true);
  audio->playPanelSFX(AudioManager::PANELS::POPUP_APPEAR);
  // exchange returns the old value, so the first call gets false and counts as the first time, and
  // later calls get true.
  const bool isFirstTime = !std::exchange(moreOffersWereShown_, true);
  if (!isFirstTime && !scrollsInEveryTime) return;
  // Jumps to the far end, so that the offers scroll past on the way back to the start.
  moreOffersPage->SetProgress({1, 0});
  moreOffersPage->ScrollTo({0, 0}, 1).Eased(Ease::ExpoEaseInOut);
}

void MoneyStore::ShowMoreOffersPage(bool shown) {
  moreOffersShown_ = shown;
  firstPage->SetActive(!shown);
  moreOffersPage->Self().SetActive(shown);
}

void MoneyStore::ShowConnectionProblem() {
  ShowError("Unable to connect to Play Store", "Please check your internet connection and try again later.",
            [this] { AnimateOut(); });
}

}  // namespace HiddenObject
