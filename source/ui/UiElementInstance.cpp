#include "ui/UiElementInstance.h"

#include "engine/base/Report.h"
#include "ui/UiComponentId.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Vtui {

using namespace Engine;

namespace {

// Stops the running animation and starts the next one. If `next` ends immediately, the function that is
// called at its end may already have started another animation and stored it in `running`. This other
// animation must not be overwritten.
void StopAndReplace(Utils::CoroutinePlus& running, Routine next) {
  running.Stop();
  const auto started = Utils::CoroutineDirector::StartCoroutine(std::move(next));
  if (started.Running()) running = started;
}

constexpr bool kForwards = false, kBackwards = true;

}  // namespace

void UiElementInstance::Close() {
  if (userInterface_) userInterface_->Close(*this);
}

void UiElementInstance::CloseStack() {
  if (userInterface_) userInterface_->CloseAllPopups();
}

void UiElementInstance::OpenItself() {
  TriggerOpen(element_->Address());
}

void UiElementInstance::TriggerOpen(std::string screenName) {
  if (userInterface_) userInterface_->TriggerOpen(screenName);
}

void UiElementInstance::HideImmediatelyAndClose() {
  Close();
  HideAtOnce();
}

void UiElementInstance::Appear(const UiAnimation& panelAnimation, const UiAnimation& darkCoverAnimation) {
  if (!canvas_->IsShown()) shownInFrame_ = GameClock().frame;
  canvas_->SetShown(true);
  canvas_->SetReceivesTouches(element_->Interactable);
  TriggerOpenAnimationBegin();
  state_ = State::Opening;
  if (coverBehindPanel_) {
    coverBehindPanel_->SetShown(true);
    StopAndReplace(currentCoverAnimation_, darkCoverAnimation.Play(coverBehindPanel_->Self(), kForwards));
  }
  StopAndReplace(currentAnimation_, panelAnimation.Play(Self(), kForwards, [this] {
    TriggerOpenAnimationComplete();
    if (state_ == State::Opening) state_ = State::Open;
  }));
}

void UiElementInstance::Disappear(const UiAnimation& panelAnimation, const UiAnimation& darkCoverAnimation,
                                  std::function<void()> onGone) {
  state_ = State::Closing;
  canvas_->SetReceivesTouches(false);
  TriggerCloseAnimationBegin();
  if (coverBehindPanel_) {
    StopAndReplace(currentCoverAnimation_,
                   darkCoverAnimation.Play(coverBehindPanel_->Self(), kBackwards,
                                           [cover = coverBehindPanel_] { cover->SetShown(false); }));
  }
  // A panel that was opened in this same frame has never been drawn. Hide it now, so that it doesn't appear
  // only to fade out.
  const bool wasNeverDrawn = shownInFrame_ == GameClock().frame;
  if (wasNeverDrawn) HideAtOnce();
  // This must come last: if the animation lasts 0 seconds, the lambda is called immediately, and may open the
  // panel again.
  StopAndReplace(currentAnimation_,
                 panelAnimation.Play(Self(), kBackwards, [this, onGone = std::move(onGone)] {
                   TriggerCloseAnimationComplete();
                   const bool hasHookDestroyedPanel = !IsAlive();
                   if (!hasHookDestroyedPanel) onGone();
                 }));
}

void UiElementInstance::HideAtOnce() {
  if (canvas_) canvas_->SetShown(false);
  currentCoverAnimation_.Stop();
  if (coverBehindPanel_) coverBehindPanel_->SetShown(false);
}

UiComponentId* UiElementInstance::TryGetComponent(std::string_view id) const {
  const auto found = components_.find(id);
  return found == components_.end() ? nullptr : found->second.Get();
}

void UiElementInstance::RegisterComponent(UiComponentId& componentHoldingId) {
  components_[componentHoldingId.Id] = componentHoldingId;
}

void UiElementInstance::TriggerIntent(const UiIntentRef& screenArguments) {
  if (auto awaited = std::dynamic_pointer_cast<UiAwaitCloseIntent>(screenArguments)) {
    if (std::ranges::find(awaitClose_, awaited) == awaitClose_.end())
      awaitClose_.push_back(std::move(awaited));
  }
  CallAndReportExceptions([&] { HandleIntent(screenArguments); });
}

void UiElementInstance::TriggerOnClose() {
  OnClose.Raise();
  ResumeCallersAfterClosing();
}

void UiElementInstance::ResumeCallersAfterClosing() {
  for (const auto& waitingCaller : std::exchange(awaitClose_, {})) waitingCaller->Continue(true);
}

void UiElementInstance::OnDestroy() {
  CallAndReportExceptions([this] { HandleDestroy(); });
  if (state_ != State::Closed) {
    TriggerCloseAnimationBegin();
    TriggerCloseAnimationComplete();
  }
  ResumeCallersAfterClosing();
  if (coverBehindPanel_) coverBehindPanel_->Self().Destroy();
}

void UiElementInstance::CallAndReportExceptions(const std::function<void()>& callback) const {
  try {
    callback();
  } catch (...) {
    ReportCaughtException(
        fmt::format("The screen \"{}\" failed", element_ ? element_->Address() : Self().name));
  }
}

}  // namespace Zelbrook::Vtui
