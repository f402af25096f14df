/*
 * Keeps the HUD, the host character and the museum camera in step with the open store windows. The
 * first store to open changes them, further stores on top change nothing, and the last one to
 * close restores them. isInUse_ marks the time in between, and hudToHide_ remembers whether the
 * HUD must slide out again.
 */
#include "hidden-object/economy/stores/StoreLayer.h"

#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace HiddenObject {

using namespace Engine;

namespace {

void HideHostCharacterOutsideTutorials() {
  const auto* tutorialStage = TutorialStage::Instance();
  // During a tutorial with a backdrop the host stays visible, even if a store opens.
  const bool isTutorialVisible = tutorialStage && tutorialStage->HasBackdrop();
  auto* hostCharacter = SharedObjectIfCreated<AvatarControler>();
  if (hostCharacter && !isTutorialVisible) hostCharacter->SetTemporarilyHidden(true);
}

}  // namespace

void StoreLayer::OnCreate() {
  Self().GetWorld().SceneLoaded.Subscribe(*this, [this](const std::string&) { DestroyAllStoreWindows(); });
}

void StoreLayer::OnFrame() {
  if (Self().Children().empty()) return;
  // The last child is the newest window, so the back key affects one store at a time, from the top
  // down.
  const Node& top = *Self().Children().back();
  auto& activities = Zelbrook::Vtui::PlayerActivityStack::Current();
  if (activities.IsBackKeyHandledBy(top) && activities.ConsumeBackKey()) top.Get<StoreWindow>()->GoBack();
}

void StoreLayer::OnStoreOpened(StoreWindow& store, Action onClosed) {
  Shared<GameSO>().showingStore.SetFor(store);
  store.onClosed.Subscribe(*this, [this, onClosed] {
    // Restoring comes before the caller's callback. If the callback opens another store, that one
    // then counts as a first store and makes its own adjustments.
    RestoreHudAndCameraIfNoStoreIsOpen();
    CallIfSet(onClosed);
  });
  const bool isFirstStore = !isInUse_;
  isInUse_ = true;
  if (isFirstStore) AdjustHudAndCameraForStores();
}

void StoreLayer::AdjustHudAndCameraForStores() {
  HideHostCharacterOutsideTutorials();
  ShowCoinsAndStars();
  MuseumScreens::LockMetagameCameraMovement(true);
}

void StoreLayer::ShowCoinsAndStars() {
  CurrencyHud& hud = *CurrencyHud::Instance();
  // A HUD that was already visible is not recorded in hudToHide_, so it stays when the stores
  // close.
  if (hud.IsVisible()) return;
  hudToHide_ = hud;
  hud.SlideIn();
}

void StoreLayer::RestoreHudAndCameraIfNoStoreIsOpen() {
  // The flag is cleared only when no window is left, and the exchange lets the restoring steps run
  // once for each period of use.
  if (!Self().Children().empty() || !std::exchange(isInUse_, false)) return;
  if (auto* host = SharedObjectIfCreated<AvatarControler>()) host->SetTemporarilyHidden(false);
  if (const Ref hud = std::exchange(hudToHide_, nullptr)) {
    ReportInformation("CoinStoreManager | OnStoreClosed | Sliding out hud: ");
    hud->SlideOut();
  }
  MuseumScreens::LockMetagameCameraMovement(false);
}

void StoreLayer::DestroyAllStoreWindows() {
  while (!Self().Children().empty()) Self().Children().back()->Destroy();
  // Windows destroyed here don't raise onClosed, so the HUD and the camera have to be restored
  // directly.
  RestoreHudAndCameraIfNoStoreIsOpen();
}

}  // namespace HiddenObject
