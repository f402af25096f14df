#include "hidden-object/economy/stores/StoreLayer.h"

#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace HiddenObject {

using namespace Engine;

void StoreLayer::OnCreate() {
  Self().GetWorld().SceneLoaded.Subscribe(*this, [this](const std::string&) { DropAll(); });
}

void StoreLayer::OnFrame() {
  if (Self().Children().empty()) return;
  const Node& top = *Self().Children().back();
  auto& turns = Zelbrook::Vtui::Turns::Current();
  if (turns.IsInFront(top) && turns.ConsumeBackKey()) top.Get<StoreWindow>()->GoBack();
}

void StoreLayer::Admit(StoreWindow& store, Action onClosed) {
  Shared<GameSO>().showingStore.Take(store);
  store.onClosed.Subscribe(*this, [this, onClosed] {
    RestoreIfEmpty();
    CallIfSet(onClosed);
  });
  if (std::exchange(inUse_, true)) return;
  const auto* lessons = TutorialStage::Instance();
  const bool isTeaching = lessons && lessons->HasBackdrop();
  if (auto* host = Provided<AvatarControler>(); host && !isTeaching) host->SetTemporarilyHidden(true);
  CurrencyHud& hud = *CurrencyHud::Instance();
  if (!hud.IsVisible()) {
    hudToHide_ = hud;
    hud.SlideIn();
  }
  MuseumScreens::LockMetagameCameraMovement(true);
}

void StoreLayer::RestoreIfEmpty() {
  if (!Self().Children().empty() || !std::exchange(inUse_, false)) return;
  if (auto* host = Provided<AvatarControler>()) host->SetTemporarilyHidden(false);
  if (const Ref hud = std::exchange(hudToHide_, nullptr)) {
    ReportInformation("CoinStoreManager | OnStoreClosed | Sliding out hud: ");
    hud->SlideOut();
  }
  MuseumScreens::LockMetagameCameraMovement(false);
}

void StoreLayer::DropAll() {
  while (!Self().Children().empty()) Self().Children().back()->Destroy();
  RestoreIfEmpty();
}

}  // namespace HiddenObject
