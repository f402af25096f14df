#include "hidden-object/economy/stores/StoreLayer.h"

#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace HiddenObject {

using namespace Engine;

void StoreLayer::OnCreate() {
  Self().GetWorld().SceneLoaded.Subscribe(*this, [this](const std::string&) { DestroyAllStores(); });
}

void StoreLayer::OnFrame() {
  if (Self().Children().empty()) return;
  const Node& top = *Self().Children().back();
  auto& turns = Zelbrook::Vtui::AttentionTurns::Current();
  if (turns.HandlesBackKey(top) && turns.ConsumeBackKey()) top.Get<StoreWindow>()->GoBack();
}

void StoreLayer::OnStoreOpened(StoreWindow& store, Action onClosed) {
  Shared<GameSO>().showingStore.Take(store);
  store.onClosed.Subscribe(*this, [this, onClosed] {
    ResumeGameIfNoStoreIsOpen();
    CallIfSet(onClosed);
  });
  const bool isFirstStore = !isInUse_;
  isInUse_ = true;
  if (isFirstStore) PauseGame();
}

void StoreLayer::PauseGame() {
  const auto* tutorialStage = TutorialStage::Instance();
  const bool isTutorialVisible = tutorialStage && tutorialStage->HasBackdrop();
  if (auto* host = FindShared<AvatarControler>(); host && !isTutorialVisible)
    host->SetTemporarilyHidden(true);
  CurrencyHud& hud = *CurrencyHud::Instance();
  if (!hud.IsVisible()) {
    hudToHide_ = hud;
    hud.SlideIn();
  }
  MuseumScreens::LockMetagameCameraMovement(true);
}

void StoreLayer::ResumeGameIfNoStoreIsOpen() {
  if (!Self().Children().empty() || !std::exchange(isInUse_, false)) return;
  if (auto* host = FindShared<AvatarControler>()) host->SetTemporarilyHidden(false);
  if (const Ref hud = std::exchange(hudToHide_, nullptr)) {
    ReportInformation("StoreLayer | All stores are closed; sliding out the HUD");
    hud->SlideOut();
  }
  MuseumScreens::LockMetagameCameraMovement(false);
}

void StoreLayer::DestroyAllStores() {
  while (!Self().Children().empty()) Self().Children().back()->Destroy();
  ResumeGameIfNoStoreIsOpen();
}

}  // namespace HiddenObject
