/*
 * Connects the tasks to the running museum by installing a Storyteller whose methods forward to
 * the SequenceExecutor, the ChatterChecker and the objects they refer to. The installed object has
 * no fields of its own and looks these up on each call, so it doesn't hold on to a museum that has
 * been destroyed.
 */
#include "museum/scripting/ScriptedStory.h"

#include "museum/data/tasks/Storyteller.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/scripting/intents/TaskIntents.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace ScriptContext;

namespace {

class ScriptStoryteller : public Storyteller {
  static ChatterChecker& Chatter() { return *Ref(ChatterChecker::Current()); }

  // Can be called without a museum: no executor means that no scripts are running, so the count is
  // 0.
  int CountForegroundScriptsAndScreens() const override {
    return SequenceExecutor::Current() ? Executor().FocusLockCount() : 0;
  }
  // The value true is only a default, because a script that begins with SetSequenceType decides
  // for itself.
  Routine PlaySequence(SequenceId sequenceId, int startIndex) override {
    return Executor().ExecuteSequenceRoutine(sequenceId, true, nullptr, startIndex);
  }
  void ExecuteSequenceImmediate(SequenceId sequenceId, int startIndex, int endIndex) override {
    Executor().ExecuteSequenceImmediate(sequenceId, startIndex, endIndex);
  }
  void StopAll() override { Executor().StopAll(); }

  Routine ShowMilestoneRewards(std::vector<MilestoneDefinition> passed) override {
    bool anyIsNew = false;
    const auto rewards = std::make_shared<RewardsIntent>(passed, anyIsNew);
    // Claiming comes before the first wait, so the rewards are claimed even if the screen is never
    // shown.
    rewards->Claim();
    if (!anyIsNew) co_return;
    // The script may have left a screen open, so wait until the player has closed it.
    Zelbrook::Vtui::ScopedActivity prize;
    co_await prize.BeginWhenAllowed(Zelbrook::Vtui::PlayerActivity::Prize);
    // `prize` lives until this wait has ended. No separate answer is passed, so the length of the
    // wait depends on the intent and the panel.
    co_await Screens::OpenAndWait(Screens::Find("MilestoneRewards"), rewards);
  }
  void ConsumeFinishQueue() override { Executor().BuildingManager->ConsumeFinishQueue(); }

  void EndAllChatters() override { Chatter().EndAllChatters(); }
  void ResumeChatters() override { Chatter().ResumeChatters(); }
  void UpdateAvailableChatterScripts() override {
    Chatter().CheckForNewAvailableChatter(/*mayAddNewChatterToQueue=*/false);
  }

  void RemoveWallpapersAndFloorings() override { Executor().Furnisher->RemoveWallpapersAndFloorings(); }
  void RemoveAllFurniture() override {
    Executor().Furnisher->Clear();
    CameraMovement().StopFollowing();
    Executor().Furnisher->SetupEngineObjects();
  }
  void ResetFurnishing() override { Executor().Furnisher->ResetFurnishing(); }
};

}  // namespace

void ScriptedStory::OnCreate() {
  CreateSharedObject<Storyteller, ScriptStoryteller>();
}
// Replaces the object with a plain Storyteller, so that tasks no longer reach the code above once
// the museum is gone.
void ScriptedStory::OnDestroy() {
  CreateSharedObject<Storyteller>();
}

}  // namespace Vantorel::Museum
