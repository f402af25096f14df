/*
 * Shows and hides the HUD in one of two ways, chosen once in OnCreate: through the museum's
 * interface if that exists, otherwise by moving `hud` between two positions. Both ways record the
 * result in HUDVisible of the shared GameSO, which the counters and the energy bar read before
 * they play effects. Balance changes decide whether the store buttons are shown, and the handlers
 * for the buttons do nothing while disableInteractions is set.
 */
#include "hidden-object/economy/hud/HUDManager.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/stores/CoinStoreManager.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;

using Vantorel::RenovationGame::RenovationGameApi;
using Zelbrook::Vtui::VtUserInterface;

namespace {

constexpr double kSlideSeconds = 0.4;
// The hidden position is 120 units away, 20 more than the height of the HUD.
constexpr Vec2 kVisiblePosition{0, 0}, kHiddenPosition{0, HUDManager::kHeight * 1.2f};

}  // namespace

void HUDManager::OnCreate() {
  isPartOfMuseumUi_ = VtUserInterface::Instance() != nullptr;
  if (isPartOfMuseumUi_) return;
  hud->SetPosition(kHiddenPosition);
  game_.HUDVisible = false;
}

void HUDManager::OnStart() {
  Self().GetWorld().SceneLoaded.Subscribe(*this, [this](const std::string&) { RefreshCounters(); });
  metagame::Api::BalancesChanged().Subscribe(*this, &HUDManager::UpdateStoreButtons);
  UpdateStoreButtons();
}

Motion HUDManager::SlideTo(Vec2 position, Ease ease) {
  // An earlier slide is stopped first, so that two motions don't move the HUD at the same time.
  // The new one is returned so that callers can add a delay or an end handler.
  moveTween_.Kill();
  return moveTween_ = MoveTo(*hud, position, kSlideSeconds).Eased(ease);
}

void HUDManager::SlideIn(double delay) {
  if (isPartOfMuseumUi_) {
    RenovationGameApi::Metagame().OpenUiElement(HUDUIElement, "");
  } else {
    // The delay applies only to this slide; the museum's screen is opened without it.
    SlideTo(kVisiblePosition, Ease::BackEaseOut).Delay(delay);
  }
  ReportInformation("HUD Manager | SlideIn Setting hud visible true to game SO");
  game_.HUDVisible = true;
}

void HUDManager::SlideOut() {
  if (isPartOfMuseumUi_) {
    RenovationGameApi::Metagame().CloseUiElement(HUDUIElement);
  } else {
    // The counters are refreshed after the slide, when the HUD is out of sight, so the player
    // doesn't see the numbers jump.
    SlideTo(kHiddenPosition, Ease::BackEaseIn).OnEnd([this] { RefreshCounters(); });
  }
  ReportInformation("HUD Manager | SlideOut setting hud visible false to GameSO");
  // The flag changes when the slide begins, not when it ends, so a balance change during the slide
  // no longer flashes.
  game_.HUDVisible = false;
}

bool HUDManager::IsVisible() {
  UpdateVisibility();
  return game_.HUDVisible;
}

void HUDManager::ShowCoinStore() {
  // Each of the two stores opens only if the other isn't showing.
  if (!disableInteractions && !StoreLaunchers::IsEnergyStoreShowing()) CoinStoreManager::ShowCoinStore("hud");
}

void HUDManager::ShowEnergyStore() {
  if (!disableInteractions && !CoinStoreManager::showingStore())
    StoreLaunchers::ShowEnergyStore(StoreLaunchers::RequiredLevel::FirstLevelWithStores);
}

void HUDManager::ShowStarsInfoPopUp() {
  using namespace Zelbrook::Vtui;
  if (disableInteractions || !PlayerActivityStack::Current().CanBegin(PlayerActivity::PopUp)) return;
  UpdateVisibility();
  auto* popUps = PopUpManager::Instance();
  // The flag is set only if the pop-up manager exists. Otherwise nothing would clear it, and the
  // pop-up could never open again.
  if (!popUps || std::exchange(starsPopUpShown_, true)) return;
  popUps->ShowOutOfStars(Guarded(*this, [this] { starsPopUpShown_ = false; }));
}

void HUDManager::UpdateStoreButtons() {
  const bool storesAreAvailable = metagame::Api::GetLevel() >= StoreLaunchers::kFirstLevelWithStores;
  // The stars button isn't in this list, because it opens an explanation and not a store.
  for (const auto& button : {coinsBtn, energyBtn}) button->Self().SetActive(storesAreAvailable);
}

void HUDManager::RefreshCounters() {
  starsDisplay->Refresh();
  coinsDisplay->Refresh();
}

// Updates `HUDVisible`, because the museum can open and close the HUD without notifying this class.
void HUDManager::UpdateVisibility() {
  const VtUserInterface* screens = VtUserInterface::Instance();
  // Without the museum, the value set by SlideIn and SlideOut stands.
  if (isPartOfMuseumUi_ && screens) game_.HUDVisible = screens->IsVisible(HUDUIElement);
}

}  // namespace HiddenObject
