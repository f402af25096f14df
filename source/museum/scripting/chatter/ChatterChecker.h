#pragma once

#include "museum/scripting/SequenceExecutor.h"
#include "museum/scripting/chatter/ChatterList.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class CharacterInstance;

// While the story rests, gives characters who stand about something to say or do, every few seconds.
class ChatterChecker : public Engine::Component, public Engine::Single<ChatterChecker> {
 public:
  struct ChatterInfo {
    std::vector<WaypointId> Waypoints;  // that it has somebody walk to
    bool IsSpoken = false;
  };

  static ChatterChecker* Current() { return Instance(); }

  Engine::Ref<Museum::SequenceExecutor> SequenceExecutor;
  float PostponeDuration = 0;  // seconds of rest before the first look
  FIELDS(SequenceExecutor, PostponeDuration)

  // Unless it is only being tested, the chatter then rests for a while.
  void ExecuteChatter(ChatterId chatterId, bool testing = false, bool isObjectInteraction = false);
  bool IsCharacterRunningChatter(CharacterId characterId) const;
  static ChatterInfo GetChatterInfo(ChatterId chatterId);
  // Whether another chatter has somebody walk to where this one would.
  bool AreChatterWaypointsBlocked(ChatterId chatterId) const;

  void CheckForNewAvailableChatter(bool executeTriggers);
  const std::vector<ChatterId>& AvailableChatter() const { return list_.AvailableChatter(); }
  void Clear() { list_.Clear(); }

  // Everybody stops what she is doing, and no chatter is heard until it is resumed.
  void EndAllChatters();
  void ResumeChatters() { isChatterEnabled_ = true; }

 private:
  struct Running {
    CharacterId characterId;
    std::vector<WaypointId> waypoints;
    bool isSpoken = false;
    Zelbrook::Utils::CoroutinePlus coroutine;
  };

  void OnFrame() override;
  void CheckIdleCharacters();
  // Who finds nothing to do at least turns away from the wall.
  void Occupy(CharacterInstance& character);
  bool Suits(ChatterId chatterId, const CharacterInstance& character) const;
  // Nobody has spoken for a while, nor is on her way to.
  bool IsQuiet() const;
  static bool IsInPicture(WaypointId waypointId);
  // Whether somebody else stands there, or will.
  bool IsTaken(WaypointId waypointId, const CharacterInstance& character) const;

  ChatterList list_;
  std::map<ChatterId, Running> running_;  // by chatter
  double nextIdleCheck_ = 0, quietUntil_ = 0;
  bool isChatterEnabled_ = true;
};

}  // namespace Vantorel::Museum
