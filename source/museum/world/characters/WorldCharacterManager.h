#pragma once

#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/speech/IdleSpeechHandler.h"

namespace Vantorel::Museum {

// Spawns, finds and drives the characters by their ids in the story, and tells the save where they are. An
// order for somebody who isn't spawned does nothing, unless its comment says otherwise.
class WorldCharacterManager : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> CharacterContainer, Entrance;
  Engine::Ref<Engine::SpaceNode> Backstage;  // another way out, for when the entrance is in the picture
  std::vector<CharacterDataDefinition> CharacterDataDefinitions;
  Engine::Ref<IdleSpeechHandler> ChatterDialogueHandler;
  FIELDS(CharacterContainer, Entrance, Backstage, CharacterDataDefinitions, ChatterDialogueHandler)

  // For somebody whom the story or the cast lacks it is "placeholder-" and the id.
  std::string CharacterIdToEngineId(CharacterId numericId) const;
  // False while a script has somebody sit or lie on something.
  bool KeepsToTheFloor(CharacterId characterId) const;
  const CharacterDataDefinition* TryGetCharacterDataByEngineId(std::string_view engineId) const;
  const CharacterDataDefinition* TryGetCharacterData(CharacterId numericId) const;

  CharacterInstance* GetCharacterVisuals(CharacterId characterId) const;
  Engine::Vec3 GetPosition(CharacterId characterId) const;
  // Both lists are in the order in which people came.
  std::vector<CharacterInstance*> GetSpawnedCharacters() const;
  std::vector<CharacterId> GetSpawnedCharacterIds() const;
  // Whether she is spawned, and not on her way anywhere.
  bool IsCharacterIdle(CharacterId characterId) const;
  std::string GetAnimationState(CharacterId talkingCharacter) const;

  // Somebody whom the cast lacks becomes a tinted placeholder, which is unseen until it is faded in. The
  // result is null only if there is no placeholder either.
  CharacterInstance* SpawnCharacter(CharacterId numericId, bool fadeIn);
  CharacterInstance* EnsureCharacterSpawned(CharacterId characterId, Engine::Vec3 pos, bool fadeIn,
                                            bool movePositionIfSpawnedAlready, bool fixToNavmesh);
  // Spawns somebody who is to walk to the goal: at an exit, or at the goal itself if no way leads there.
  CharacterInstance* BringIn(CharacterId characterId, Engine::Vec3 goal, bool fadeIn = true);
  void RemoveCharacter(CharacterId characterId, bool fadeOut);
  // Removes everybody without telling the save.
  void Clear();

  // Somebody who isn't spawned yet will have the skin when she is.
  void SetSkin(CharacterId characterId, const std::string& skin);
  // Fades out everybody but the one of that engine id, quickly, for when the whole picture changes.
  void HideAllCharacters(std::string_view except);
  void ShowAllCharacters();
  // Hides them at once. Nothing shows them again before ToggleShowAllCharacters, which has them walk in.
  void ToggleHideCharacters(const std::vector<CharacterId>& ids);
  void ToggleShowAllCharacters();
  void FacialExpressionTalk(CharacterId characterId, float duration);
  // Shows what she says in a bubble, which takes the place of the one before.
  void ChatterSay(CharacterId characterId, const std::string& say, float duration);

  // Somebody who isn't spawned comes in to walk there. For a tween she appears at the goal.
  Engine::Routine WalkToCoroutine(CharacterId characterId, Engine::Vec3 pos, float maxDuration,
                                  float normalizedSpeed, float teleportStartWalkTime,
                                  float teleportEndWalkTime);
  Engine::Routine TweenToCoroutine(CharacterId characterId, Engine::Vec3 pos, float duration);
  Engine::Routine PlayAnimation(CharacterId characterId, std::string animationName, bool skipIfNotIdle);

  // Turns only her head. Without a target she looks straight ahead.
  void LookAt(CharacterId characterId, Engine::SpaceNode* lookTarget);
  void LookTowardsImmediate(CharacterId characterId, Engine::Vec3 position, bool clearLookTarget);
  Engine::Routine LookTowards(CharacterId characterId, Engine::Vec3 position, float wait,
                              bool clearLookTarget);
  // Unless it is forced, she does so only if she hasn't just turned to something else.
  void LookAtOtherCharacterInstant(CharacterId characterId, CharacterId lookAtCharacter, bool force);
  Engine::Routine LookAtOtherCharacter(CharacterId characterId, CharacterId lookAtCharacter, float duration,
                                       float wait, bool force);

  // Saves where people stand and which way they face: those in the list, or everybody if it is empty.
  void SaveCharacterStates(const std::string& key, const std::vector<CharacterId>& allowList);
  void LoadCharacterStates(const std::string& key);

  // For developers: the whole cast walks side by side.
  void CharacterTestDemo();

 private:
  void OnCreate() override;
  CharacterInstance* SpawnPlaceholder(CharacterId characterId, bool fadeIn);
  CharacterInstance& Spawn(CharacterId characterId, const CharacterDataDefinition& data, bool fadeIn);
  std::vector<Engine::Vec3> WaysOut() const;
  // False if she isn't spawned.
  bool Turn(CharacterId characterId, Engine::Vec3 position, bool instant, bool clearLookTarget);
  bool MayLookAt(CharacterId characterId, CharacterId other, bool force) const;

  std::vector<Engine::Ref<CharacterInstance>> spawned_;
  std::map<CharacterId, std::string> skins_;
  struct Farewell {
    std::string feeling;
    double when = 0;
  };
  std::map<CharacterId, Farewell> left_;
};

}  // namespace Vantorel::Museum
