/*
 * Keeps the list of available scripts and the start queue in step with the chatter table. Each
 * check adds or removes only what has changed, so a script that stays available keeps its
 * position. A queued script is also in the available list, and taking it from the queue leaves it
 * there.
 */
#include "museum/scripting/chatter/ChatterList.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"

namespace Vantorel::Museum {

void ChatterList::CheckForNewAvailableChatter(bool mayAddNewChatterToQueue, double now,
                                              const IsRoomOpen& isRoomOpen) {
  for (const auto& [id, chatter] : RenoDatabase::Rows<ChatterDefinition>()) {
    const bool isAvailable = chatter.DisabledUntil < now && CheckConditionals(chatter) &&
                             (chatter.IgnoreRoomUnlockState || isRoomOpen(chatter.RoomId));
    if (!isAvailable) {
      std::erase(available_, id);
      std::erase(queued_, id);
    } else if (std::ranges::find(available_, id) == available_.end()) {
      available_.push_back(id);
      // The id is marked as used even if mayAddNewChatterToQueue is false, so such a script isn't
      // queued by a later check either, unless Clear is called.
      const bool isFirstTime = chatter.TriggerOnAvailable && triggersConsumed_.insert(id).second;
      if (isFirstTime && mayAddNewChatterToQueue) queued_.push_back(id);
    }
  }
}

bool ChatterList::CheckConditionals(const ChatterDefinition& chatter) {
  // A script without conditions passes.
  return std::ranges::all_of(chatter.AvailabilityConditionals, GlobalVariables::CheckConditional);
}

std::optional<ChatterId> ChatterList::TakeQueuedChatter(CharacterId characterId) {
  const auto first = std::ranges::find_if(queued_, [characterId](ChatterId id) {
    const auto* chatter = RenoDatabase::ChatterDefinition(id);
    return chatter && chatter->CharacterId == characterId;
  });
  if (first == queued_.end()) return std::nullopt;
  // Copied first, because erasing invalidates the iterator.
  const ChatterId id = *first;
  queued_.erase(first);
  return id;
}

}  // namespace Vantorel::Museum
