#pragma once

#include <functional>
#include <set>

#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

// The list of chatters, short scripts that characters play between tasks. It contains those that are
// available now, and a queue of those that should start as soon as possible.
class ChatterList {
 public:
  // Must return true if there is no such room.
  using IsRoomOpen = std::function<bool(const std::string& roomId)>;

  // Updates the list of available chatter scripts and the queue. The first time that a script with
  // TriggerOnAvailable becomes available, it is added to the queue, but only if mayAddNewChatterToQueue is
  // true.
  void CheckForNewAvailableChatter(bool mayAddNewChatterToQueue, double now, const IsRoomOpen& isRoomOpen);
  static bool CheckConditionals(const ChatterDefinition& chatterScript);

  // The available chatter scripts, in the order in which they became available.
  const std::vector<ChatterId>& AvailableChatter() const { return available_; }
  // Removes the character's first chatter script from the queue and returns it, or nullopt. The id 0 is for
  // scripts that belong to no character.
  std::optional<ChatterId> TakeQueuedChatter(CharacterId characterId);
  void Clear() { *this = {}; }

 private:
  std::vector<ChatterId> available_, queued_;
  std::set<ChatterId> triggersConsumed_;
};

}  // namespace Vantorel::Museum
