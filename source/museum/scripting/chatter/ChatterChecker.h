#pragma once

#include "museum/scripting/SequenceExecutor.h"
#include "museum/scripting/chatter/ChatterList.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class CharacterInstance;

// The conditions for playing a chatter script, a short script that characters play between tasks.
struct ChatterInfo {
  // The character who begins the script, and all characters who walk during the script.
  std::vector<CharacterId> Characters;
  std::vector<std::pair<CharacterId, WaypointId>> Walks;
  std::vector<CharacterId> Sitters;
  // Names of the props and animations that characters need.
  std::vector<std::pair<CharacterId, std::string>> PropsAndAnimations;
  bool IsSpoken = false;
};

// Lets idle characters say or do something every few seconds between the tasks of the story.
class ChatterChecker : public Engine::Component, public Engine::Single<ChatterChecker> {
 public:
  using ChatterInfo = Museum::ChatterInfo;

  static ChatterChecker* Current() { return Instance(); }

  Engine::Ref<Museum::SequenceExecutor> SequenceExecutor;
  float PostponeDuration = 0;  // seconds before the first check for idle characters
  FIELDS(SequenceExecutor, PostponeDuration)

  // Starts a chatter script, a short script that characters play between tasks. Unless `mayRepeatAtOnce` is
  // true, the script can't be chosen again for a while.
  void ExecuteChatter(ChatterId chatterId, bool mayRepeatAtOnce = false, bool isObjectInteraction = false);
  bool IsCharacterRunningChatter(CharacterId characterId) const;
  static ChatterInfo GetChatterInfo(ChatterId chatterId);
  // Returns whether another chatter script is sending a character to one of this script's waypoints, or so
  // near to one that the two characters would hide each other.
  bool AreChatterWaypointsBlocked(ChatterId chatterId) const {
    return IsBlockedByRunningChatter(GetChatterInfo(chatterId));
  }

  void CheckForNewAvailableChatter(bool mayAddNewChatterToQueue);
  const std::vector<ChatterId>& AvailableChatter() const { return chatterList_.AvailableChatter(); }
  void Clear() { chatterList_.Clear(); }

  // Stops all chatter scripts and everything else that the characters are doing. No chatter script can begin
  // until ResumeChatters is called. If removesLargeToolsFromHands is false, the characters keep large
  // tools, so that players don't see a tool disappear.
  void EndAllChatters(bool removesLargeToolsFromHands = true);
  void ResumeChatters() {
    isChatterEnabled_ = true;
    nextIdleCheck_ = 0;
  }

 private:
  struct Candidate;
  struct Candidates;

  void OnFrame() override;
  // Starts chatter scripts and pastimes for characters who have nothing to do.
  void CheckIdleCharacters();
  // Starts the next queued chatter script that belongs to no particular character.
  void StartQueuedChatter();
  // Starts a chatter script or a pastime for characters who have waited long, and at random for others.
  void GiveIdleCharactersSomethingToDo(const std::vector<CharacterInstance*>& idleCharacters);
  std::vector<CharacterInstance*> IdleCharacters() const;
  // Returns whether a character is walking back to a visible place after a script of the story. Characters
  // who have no part in such a script leave the camera's view while it plays.
  bool IsAnyoneWalkingHomeAfterScript() const;
  // Moves a character away if it stands too near to another one, or in front of a sitting one. Sitting
  // characters stay where they are.
  void MoveAwayFromOthers(CharacterInstance& character);
  bool IsSittingOrInChatterScript(const CharacterInstance& character) const;
  void GiveIdleCharacterSomethingToDo(CharacterInstance& character);
  // Returns a short script that the idle character can play now, or nullopt. A visible character gets a
  // script that plays in view of the camera, unless too many others are there or no script is possible there.
  std::optional<ChatterId> ChooseChatterScript(const CharacterInstance& character) const;
  std::optional<ChatterId> PreferScriptOffScreen(Candidates scripts,
                                                 const CharacterInstance& character) const;
  std::optional<ChatterId> PreferScriptOnScreen(Candidates scripts, const CharacterInstance& character,
                                                int visibleCharacterCount) const;
  Candidates FindPossibleChatterScripts(const CharacterInstance& character, int visibleCharacterCount) const;
  // Picks one of the chatter scripts at random. Scripts that haven't been played lately, scripts with several
  // characters, and scripts about recent tasks are more likely. IsChatterPossible is slow, so it is called
  // only for a script that has been picked.
  std::optional<ChatterId> PickPossibleChatterScript(std::vector<Candidate> candidates,
                                                     const CharacterInstance& character) const;
  bool IsChatterPossible(const ChatterInfo& chatterScript, const CharacterInstance& character) const;
  int CountCharactersInCameraView() const;
  // Gives the character something to do without a chatter script (a short script between tasks). The
  // character walks to something nearby, or turns to the camera and looks at the nearest other character.
  void StrollOrLookAround(CharacterInstance& character);
  void TurnToCameraAndGlanceAtNeighbour(CharacterInstance& character);
  // Returns a visible waypoint near the character, or nullopt if the character should stay where it is. An
  // invisible character always stays. A visible one sometimes stays, too, unless it is covered on the screen
  // or hides a sitting character.
  std::optional<WaypointId> PickWaypointForStroll(const CharacterInstance& character) const;
  std::optional<WaypointId> FindFreeWaypoint(
      const CharacterInstance& character,
      const std::vector<std::pair<WaypointId, Engine::Vec3>>& waypoints) const;
  // Plays a chatter script, and stops the other chatter scripts of its characters.
  void PlayChatterScript(ChatterInfo scriptInfo, Engine::Routine scriptRoutine);
  // Returns whether all characters of the chatter script are free and in the initiator's room, and can use
  // the props and seats that the script needs. Also returns false if the script would disturb another one.
  bool CanAllCharactersTakePart(const ChatterInfo& chatterScript, const CharacterInstance& initiator) const;
  // Returns whether the character is free for a new chatter script. A character who is already playing one is
  // free, too, if it plays this script alone, says nothing and only stands there.
  bool IsFreeForChatter(const CharacterInstance& character) const;
  // Returns whether all places are free: no other character is there, no button covers them, and a character
  // there wouldn't hide a sitting one.
  bool ArePlacesFree(const ChatterInfo& chatterScript, const std::vector<Engine::Vec3>& places,
                     const CharacterInstance& character) const;
  // Returns whether the paths of all characters who walk in the chatter script are clear.
  bool AreWalkPathsClear(const ChatterInfo& chatterScript) const;
  bool WouldHideSittingCharacter(Engine::Vec3 placeOfOtherCharacter,
                                 const std::vector<CharacterId>& ignoredCharacters) const;
  bool IsBlockedByRunningChatter(const ChatterInfo& newChatterScript) const;
  // Returns whether no chatter script with spoken lines is running, and none has begun in the last seconds.
  bool IsNobodySpeaking() const;

  struct Running {
    ChatterInfo info;
    Zelbrook::Utils::CoroutinePlus coroutine;
  };

  struct Candidate {
    ChatterId chatterId;
    ChatterInfo info;
  };
  struct Candidates {
    std::vector<Candidate> onScreen;   // scripts that would be played where the camera shows them
    std::vector<Candidate> offScreen;  // scripts that would be played elsewhere
  };
  ChatterList chatterList_;
  std::vector<Running> runningChatters_;
  double nextIdleCheck_ = 0, quietUntil_ = 0;
  // Game time at which each character last began a chatter script in which it sits.
  std::map<CharacterId, double> lastSitTimes_;
  std::string lastPastime_;
  bool isChatterEnabled_ = true;
};

}  // namespace Vantorel::Museum
