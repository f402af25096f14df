#include "ui/UiElementInstance.h"

#include "engine/base/Report.h"
#include "ui/UiComponentId.h"
#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui {

using namespace Engine;

void UiElementInstance::Close() {
  if (userInterface_) userInterface_->Close(*this);
}

void UiElementInstance::CloseStack() {
  if (userInterface_) userInterface_->CloseAllPopups();
}

void UiElementInstance::OpenItself() {
  TriggerOpen(element_->Address());
}

void UiElementInstance::TriggerOpen(std::string address) {
  if (userInterface_) userInterface_->TriggerOpen(address);
}

void UiElementInstance::HideImmediatelyAndClose() {
  Close();
  HideAtOnce();
}

void UiElementInstance::HideAtOnce() {
  if (canvas_) canvas_->SetShown(false);
  if (userInterface_) userInterface_->background_.ReleaseCover(*this, /*atOnce=*/true);
}

UiComponentId* UiElementInstance::TryGetComponent(std::string_view id) const {
  const auto found = components_.find(id);
  return found == components_.end() ? nullptr : found->second.Get();
}

void UiElementInstance::RegisterComponent(UiComponentId& component) {
  components_[component.Id] = component;
}

void UiElementInstance::TriggerIntent(const UiIntentRef& intent) {
  if (auto awaited = std::dynamic_pointer_cast<UiAwaitCloseIntent>(intent)) {
    if (std::ranges::find(awaitClose_, awaited) == awaitClose_.end())
      awaitClose_.push_back(std::move(awaited));
  }
  Tell([&] { HandleIntent(intent); });
}

void UiElementInstance::TriggerOnClose() {
  OnClose.Raise();
  ReleaseAwaitClose();
}

void UiElementInstance::ReleaseAwaitClose() {
  for (const auto& intent : std::exchange(awaitClose_, {})) intent->Continue(true);
}

void UiElementInstance::OnDestroy() {
  Tell([this] { HandleDestroy(); });
  if (state_ != State::Closed) {
    TriggerCloseAnimationBegin();
    TriggerCloseAnimationComplete();
  }
  ReleaseAwaitClose();
  if (IsOpen() && userInterface_) userInterface_->Forget(*this);
}

void UiElementInstance::Tell(const std::function<void()>& hook) const {
  try {
    hook();
  } catch (...) {
    ReportCaughtException(
        fmt::format("The screen \"{}\" failed", element_ ? element_->Address() : Self().name));
  }
}

void UiElementInstance::SetCurrentAnimation(Utils::CoroutinePlus animation) {
  std::exchange(currentAnimation_, std::move(animation)).Stop();
}

void UiElementInstance::SetCurrentCoverAnimation(Utils::CoroutinePlus animation) {
  std::exchange(currentCoverAnimation_, std::move(animation)).Stop();
}

}  // namespace Zelbrook::Vtui
