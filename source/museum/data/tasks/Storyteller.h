#pragma once

#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The interface through which tasks use the scripts, the museum's world and the screens. ScriptedStory in
// museum/scripting provides the implementation. Without it, each script ends at once.
class Storyteller {
 public:
  virtual ~Storyteller() = default;

  // The number of scripts and screens that are in the foreground now, where they need the player's attention.
  virtual int CountForegroundScriptsAndScreens() const { return 0; }
  bool Idle() const { return CountForegroundScriptsAndScreens() == 0; }

  // Plays the script in the foreground, where it has the player's attention, starting with the item at
  // startIndex.
  virtual Engine::Routine PlaySequence(SequenceId /*sequenceId*/, int /*startIndex*/) { return {}; }
  // Applies the effects of the script at once, without playing it. endIndex is the first item that is not
  // applied, or -1 to continue to the end of the script.
  virtual void ExecuteSequenceImmediate(SequenceId /*sequenceId*/, int /*startIndex*/, int /*endIndex*/) {}
  // Closes the dialogue screen and lets the player use the museum again. Scripts that are playing are not
  // stopped.
  virtual void StopAll() {}

  // Gives the player the rewards of the milestones that were not reached before, shows them, and waits until
  // their screen is closed. `passed` contains all milestones up to the present progress. The rewards are
  // added before the routine first waits, so that they are saved together with the completed task.
  virtual Engine::Routine ShowMilestoneRewards(std::vector<MilestoneDefinition> /*passed*/) { return {}; }
  // Starts the celebration of the rooms whose restoration was finished during the last task.
  virtual void ConsumeFinishQueue() {}

  virtual void EndAllChatters() {}
  virtual void ResumeChatters() {}
  // Updates the list of available chatters (short conversations between tasks), without starting one.
  virtual void UpdateAvailableChatterScripts() {}

  // When a developer restarts the story at a task, these are called in this order. RemoveAllFurniture is
  // called before the database is reset. ResetFurnishing builds everything again.
  virtual void RemoveWallpapersAndFloorings() {}
  virtual void RemoveAllFurniture() {}
  virtual void ResetFurnishing() {}
};

inline Storyteller& Story() {
  return Engine::Shared<Storyteller>();
}

}  // namespace Vantorel::Museum
