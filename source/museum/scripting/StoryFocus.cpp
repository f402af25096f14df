#include "museum/scripting/StoryFocus.h"

#include "engine/base/MustHold.h"
#include "museum/data/MetagameState.h"
#include "museum/scripting/Screens.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

StoryFocus::Lock::Lock(StoryFocus& focus) : focus_(focus), stopCount_(focus.stopCount_) {
  focus.IncrementFocusLocks();
}

StoryFocus::Lock::~Lock() {
  if (focus_ && focus_->stopCount_ == stopCount_) focus_->ReleaseFocusLock();
}

void StoryFocus::IncrementFocusLocks() {
  if (Idle()) Screens::Open(SequenceStoryElement);
  locks_.push_back(std::make_unique<AttentionTurn>(AttentionReason::Story));
}

void StoryFocus::ReleaseFocusLock() {
  if (MustHold(!Idle())) locks_.pop_back();
  if (Idle()) ShowUsualMuseumButtons();
}

// This also ends a pause, because SetPaused has no effect when there is no focus lock.
void StoryFocus::ShowUsualMuseumButtons() {
  paused_ = false;
  CloseSkipOverlay();
  Screens::Close(SequenceStoryElement);
  if (MetagameState::Current().IsShown()) {
    for (const auto& element : BaseMetaUiElements) Screens::Open(element);
  }
  CameraMovement->StopFollowing();
}

void StoryFocus::StopAll() {
  StopRoutines();
  ++stopCount_;
  session_.reset();
  latestSlide_ = nullptr;
  if (!std::exchange(locks_, {}).empty()) ShowUsualMuseumButtons();
}

std::shared_ptr<StoryFocus::ForegroundSession> StoryFocus::JoinForegroundSession() {
  auto session = session_.lock();
  if (!session) session_ = session = std::make_shared<ForegroundSession>();
  return session;
}

bool StoryFocus::CheckForegroundTransitionFinished() const {
  return Screens::IsIdle(SequenceStoryElement) && std::ranges::all_of(BaseMetaUiElements, Screens::IsIdle);
}

bool StoryFocus::SetPaused(bool paused) {
  const char* value = paused ? "True" : "False";
  LOG(Message, fmt::format("Trying to set paused to {}", value));
  if (Idle()) {
    LOG(Warning, "Cannot pause sequence execution when idle");
    return false;
  }
  LOG(Message, fmt::format("Set paused to {}", value));
  paused_ = paused;
  return true;
}

// Doesn't wait if the dialogue screen is missing or other code has closed it.
Routine StoryFocus::ShowSlide(std::shared_ptr<DialogueSlideIntent> newSlide) {
  const auto dialogueScreen = SequenceStoryElement;
  const auto isFinished = [dialogueScreen](const auto& shownSlide) {
    return !shownSlide || !shownSlide->Wait->Waiting() || !Screens::IsVisible(dialogueScreen);
  };
  co_await Until([&] { return isFinished(latestSlide_); });
  latestSlide_ = newSlide;
  if (!Screens::Open(dialogueScreen, newSlide)) co_return;
  co_await Until([&] { return isFinished(newSlide); });
  // Hides the line, unless another one has replaced it.
  const auto hideLine = [dialogueScreen] { Screens::Open(dialogueScreen, /*intent=*/nullptr); };
  const bool isStillShown = latestSlide_ == newSlide && Screens::IsVisible(dialogueScreen);
  if (isStillShown) hideLine();
}

void StoryFocus::OpenSkipOverlay(std::function<void()> action) {
  if (skipOverlay_ && Screens::IsVisible(SkipOverlayElement)) return;
  skipOverlay_ = Screens::Open(SkipOverlayElement, std::make_shared<SkipIntent>(std::move(action)));
}

void StoryFocus::CloseSkipOverlay() {
  if (std::exchange(skipOverlay_, nullptr)) Screens::Close(SkipOverlayElement);
}

}  // namespace Vantorel::Museum
