#pragma once

#include "museum/scripting/SequenceExecutor.h"
#include "museum/scripting/chatter/ChatterList.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class CharacterInstance;

// Lets idle characters say or do something every few seconds between the tasks of the story.
class ChatterChecker : public Engine::Component, public Engine::Single<ChatterChecker> {
 public:
  struct ChatterInfo {
    std::vector<CharacterId> Characters;  // the chatter's own character, and the others who walk in it
    std::vector<std::pair<CharacterId, WaypointId>> Walks;
    std::vector<CharacterId> Sitters;
    // Names of the props and animations that characters need.
    std::vector<std::pair<CharacterId, std::string>> PropsAndAnimations;
    bool IsSpoken = false;
  };

  static ChatterChecker* Current() { return Instance(); }

  Engine::Ref<Museum::SequenceExecutor> SequenceExecutor;
  float PostponeDuration = 0;  // seconds before the first check for idle characters
  FIELDS(SequenceExecutor, PostponeDuration)

  // Starts a chatter. Unless `testing` is true, it can't be chosen again for a while.
  void ExecuteChatter(ChatterId chatterId, bool testing = false, bool isObjectInteraction = false);
  bool IsCharacterRunningChatter(CharacterId characterId) const;
  static ChatterInfo GetChatterInfo(ChatterId chatterId);
  // Returns whether a running chatter sends a character to one of this chatter's waypoints, or to a place
  // where the two would hide each other.
  bool AreChatterWaypointsBlocked(ChatterId chatterId) const {
    return IsBlockedByRunningChatter(GetChatterInfo(chatterId));
  }

  void CheckForNewAvailableChatter(bool executeTriggers);
  const std::vector<ChatterId>& AvailableChatter() const { return list_.AvailableChatter(); }
  void Clear() { list_.Clear(); }

  // Stops all chatters and what the characters are doing. No chatter can begin until ResumeChatters is
  // called. `isCut` means that the picture changes completely; otherwise, characters keep large tools in
  // their hands.
  void EndAllChatters(bool isCut = true);
  void ResumeChatters() {
    isChatterEnabled_ = true;
    nextIdleCheck_ = 0;
  }

 private:
  struct Plan;
  struct Plans;

  void OnFrame() override;
  void StartActivitiesOfIdleCharacters();
  std::vector<CharacterInstance*> IdleCharacters() const;
  // Moves a character away if it stands too near to another one, or in front of a sitting one. Sitting
  // characters stay where they are.
  void MoveAwayFromOthers(CharacterInstance& character);
  void StartChatterOrPastime(CharacterInstance& character);
  // Returns a chatter for the character, or nullopt. A visible character stays in the picture, unless too
  // many others are there or no chatter is possible there.
  std::optional<ChatterId> ChooseChatterScript(const CharacterInstance& character) const;
  Plans FindPossibleChatterScripts(const CharacterInstance& character, int visibleCharacters) const;
  // Draws one of the plans at random. New chatters, those with several characters, and those about recent
  // tasks are more likely. IsPossible is slow, so it is only called for a plan that has been drawn.
  std::optional<ChatterId> PickPossibleChatterScript(std::vector<Plan> plans,
                                                     const CharacterInstance& character) const;
  bool IsChatterPossible(const ChatterInfo& info, const CharacterInstance& character) const;
  // Returns the number of visible characters.
  int CountVisibleCharacters() const;
  // Keeps a character busy for whom there is no chatter: it walks to something nearby, or turns to the camera
  // and looks at the nearest other character.
  void StartPastime(CharacterInstance& character);
  void LookAround(CharacterInstance& character);
  // Returns a visible waypoint near the character, or nullopt if the character should stay where it is. An
  // invisible character always stays, and others often do, unless something covers them.
  std::optional<WaypointId> PickWaypointNearby(const CharacterInstance& character) const;
  // Starts the routine of a chatter, and stops the other chatters of its characters.
  void RunChatter(ChatterInfo info, Engine::Routine routine);
  // Returns whether all characters of the chatter are free, and can use the props that it needs.
  bool CanAllCharactersTakePart(const ChatterInfo& info, const CharacterInstance& character) const;
  // Returns whether the character is free for a new chatter. A character who only looks at something alone
  // counts as free.
  bool IsFreeForChatter(const CharacterInstance& character) const;
  // Returns whether all places are free: no other character is there, no button covers them, and a character
  // there wouldn't hide a sitting one.
  bool ArePlacesFree(const ChatterInfo& info, const std::vector<Engine::Vec3>& places,
                     const CharacterInstance& character) const;
  // Returns whether the paths of all walking characters in the chatter are clear.
  bool AreWalkPathsClear(const ChatterInfo& info) const;
  bool WouldHideSittingCharacter(Engine::Vec3 place, const std::vector<CharacterId>& except) const;
  bool IsBlockedByRunningChatter(const ChatterInfo& info) const;
  // Returns whether no character speaks in a running chatter, and none has begun to do so in the last
  // seconds.
  bool IsNobodySpeaking() const;

  struct Running {
    ChatterInfo info;
    Zelbrook::Utils::CoroutinePlus coroutine;
  };

  struct Plan {
    ChatterId chatterId;
    ChatterInfo info;
  };
  struct Plans {
    std::vector<Plan> inPicture, outside;  // by where the chatter takes place
  };
  ChatterList list_;
  std::vector<Running> running_;
  double nextIdleCheck_ = 0, quietUntil_ = 0;
  // Game time at which each character last began a chatter in which it sits.
  std::map<CharacterId, double> lastSitTimes_;
  std::string lastPastime_;
  bool isChatterEnabled_ = true;
};

}  // namespace Vantorel::Museum
