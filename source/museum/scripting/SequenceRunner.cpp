/*
 * Plays a script's items one after another, or applies their method calls in one go.
 * RunSequenceTasks takes the focus if needed, prepares the museum, and then plays each item at a
 * suitable speed until the script ends, is interrupted or changes between foreground and
 * background. Method calls go to the method group they name, and spoken lines to the dialogue
 * screen or a bubble. The focus lock doubles as the record of the mode, and the shared skip flag
 * links the skip button with the items that follow.
 */
#include "museum/scripting/SequenceRunner.h"

#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/Opening.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr double kDelayAfterTypeChange = 0.1;
constexpr float kBubbleSeconds = 4;
constexpr char kReferrerForErrorLog[] = "Referenced from a sequence (see data)";

// Sets the game's speed. Does nothing during a level, which has its own speed, or if other code has stopped
// the clock.
void SetTimeScale(double scale) {
  double& present = World::Current().clock.scale;
  if (MetagameState::Current().IsMuseumShown() && present != 0) present = scale;
}

// Collects ids from arguments whose name contains "character", such as "look_at_character", and
// from both sides of dialogue slides, including the side that isn't speaking. The list may hold
// duplicates, which don't matter because it is only searched.
std::vector<CharacterId> CharactersUsedIn(const std::vector<SequenceItemId>& items) {
  std::vector<CharacterId> ids;
  for (const MethodCall& call : MethodCallsIn(items)) {
    for (const auto& [name, value] : call.Arguments) {
      const bool isCharacterArgument = name.find("character") != name.npos && name != "characterVisibility";
      const auto id = isCharacterArgument ? call.TryGetId(name) : std::nullopt;
      if (id) ids.emplace_back(*id);
    }
  }
  for (const SequenceItemId& item : items) {
    const auto* slide = item.Type == SequenceItemId::kDialogueSlide
                            ? RenoDatabase::DialogueSlideDefinition(item.Id)
                            : nullptr;
    if (slide) ids.insert(ids.end(), {slide->LeftSideActorId, slide->RightSideActorId});
  }
  return ids;
}

}  // namespace

// All runners share this one value, which starts at 1. The local struct gives it a type of its own
// as the key for Shared.
float& SequenceRunner::BaseTimeScale() {
  struct Speed {
    float scale = 1;
  };
  return Shared<Speed>().scale;
}

SequenceRunner::SequenceRunner(std::vector<SequenceItemId> items, StoryFocus& focus,
                               ScriptMethodGroups methodGroups, Ref<WorldCharacterManager> characters)
    : items_(std::move(items)),
      focus_(focus),
      methodGroups_(methodGroups),
      characters_(std::move(characters)) {}

// Calling this again with true keeps the existing lock instead of giving it up and taking a new
// one. Foregrounded() reads the lock, so the new mode is visible at once, but a playing script
// reacts to it before its next item.
void SequenceRunner::SetScriptForegrounded(bool isForegrounded) {
  foregroundState_ = isForegrounded ? focus_->GetStateOfForegroundScripts() : nullptr;
  if (!isForegrounded) return focusLock_.reset();
  if (!focusLock_) focusLock_.emplace(*focus_);
}

