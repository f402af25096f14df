#pragma once

#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/speech/IdleSpeechHandler.h"

namespace Vantorel::Museum {

// Spawns, finds and drives the characters by their ids in the story, and tells the save where they are. What
// is asked of one who is not spawned does nothing, unless it says otherwise.
class WorldCharacterManager : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> CharacterContainer, Entrance;
  Engine::Ref<Engine::SpaceNode> Backstage;  // where to go when the entrance is in the picture
  std::vector<CharacterDataDefinition> CharacterDataDefinitions;
  Engine::Ref<IdleSpeechHandler> ChatterDialogueHandler;
  FIELDS(CharacterContainer, Entrance, Backstage, CharacterDataDefinitions, ChatterDialogueHandler)

  // "placeholder-" and the id for one whom the story or the cast lacks.
  std::string CharacterIdToEngineId(CharacterId numericId) const;
  // A script may take somebody off it, to sit or to lie somewhere.
  bool KeepsToTheFloor(CharacterId characterId) const;
  const CharacterDataDefinition* TryGetCharacterDataByEngineId(std::string_view engineId) const;
  const CharacterDataDefinition* TryGetCharacterData(CharacterId numericId) const;

  CharacterInstance* GetCharacterVisuals(CharacterId characterId) const;
  Engine::Vec3 GetPosition(CharacterId characterId) const;
  // In the order in which they came.
  std::vector<CharacterInstance*> GetSpawnedCharacters() const;
  std::vector<CharacterId> GetSpawnedCharacterIds() const;
  // Spawned, and not on her way anywhere.
  bool IsCharacterIdle(CharacterId characterId) const;
  std::string GetAnimationState(CharacterId talkingCharacter) const;

  // One whom the cast lacks is a tinted placeholder, unseen until it is faded in; none without even that.
  CharacterInstance* SpawnCharacter(CharacterId numericId, bool fadeIn);
  CharacterInstance* EnsureCharacterSpawned(CharacterId characterId, Engine::Vec3 pos, bool fadeIn,
                                            bool movePositionIfSpawnedAlready, bool fixToNavmesh);
  // Somebody who isn't about begins at an exit, or at the goal if there is no way from there.
  CharacterInstance* BringIn(CharacterId characterId, Engine::Vec3 goal, bool fadeIn = true);
  void RemoveCharacter(CharacterId characterId, bool fadeOut);
  // The save is not told.
  void Clear();

  // One who is yet to come will have it then.
  void SetSkin(CharacterId characterId, const std::string& skin);
  // These two are at once, for when the whole picture changes. All but the one of that engine id.
  void HideAllCharacters(std::string_view except);
  void ShowAllCharacters();
  // These are gone at once, and stay away until the second.
  void ToggleHideCharacters(const std::vector<CharacterId>& ids);
  void ToggleShowAllCharacters();
  void FacialExpressionTalk(CharacterId characterId, float duration);
  // She says it in a bubble, which takes the place of the one before. Nobody waits for it.
  void ChatterSay(CharacterId characterId, const std::string& say, float duration);

  // These two bring her in if need be, the second at the goal itself.
  Engine::Routine WalkToCoroutine(CharacterId characterId, Engine::Vec3 pos, float maxDuration,
                                  float normalizedSpeed, float teleportStartWalkTime,
                                  float teleportEndWalkTime);
  Engine::Routine TweenToCoroutine(CharacterId characterId, Engine::Vec3 pos, float duration);
  Engine::Routine PlayAnimation(CharacterId characterId, std::string animationName, bool skipIfNotIdle);

  // Only her head turns. Without a target she looks straight ahead.
  void LookAt(CharacterId characterId, Engine::SpaceNode* lookTarget);
  void LookTowardsImmediate(CharacterId characterId, Engine::Vec3 position, bool clearLookTarget);
  Engine::Routine LookTowards(CharacterId characterId, Engine::Vec3 position, float wait,
                              bool clearLookTarget);
  // Unless forced, she doesn't when she has only just turned to something else.
  void LookAtOtherCharacterInstant(CharacterId characterId, CharacterId lookAtCharacter, bool force);
  Engine::Routine LookAtOtherCharacter(CharacterId characterId, CharacterId lookAtCharacter, float duration,
                                       float wait, bool force);

  // Where the listed ones stand and face, or with an empty list everybody.
  void SaveCharacterStates(const std::string& key, const std::vector<CharacterId>& allowList);
  void LoadCharacterStates(const std::string& key);

  // For developers: the whole cast walks side by side.
  void CharacterTestDemo();

 private:
  using ManagerRef = Engine::Ref<WorldCharacterManager>;

  struct Spawned {
    CharacterId id;
    Engine::Ref<CharacterInstance> character;
  };

  void OnCreate() override;
  CharacterInstance* SpawnPlaceholder(CharacterId characterId, bool fadeIn);
  CharacterInstance& Spawn(CharacterId characterId, const CharacterDataDefinition& data, bool fadeIn);
  std::vector<Engine::Vec3> Exits() const;
  // False when she is not there.
  bool Turn(CharacterId characterId, Engine::Vec3 position, bool instant, bool clearLookTarget);
  bool MayLookAt(CharacterId characterId, CharacterId other, bool force) const;

  // Waits that long if the deed, done in the routine's first step, says that it was.
  static Engine::Routine DoAndWait(ManagerRef self, std::function<bool()> deed, float seconds);

  std::vector<Spawned> spawned_;
  std::map<CharacterId, std::string> skins_;
  struct Farewell {
    std::string feeling;
    double when = 0;
  };
  std::map<CharacterId, Farewell> left_;
};

}  // namespace Vantorel::Museum
