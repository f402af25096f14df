#pragma once

#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/speech/IdleSpeechHandler.h"

namespace Vantorel::Museum {

// Creates and finds the characters of the museum by their ids in the story, gives them orders, and adds their
// positions to the save. An order for a character who isn't spawned does nothing, unless the function's
// comment says otherwise.
class WorldCharacterManager : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> CharacterContainer, Entrance;
  // The place where characters appear if the camera shows the Entrance.
  Engine::Ref<Engine::SpaceNode> Backstage;
  std::vector<CharacterDataDefinition> CharacterDataDefinitions;
  Engine::Ref<IdleSpeechHandler> ChatterDialogueHandler;
  FIELDS(CharacterContainer, Entrance, Backstage, CharacterDataDefinitions, ChatterDialogueHandler)

  // Returns the engine id of a character that both the story and CharacterDataDefinitions contain. For all
  // other characters, returns "placeholder-" and the numeric id.
  std::string CharacterIdToEngineId(CharacterId numericId) const;
  // Returns false if a script has set the character's variable ".navBreak". The character can then be outside
  // the walkable area, for example on a seat.
  bool StaysOnWalkableArea(CharacterId characterId) const;
  const CharacterDataDefinition* TryGetCharacterDataByEngineId(std::string_view engineId) const;
  const CharacterDataDefinition* TryGetCharacterData(CharacterId numericId) const;

  CharacterInstance* GetCharacterVisuals(CharacterId characterId) const;
  Engine::Vec3 GetPosition(CharacterId characterId) const;
  // Both lists are in the order in which the characters were spawned.
  std::vector<CharacterInstance*> GetSpawnedCharacters() const;
  std::vector<CharacterId> GetSpawnedCharacterIds() const;
  // Returns whether the character is spawned and neither walks nor is about to.
  bool IsCharacterIdle(CharacterId characterId) const;
  std::string GetAnimationState(CharacterId characterId) const;

  // Returns the character, and creates it if necessary. If CharacterDataDefinitions has no entry for the
  // character, a tinted figure is created from the entry "placeholder". Returns null if that entry is
  // missing, too.
  // If `fadeIn` is true, a new character fades in. If it is false, a new character is visible at once, but a
  // new placeholder stays invisible until FadeIn is called.
  CharacterInstance* SpawnCharacter(CharacterId numericId, bool fadeIn);
  CharacterInstance* EnsureCharacterSpawned(CharacterId characterId, Engine::Vec3 pos, bool fadeIn,
                                            bool movePositionIfSpawnedAlready, bool fixToNavmesh);
  // Spawns a character who will walk to the goal. It appears at an exit from which a path leads there, or at
  // the goal itself if there is no path. A character who is already spawned stays where it is.
  CharacterInstance* SpawnForWalk(CharacterId characterId, Engine::Vec3 goal, bool fadeIn = true);
  void RemoveCharacter(CharacterId characterId, bool fadeOut);
  // Removes all characters from the museum, but keeps them in the saved game.
  void Clear();

  // A character who isn't spawned yet gets the skin when it is.
  void SetSkin(CharacterId characterId, const std::string& skin);
  // Quickly fades out all characters except the one with this engine id. An empty id hides all of them.
  void HideAllCharacters(std::string_view engineIdOfCharacterToKeepVisible);
  void ShowAllCharacters();
  // Hides these characters at once. They stay hidden until ToggleShowAllCharacters lets them walk back into
  // the camera's view.
  void ToggleHideCharacters(const std::vector<CharacterId>& charactersToHide);
  void ToggleShowAllCharacters();
  void FacialExpressionTalk(CharacterId speaker, float secondsOfMouthMovement);
  // Shows the text in a speech bubble above the character. There is only one bubble, so the text usually
  // replaces the previous one; see IdleSpeechHandler::ShowMessage.
  void ChatterSay(CharacterId speaker, const std::string& spokenText, float secondsInSpeechBubble);

  // A character who isn't spawned yet walks in from an exit. TweenToCoroutine spawns it at the destination
  // instead.
  Engine::Routine WalkToCoroutine(CharacterId characterId, Engine::Vec3 destination, float maxDuration,
                                  float normalizedSpeed, float teleportStartWalkTime,
                                  float teleportEndWalkTime);
  Engine::Routine TweenToCoroutine(CharacterId characterId, Engine::Vec3 destination, float seconds);
  Engine::Routine PlayAnimation(CharacterId characterId, std::string animationName, bool skipIfNotIdle);

  // Turns only the character's head to the target. If it is null, the character looks straight ahead.
  void LookAt(CharacterId characterId, Engine::SpaceNode* lookTarget);
  void LookTowardsImmediate(CharacterId characterId, Engine::Vec3 position, bool forgetPreviousLookTarget);
  Engine::Routine LookTowards(CharacterId characterId, Engine::Vec3 position, float wait,
                              bool forgetPreviousLookTarget);
  // Unless `force` is true, these functions do nothing if the function LookAt or a prop has changed the
  // character's look target in the last three seconds.
  void LookAtOtherCharacterInstant(CharacterId characterId, CharacterId lookAtCharacter, bool force);
  Engine::Routine LookAtOtherCharacter(CharacterId characterId, CharacterId lookAtCharacter, float duration,
                                       float wait, bool force);

  // Saves the positions and directions of the characters in the list, or of all characters if the list is
  // empty.
  void SaveCharacterStates(const std::string& arrangementKey, const std::vector<CharacterId>& allowList);
  void LoadCharacterStates(const std::string& arrangementKey);

  // For developers: all characters walk side by side.
  void CharacterTestDemo();

 private:
  void OnCreate() override;
  void StorePositionsWhenGameIsSaved();
  void RestoreCharactersWhenSaveIsLoaded();
  // Fades the character in at the position, or moves it there if it is already spawned.
  CharacterInstance* SpawnOrMoveTo(CharacterId characterId, Engine::Vec3 position, bool fixToNavmesh = false);
  CharacterInstance* SpawnPlaceholder(CharacterId characterId, bool fadeIn);
  CharacterInstance& Spawn(CharacterId characterId, const CharacterDataDefinition& data, bool fadeIn);
  // If a character is created again less than half a second after it was removed, gives it the mood that it
  // had before.
  void RestoreMood(CharacterInstance& character) const;
  std::vector<Engine::Vec3> ExitPositions() const;
  void WalkOutAndDestroy(CharacterInstance& character) const;
  // Returns false if the character isn't spawned.
  bool TurnBodyTowards(CharacterId characterId, Engine::Vec3 position, bool instant,
                       bool forgetPreviousLookTarget);
  bool CanChangeLookTarget(CharacterId characterId, CharacterId newLookTarget, bool evenIfJustChanged) const;

  std::vector<Engine::Ref<CharacterInstance>> spawned_;
  std::map<CharacterId, std::string> skins_;
  struct LastMood {
    std::string mood;
    double time = 0;
  };
  std::map<CharacterId, LastMood> lastMoods_;
};

}  // namespace Vantorel::Museum