Routine SequenceRunner::RunSequenceTasks(bool foreground, size_t taskStartIndex, double startDelay,
                                         SkipFlagRef interruptFlag) {
  co_await Seconds{startDelay};
  co_await WaitWhilePaused();
  SetScriptForegrounded(foreground);
  // The exchange returns the old value, so only the first script to use this shared state prepares
  // the museum. Background scripts have no state and skip this step.
  if (foregroundState_ && !std::exchange(foregroundState_->isPrepared, true))
    PrepareMuseumForScriptItems(taskStartIndex);
  co_await Until([this] { return !focus_ || focus_->CheckForegroundTransitionFinished(); });
  // Each run gets a new flag, so a script that continues in a new coroutine doesn't inherit an
  // earlier skip.
  skipFlag_ = std::make_shared<Boxed<bool>>(MetagameSettings::Current().FastForwardEverything);
  if (foreground) pictures_.emplace(items_);

  for (size_t i = taskStartIndex; i < items_.size() && focus_; ++i) {
    // The flag is checked between items, so the present item always finishes first. The clean-up
    // after the loop still runs.
    const bool mustApplyRemainingItemsAtOnce = interruptFlag && interruptFlag->Value();
    if (mustApplyRemainingItemsAtOnce) {
      RunSequenceTasksInstant(i, /*taskEndIndex=*/-1);
      break;
    }
    // If item 2 of a longer script changes the mode, this is noticed at index 3, and a new run
    // starts there with the new mode. Clean-up is left to that run. If the last item changes the
    // mode, the loop simply ends and the clean-up happens here.
    const bool hasMovedToOrFromForeground = Foregrounded() != foreground;
    if (hasMovedToOrFromForeground) {
      CoroutineDirector::StartCoroutine(ContinueInNewCoroutine(shared_from_this(), i));
      co_return;
    }
    const float usualSpeed = foreground ? focus_->TaskRunSpeed : 1;
    SetTimeScale(skipFlag_->Value() ? kSkipTimeScale : usualSpeed);
    co_await Play(items_[i]);
    SetTimeScale(BaseTimeScale());
    co_await WaitWhilePaused();
  }
  CleanUpAfterScript();
}

// The shared_ptr parameter keeps the runner alive, since the original caller may let go of it as
// soon as its own wait ends.
Routine SequenceRunner::ContinueInNewCoroutine(std::shared_ptr<SequenceRunner> runner, size_t index) {
  co_await runner->RunSequenceTasks(runner->Foregrounded(), index, kDelayAfterTypeChange);
}

Routine SequenceRunner::WaitWhilePaused() {
  co_await Until([this] { return !focus_ || !focus_->IsExecutionPaused(); });
}

void SequenceRunner::CleanUpAfterScript() {
  pictures_.reset();
  if (focus_) focus_->CloseSkipOverlay();
  SetTimeScale(BaseTimeScale());
  SetScriptForegrounded(false);
  // Only a runner that has hidden characters shows them again, so a background script doesn't undo
  // what another script has hidden.
  if (characters_ && hasHiddenCharacters_) characters_->ToggleShowAllCharacters();
}

// Plays one item. This is a separate routine, so that an exception ends only this item and not the whole
// script.
Routine SequenceRunner::Play(SequenceItemId item) {
  // Method calls are handled before the check for skipping, because their effects on the museum
  // are needed even if the player skips. Only the spoken lines are dropped.
  if (const std::optional<MethodCall> actionCall = FindActionCall(item)) {
    co_await ExecuteActionCall(*actionCall);
    co_return;
  }
  const bool areSpokenLinesSkipped = IsSkipped();
  if (areSpokenLinesSkipped) co_return;
  if (item.Type == SequenceItemId::kChatterDialogue) {
    const auto* line = RenoDatabase::ChatterDialogueDefinition(item.Id, kReferrerForErrorLog, item);
    if (line) ExecuteChatterDialogue(line->CharacterId, *line);
  } else if (item.Type == SequenceItemId::kDialogueSlide) {
    const auto* line = RenoDatabase::DialogueSlideDefinition(item.Id, kReferrerForErrorLog, item);
    if (line) co_await ShowDialogueSlide(*line);
  }
}

// In the background this returns an empty routine, so the next item doesn't wait for the bubble to
// disappear.
Routine SequenceRunner::ShowDialogueSlide(const DialogueSlideDefinition& line) {
  const bool usesDialogueScreen = Foregrounded();
  if (usesDialogueScreen) return ExecuteForegroundDialogueSlide(line);
  ExecuteChatterDialogue(line.SpeakerId(), line);
  return {};
}

Routine SequenceRunner::ExecuteActionCall(MethodCall call) {
  const ScriptableMethodScope* scope = FindMethodGroup(methodGroups_, call.EngineScope);
  if (!scope) co_return;
  // While the player is skipping, a call whose group permits it is applied at once. Other calls
  // are still played in full.
  if (skipFlag_->Value() && scope->AllowSkipThrough(call)) co_return scope->InvokeImmediate(call);

  if (Foregrounded()) AllowSkipping(scope->AllowSkipUI(call));
  co_await scope->Invoke(call);
}

