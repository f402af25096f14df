#include "hidden-object/economy/stores/StoreLayer.h"

#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kSecondsBetweenBackKeys = 0.6;

bool IsCovered() {
  const TutorialStage* stage = TutorialStage::Instance();
  return Shared<GameSO>().showingPopUp || (stage && stage->HasBackdrop());
}

}  // namespace

void StoreLayer::OnCreate() {
  Self().GetWorld().SceneLoaded.Subscribe(*this, [this](const std::string&) { DropAll(); });
}

void StoreLayer::OnFrame() {
  if (Self().Children().empty() || !Self().GetWorld().Get<Input>().WentDown(Key::Back)) return;
  if (backKeyPause_.IsActive() || IsCovered()) return;
  backKeyPause_ = After(kSecondsBetweenBackKeys, {});
  Self().Children().back()->Get<StoreWindow>()->GoBack();
}

void StoreLayer::Admit(StoreWindow& store, Action onClosed) {
  Shared<GameSO>().showingStore.Take(store);
  store.onClosed.Subscribe(*this, [this, onClosed] {
    RestoreIfEmpty();
    CallIfSet(onClosed);
  });
  if (std::exchange(inUse_, true)) return;
  hudWasVisible_ = CurrencyHud::Instance()->IsVisible();
  if (!hudWasVisible_) CurrencyHud::Instance()->SlideIn();
  MuseumScreens::LockMetagameCameraMovement(true);
}

void StoreLayer::RestoreIfEmpty() {
  if (!Self().Children().empty() || !std::exchange(inUse_, false)) return;
  if (!hudWasVisible_) CurrencyHud::Instance()->SlideOut();
  MuseumScreens::LockMetagameCameraMovement(false);
}

void StoreLayer::DropAll() {
  while (!Self().Children().empty()) Self().Children().back()->Destroy();
  RestoreIfEmpty();
}

}  // namespace HiddenObject
