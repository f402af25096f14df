#pragma once

#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/speech/IdleSpeechHandler.h"

namespace Vantorel::Museum {

// Spawns, finds and drives the characters by their ids in the story, and tells the save where they are. What
// is asked of one who is not spawned does nothing, unless it says otherwise.
class WorldCharacterManager : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> CharacterContainer, Entrance;
  std::vector<CharacterDataDefinition> CharacterDataDefinitions;
  Engine::Ref<IdleSpeechHandler> ChatterDialogueHandler;
  FIELDS(CharacterContainer, Entrance, CharacterDataDefinitions, ChatterDialogueHandler)

  // "placeholder-" and the id for one whom the story or the cast lacks.
  std::string CharacterIdToEngineId(int numericId) const;
  const CharacterDataDefinition* TryGetCharacterDataByEngineId(std::string_view engineId) const;
  const CharacterDataDefinition* TryGetCharacterData(int numericId) const;

  CharacterInstance* GetCharacterVisuals(int characterId) const;
  Engine::Vec3 GetPosition(int characterId) const;
  // In the order in which they came.
  std::vector<CharacterInstance*> GetSpawnedCharacters() const;
  std::vector<int> GetSpawnedCharacterIds() const;
  // Spawned, and not walking.
  bool IsCharacterIdle(int characterId) const;
  std::string GetAnimationState(int talkingCharacter) const;

  // One whom the cast lacks is a tinted placeholder, unseen until it is faded in; none without even that.
  CharacterInstance* SpawnCharacter(int numericId, bool fadeIn);
  CharacterInstance* EnsureCharacterSpawned(int characterId, Engine::Vec3 pos, bool fadeIn,
                                            bool movePositionIfSpawnedAlready, bool fixToNavmesh);
  // Somebody who isn't about begins at the entrance, or at the goal if there is no way from there.
  CharacterInstance* BringIn(int characterId, Engine::Vec3 goal, bool fadeIn = true);
  void RemoveCharacter(int characterId, bool fadeOut);
  // The save is not told.
  void Clear();

  // Also for one who is yet to come.
  void SetSkin(int characterId, const std::string& skin);
  // All but the one of that engine id.
  void HideAllCharacters(std::string_view except);
  void ShowAllCharacters();
  // These stay hidden until the second.
  void ToggleHideCharacters(const std::vector<int>& ids);
  void ToggleShowAllCharacters();
  void FacialExpressionTalk(int characterId, float duration);
  // In a bubble, which takes the place of the one before. Nobody waits for it.
  void ChatterSay(int characterId, const std::string& say, float duration);

  // These two bring her in if need be, the second at the goal itself.
  Engine::Routine WalkToCoroutine(int characterId, Engine::Vec3 pos, float maxDuration, float normalizedSpeed,
                                  float teleportStartWalkTime, float teleportEndWalkTime);
  Engine::Routine TweenToCoroutine(int characterId, Engine::Vec3 pos, float duration);
  Engine::Routine PlayAnimation(int characterId, std::string animationName, bool skipIfNotIdle);

  // With the head alone; none is straight ahead.
  void LookAt(int characterId, Engine::SpaceNode* lookTarget);
  void LookTowardsImmediate(int characterId, Engine::Vec3 position, bool clearLookTarget);
  Engine::Routine LookTowards(int characterId, Engine::Vec3 position, float wait, bool clearLookTarget);
  // Unless forced, not when she has only just turned to something else.
  void LookAtOtherCharacterInstant(int characterId, int lookAtCharacter, bool force);
  Engine::Routine LookAtOtherCharacter(int characterId, int lookAtCharacter, float duration, float wait,
                                       bool force);

  // Where the listed ones stand and face, or with an empty list everybody.
  void SaveCharacterStates(const std::string& key, const std::vector<int>& allowList);
  void LoadCharacterStates(const std::string& key);

  // For developers: the whole cast walks side by side.
  void CharacterTestDemo();

 private:
  using ManagerRef = Engine::Ref<WorldCharacterManager>;
  using Move = std::function<Engine::Routine(CharacterInstance&)>;

  struct Spawned {
    int id;
    Engine::Ref<CharacterInstance> character;
  };

  void OnCreate() override;
  CharacterInstance* SpawnPlaceholder(int characterId, bool fadeIn);
  CharacterInstance& Spawn(int characterId, const CharacterDataDefinition& data, bool fadeIn);
  // False when she is not there.
  bool Turn(int characterId, Engine::Vec3 position, bool instant, bool clearLookTarget);
  bool MayLookAt(int characterId, int other, bool force) const;

  static Engine::Routine Send(ManagerRef self, Engine::Ref<CharacterInstance> character, int characterId,
                              Engine::Vec3 goal, Move move);
  // Waits that long if the deed, done in the routine's first step, says that it was.
  static Engine::Routine DoAndWait(ManagerRef self, std::function<bool()> deed, float seconds);

  std::vector<Spawned> spawned_;
  std::map<int, std::string> skins_;
};

}  // namespace Vantorel::Museum
