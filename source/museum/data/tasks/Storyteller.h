#pragma once

#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// What tasks need of the scripts, the world and the screens. The sequence executor provides it; until then
// every sequence is over at once.
class Storyteller {
 public:
  virtual ~Storyteller() = default;

  // One for each sequence or screen that has the player's attention.
  virtual int FocusLocks() const { return 0; }
  bool Idle() const { return FocusLocks() == 0; }

  // In the foreground.
  virtual Engine::Routine PlaySequence(SequenceId /*sequenceId*/, int /*startIndex*/) { return {}; }
  // An end of -1 is the sequence's own.
  virtual void ExecuteSequenceImmediate(SequenceId /*sequenceId*/, int /*startIndex*/, int /*endIndex*/) {}
  // Stops the executor's own routines and gives up all locks.
  virtual void StopAll() {}

  // Gets all milestones that the progress has passed. Those not reached before are marked and their rewards
  // credited before the routine first waits, so that they are saved with the task. Ends with their screen.
  virtual Engine::Routine ShowMilestoneRewards(std::vector<MilestoneDefinition> /*passed*/) { return {}; }
  // Lets the building celebrate the rooms that the task has finished.
  virtual void ConsumeFinishQueue() {}

  virtual void EndAllChatters() {}
  virtual void ResumeChatters() {}
  // Looks once for chatter that has become available, without running its triggers.
  virtual void CheckChatters() {}

  // For the developers' jump to a task, in this order around the reset of the database: resets the furnishing
  // of the building's own parts; clears the furnisher, stops the camera's following and sets those parts up
  // again; furnishes everything anew.
  virtual void ResetCustomFurnishing() {}
  virtual void ClearWorld() {}
  virtual void ResetFurnishing() {}
};

inline Storyteller& Story() {
  return Engine::Shared<Storyteller>();
}

}  // namespace Vantorel::Museum
