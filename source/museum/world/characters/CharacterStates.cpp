#include "museum/data/content/Coordinates.h"
#include "museum/data/save/Progression.h"
#include "museum/world/characters/WorldCharacterManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kKeyPrefix[] = "char_state_";

struct SavedRotation {
  float x = 0, y = 0, z = 0, w = 1;
  FIELDS(x, y, z, w)
};

struct PersistedCharacterState {
  Museum::CharacterId CharacterId;
  Xyz Position;
  SavedRotation Rotation;
  FIELDS(CharacterId, Position, Rotation)
};

struct PersistedCharacters {
  std::vector<PersistedCharacterState> Characters;
  FIELDS(Characters)
};

}  // namespace

void WorldCharacterManager::SaveCharacterStates(const std::string& key,
                                                const std::vector<CharacterId>& allowList) {
  PersistedCharacters states;
  for (const CharacterId id : GetSpawnedCharacterIds()) {
    if (!allowList.empty() && std::ranges::count(allowList, id) == 0) continue;
    const CharacterInstance& character = *GetCharacterVisuals(id);
    const Vec3 positionAfterScene = character.Home();
    const Quat rotation = character.Self().WorldRotation();
    states.Characters.push_back({id, positionAfterScene, {rotation.x, rotation.y, rotation.z, rotation.w}});
  }
  Progression::PersistString(kKeyPrefix + key, ToJson(states).dump());
}

void WorldCharacterManager::LoadCharacterStates(const std::string& key) {
  const std::string* text = Progression::TryGetPersistedString(kKeyPrefix + key);
  if (!text) return;
  PersistedCharacters states;
  JsonReader reader(kKeyPrefix + key);
  try {
    reader.Read(ParseJson(*text), states);
  } catch (const JsonProblem& problem) {
    return reader.ReportProblem(problem.what());
  }
  for (const auto& [id, position, rotation] : states.Characters) {
    CharacterInstance* character = SpawnOrMoveTo(id, position);
    if (character)
      character->SetRotation(glm::normalize(Quat(rotation.w, rotation.x, rotation.y, rotation.z)));
  }
}

}  // namespace Vantorel::Museum
