#include "hidden-object/economy/stores/MoneyStore.h"

#include "hidden-object/core/helpers/InternetCheck.h"

namespace HiddenObject {

using namespace Engine;

void MoneyStore::OnStart() {
  StoreWindow::OnStart();
  ShowPage(false);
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
  ShowPage(false);
  PopIn(popsIns, 0);
}

void MoneyStore::ShowMoreOffers() {
  if (CurrentState() != State::Open) return;
  ShowPage(true);
  audio->playPanelSFX(AudioManager::PANELS::POPUP_APPEAR);
  const bool isFirstTime = !std::exchange(moreOffersWereShown_, true);
  if (!isFirstTime && !scrollsInEveryTime) return;
  moreOffersPage->SetProgress({1, 0});
  moreOffersPage->ScrollTo({0, 0}, 1).Eased(Ease::ExpoEaseInOut);
}

void MoneyStore::ShowPage(bool second) {
  moreOffersShown_ = second;
  firstPage->SetActive(!second);
  moreOffersPage->Self().SetActive(second);
}

void MoneyStore::ShowConnectionProblem() {
  ShowError("Unable to connect to Play Store", "Please check your internet connection and try again later.",
            [this] { AnimateOut(); });
}

}  // namespace HiddenObject
