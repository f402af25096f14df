/*
 * Starts the story's scripts and links them to the rest of the game. A script's record is looked
 * up by id and its items are handed to a SequenceRunner, which either plays them over time or
 * applies them at once. On creation the executor also registers for newly available tasks, for
 * requests to pause the story and for the sounds of the user interface.
 */
#include "museum/scripting/SequenceExecutor.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/SequenceRunner.h"
#include "museum/scripting/intents/TaskIntents.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using RenovationGame::RenovationGameApi;
using Zelbrook::Utils::CoroutineDirector;
using Zelbrook::Vtui::VtUserInterface;

namespace {

void PlaySoundEffect(const SoundRef& clip, float volume, float pitch) {
  if (auto* bank = SoundEffectBank::Instance()) bank->Play(clip, volume, pitch);
}

}  // namespace

const ScriptableMethodScope* SequenceExecutor::GetScopeOfType(std::string_view methodGroupName) {
  const ScriptableMethodScope* scope = FindMethodGroup(Scopes, methodGroupName);
  if (!scope) ReportError("Could not find scope of type: {}", methodGroupName);
  return scope;
}

void SequenceExecutor::OnCreate() {
  if (VtUserInterface* ui = VtUserInterface::Instance()) ui->SetSoundEffectCallback(PlaySoundEffect);
  TaskManager::TaskBecameAvailable().Subscribe(
      *this, [this](const TaskDefinition& task, bool isStoryFastForwarding) {
        NewTaskAvailable(task, isStoryFastForwarding);
      });
  // The callback can outlive this object, so it holds a Ref and returns false once that is empty.
  const auto pauseStory = [self = Ref(*this)](bool paused) { return self && self->SetPaused(paused); };
  RenovationGameApi::Metagame().SetPauseMetagameTask(pauseStory);
}

// Ends at once if the script is unknown or empty. A negative startIndex counts as 0. If the script
// moves between foreground and background while it plays, this routine ends at that point and the
// remaining items continue in a coroutine of their own.
Routine SequenceExecutor::ExecuteSequenceRoutine(SequenceId sequenceId, bool foregrounded,
                                                 SkipFlagRef interruptFlag, int startIndex) {
  const auto* sequence = RenoDatabase::SequenceDefinition(sequenceId, "Attempted to execute sequence");
  if (!sequence || sequence->ChildSequenceItemIds.empty()) co_return;
  foregrounded = HasExplicitSequenceType(*sequence).value_or(foregrounded);
  // The runner has to be owned by a shared_ptr, because it calls shared_from_this when it
  // continues in a new coroutine.
  const auto runner =
      std::make_shared<SequenceRunner>(sequence->ChildSequenceItemIds, *this, Scopes, CharacterHandler);
  co_await runner->RunSequenceTasks(foregrounded, std::max(startIndex, 0), 0, interruptFlag);
  if (foregrounded) runner->DialogueReadingSpeed().ReportToAnalytics(sequenceId);
}

void SequenceExecutor::ExecuteSequence(SequenceId sequenceId, bool foregrounded) {
  CoroutineDirector::StartCoroutine(ExecuteSequenceRoutine(sequenceId, foregrounded));
}

void SequenceExecutor::ExecuteSequenceImmediate(SequenceId sequenceId, int startIndex, int endIndex) {
  const auto* sequence =
      RenoDatabase::SequenceDefinition(sequenceId, "Attempted to immediately execute sequence");
  if (!sequence) return;
  // With 5 items, an endIndex of -1, 5 or more reaches the end, and 4 doesn't. The camera stops
  // following only after a complete script, since a partial one may be meant to leave it
  // following.
  const bool reachesItsEnd = endIndex < 0 || endIndex >= std::ssize(sequence->ChildSequenceItemIds);
  // Without a character manager, this runner hides nobody, which matters because it never gets to
  // the clean-up that would show them again.
  SequenceRunner(sequence->ChildSequenceItemIds, *this, Scopes, nullptr)
      .RunSequenceTasksInstant(std::max(startIndex, 0), endIndex);
  if (reachesItsEnd) CameraMovement->StopFollowing();
}

// Looks at the first item only, so a later SetSequenceType isn't considered here. If the call
// lacks "foregrounded", the result is nullopt and the caller's own choice applies.
std::optional<bool> SequenceExecutor::HasExplicitSequenceType(const SequenceDefinition& sequence) {
  if (sequence.ChildSequenceItemIds.empty()) return std::nullopt;
  const std::vector<MethodCall> first = MethodCallsIn(std::span(sequence.ChildSequenceItemIds).first(1));
  const bool setsType =
      !first.empty() && first[0].EngineScope == "Core" && first[0].EngineId == "SetSequenceType";
  return setsType ? first[0].Find<bool>("foregrounded") : std::nullopt;
}

// Stays silent for tasks that start by themselves, during the tutorial and while the story is
// being fast-forwarded. The screen is opened without waiting for the player.
void SequenceExecutor::NewTaskAvailable(const TaskDefinition& task, bool isStoryFastForwarding) {
  if (task.AutoPlay() || RenovationGameApi::Metagame().TutorialRunning() || isStoryFastForwarding) return;
  Screens::Open(TaskAvailableElement, std::make_shared<TaskIntent>(task));
}

void SequenceExecutor::TestExecute(std::string_view scope, const std::string& action,
                                   const std::map<std::string, std::string>& arguments) {
  if (const ScriptableMethodScope* found = GetScopeOfType(scope))
    CoroutineDirector::StartCoroutine(found->InvokeDirect(action, arguments));
}

// Returns at once, while the camera moves for 0.7 seconds.
void SequenceExecutor::TweenCamera(Vec3 position) {
  constexpr float kSeconds = 0.7f;
  CoroutineDirector::StartCoroutine(CameraMovement->TweenTo(position, kSeconds));
}

}  // namespace Vantorel::Museum
