#pragma once

#include <functional>
#include <set>

#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

// Which chatters may be heard now, and which of them are to be heard as soon as possible.
class ChatterList {
 public:
  // True also of a room that there is not.
  using IsRoomOpen = std::function<bool(const std::string& roomId)>;

  // A chatter that is to start once it is available has one chance only, used or not.
  void CheckForNewAvailableChatter(bool executeTriggers, double now, const IsRoomOpen& isRoomOpen);
  static bool CheckConditionals(const ChatterDefinition& chatter);

  // In the order in which they became so.
  const std::vector<ChatterId>& AvailableChatter() const { return available_; }
  // The first that waits for this character, or with 0 for nobody in particular.
  std::optional<ChatterId> TakeQueued(CharacterId characterId);
  void Clear() { *this = {}; }

 private:
  std::vector<ChatterId> available_, queued_;
  std::set<ChatterId> triggersConsumed_;
};

}  // namespace Vantorel::Museum
