/*
 * Counts the claims on the player's attention and switches between story and museum when that
 * count leaves or reaches zero. The first lock opens the dialogue screen; releasing the last one
 * closes it, ends a pause and brings back the usual buttons. StopAll drops all locks at once and
 * raises timesStopped_, which tells a Lock that outlives the stop that its own entry is gone.
 * Spoken lines pass through latestLine_, so that a new line waits for the one before it.
 */
#include "museum/scripting/StoryFocus.h"

#include "engine/base/MustHold.h"
#include "museum/data/MetagameState.h"
#include "museum/scripting/Screens.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

bool IsReadOrClosed(const std::shared_ptr<DialogueSlideIntent>& line, const UiElementRef& dialogueScreen) {
  // No line at all counts as read, so the first spoken line appears without a wait.
  const bool isReadByPlayer = !line || !line->Wait->Waiting();
  return isReadByPlayer || !Screens::IsVisible(dialogueScreen);
}

}  // namespace

StoryFocus::Lock::Lock(StoryFocus& focus) : focus_(focus), timesStopped_(focus.timesStopped_) {
  focus.IncrementFocusLocks();
}

// After a StopAll, this lock's entry is already gone. Releasing anyway would take away the entry
// of a newer lock.
StoryFocus::Lock::~Lock() {
  if (focus_ && focus_->timesStopped_ == timesStopped_) focus_->ReleaseFocusLock();
}

void StoryFocus::IncrementFocusLocks() {
  // Must come before the push, because Idle() is true only for the first lock.
  if (Idle()) Screens::Open(SequenceStoryElement);
  locks_.push_back(std::make_unique<ScopedActivity>(PlayerActivity::Story));
}

void StoryFocus::ReleaseFocusLock() {
  if (MustHold(!Idle())) locks_.pop_back();
  if (Idle()) RestoreMuseumInterface();
}

// Shows the museum's usual buttons again. Also ends a pause of the story, because SetPaused can't do that
// while these buttons are shown.
void StoryFocus::RestoreMuseumInterface() {
  paused_ = false;
  CloseSkipOverlay();
  Screens::Close(SequenceStoryElement);
  if (MetagameState::Current().IsMuseumShown()) {
    for (const auto& element : BaseMetaUiElements) Screens::Open(element);
  }
  CameraMovement->StopFollowing();
}

void StoryFocus::StopAll() {
  StopRoutines();
  ++timesStopped_;
  // Scripts that still hold the old state keep it, but the next foreground script gets a new one,
  // with isPrepared false again.
  foregroundState_.reset();
  latestLine_ = nullptr;
  if (!std::exchange(locks_, {}).empty()) RestoreMuseumInterface();
}

std::shared_ptr<StoryFocus::StateOfForegroundScripts> StoryFocus::GetStateOfForegroundScripts() {
  auto state = foregroundState_.lock();
  if (!state) foregroundState_ = state = std::make_shared<StateOfForegroundScripts>();
  return state;
}

bool StoryFocus::CheckForegroundTransitionFinished() const {
  return Screens::IsIdle(SequenceStoryElement) && std::ranges::all_of(BaseMetaUiElements, Screens::IsIdle);
}

bool StoryFocus::SetPaused(bool areScriptsPaused) {
  const char* value = areScriptsPaused ? "True" : "False";
  LOG(Message, fmt::format("Trying to set paused to {}", value));
  if (Idle()) {
    LOG(Warning, "Cannot pause sequence execution when idle");
    return false;
  }
  LOG(Message, fmt::format("Set paused to {}", value));
  paused_ = areScriptsPaused;
  return true;
}

// Waits until the player has read the line. Doesn't wait if the dialogue screen is missing or other code has
// closed it.
Routine StoryFocus::ShowSpokenLine(std::shared_ptr<DialogueSlideIntent> newLine) {
  const auto dialogueScreen = SequenceStoryElement;
  co_await Until([&] { return IsReadOrClosed(latestLine_, dialogueScreen); });
  latestLine_ = newLine;
  if (!Screens::Open(dialogueScreen, newLine)) co_return;
  co_await Until([&] { return IsReadOrClosed(newLine, dialogueScreen); });
  // During the wait, another call may have put its own line into latestLine_. Clearing the screen
  // then would wipe that line.
  const bool isStillShown = latestLine_ == newLine && Screens::IsVisible(dialogueScreen);
  if (isStillShown) ClearSpokenLine();
}

void StoryFocus::ClearSpokenLine() {
  const UiIntentRef noLineToShow;
  Screens::Open(SequenceStoryElement, noLineToShow);
}

void StoryFocus::OpenSkipOverlay(std::function<void()> onPlayerSkipsScript) {
  if (skipOverlay_ && Screens::IsVisible(SkipOverlayElement)) return;
  skipOverlay_ =
      Screens::Open(SkipOverlayElement, std::make_shared<SkipIntent>(std::move(onPlayerSkipsScript)));
}

void StoryFocus::CloseSkipOverlay() {
  if (std::exchange(skipOverlay_, nullptr)) Screens::Close(SkipOverlayElement);
}

}  // namespace Vantorel::Museum