void SequenceRunner::AllowSkipping(bool isAllowed) {
  if (skipFlag_->Value()) {
    // This slows down the present item only: RunSequenceTasks sets the skipping speed again before
    // the next one.
    if (!isAllowed) SetTimeScale(BaseTimeScale());
  } else if (isAllowed) {
    ShowSkipButton();
  } else {
    focus_->CloseSkipOverlay();
  }
}

// The slide is copied because the routine waits while it is on screen. The time from before to
// after that wait counts as reading time: 100 to 103.5 seconds gives 3.5.
Routine SequenceRunner::ExecuteForegroundDialogueSlide(DialogueSlideDefinition slide) {
  ShowSkipButton();
  const auto intent = std::make_shared<DialogueSlideIntent>();
  intent->SlideDefinition = slide;
  intent->CharacterManager = characters_;
  intent->SkipFlag = skipFlag_;
  const double start = ReadingSpeedMeter::RealSecondsNow();
  co_await focus_->ShowSpokenLine(intent);
  reading_.AddLineReadByPlayer(slide.DialogueText, ReadingSpeedMeter::RealSecondsNow() - start);
}

// A template because chatter lines and dialogue slides are separate types that both have
// DialogueText, HasTimeout and Timeout. A line without its own timeout stays for 4 seconds.
template <class Line>
void SequenceRunner::ExecuteChatterDialogue(CharacterId speakerId, const Line& line) {
  if (characters_)
    characters_->ChatterSay(speakerId, Localized(line.DialogueText),
                            line.HasTimeout ? line.Timeout : kBubbleSeconds);
}

void SequenceRunner::RunSequenceTasksInstant(size_t taskStartIndex, int taskEndIndex) {
  HideUnusedCharacters();
  // Limits the end to the script's length: with 5 items, a start of 2 and an end of 9, items 2 to
  // 4 are applied. An end at or before the start applies nothing.
  const size_t end = taskEndIndex < 0 ? items_.size() : std::min<size_t>(taskEndIndex, items_.size());
  for (size_t i = taskStartIndex; i < end; ++i) {
    const auto call = FindActionCall(items_[i]);
    if (const auto* scope = call ? FindMethodGroup(methodGroups_, call->EngineScope) : nullptr)
      scope->InvokeImmediate(*call);
  }
}

std::optional<MethodCall> SequenceRunner::FindActionCall(const SequenceItemId& item) {
  if (item.Type != SequenceItemId::kActionCall) return std::nullopt;
  const auto* actionCall = RenoDatabase::ActionCallDefinition(item.Id, kReferrerForErrorLog, item);
  // The call gets a weak reference, so it doesn't keep the runner alive. For a runner that no
  // shared_ptr owns, as in ExecuteSequenceImmediate, the reference is empty.
  return actionCall ? ParseActionCall(*actionCall, weak_from_this()) : std::nullopt;
}

void SequenceRunner::ShowSkipButton() {
  // The callback holds the flag itself and not the runner, so it stays valid if the runner is
  // destroyed first. Changing the speed here makes the present item faster too, while the flag
  // takes effect from the next decision on.
  focus_->OpenSkipOverlay([flag = skipFlag_] {
    SetTimeScale(kSkipTimeScale);
    flag->SetValue(true);
  });
}

void SequenceRunner::PrepareMuseumForScriptItems(size_t firstScriptItemIndex) {
  if (characters_) PrepareMuseumForScript(std::span(items_).subspan(firstScriptItemIndex), methodGroups_);
  HideUnusedCharacters();
}

// Hides the spawned characters that the script doesn't use: with 1, 2 and 3 spawned and 2 and 3
// used, only 1 is hidden. The whole script counts, even if it starts at a later item.
void SequenceRunner::HideUnusedCharacters() {
  if (!characters_) return ReportInformation("Can't hide unused characters - no CharacterManager passed");
  const std::vector<CharacterId> used = CharactersUsedIn(items_);
  std::vector<CharacterId> unused = characters_->GetSpawnedCharacterIds();
  std::erase_if(unused, [&](CharacterId id) { return std::ranges::find(used, id) != used.end(); });
  characters_->ToggleHideCharacters(unused);
  hasHiddenCharacters_ = true;
}

}  // namespace Vantorel::Museum
