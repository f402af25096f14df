/*
 * Writes the home positions and rotations of spawned characters as JSON under one string key per
 * arrangement, and puts the characters back from that text. Loading spawns the listed characters
 * who are absent and moves those who are present, while characters that the text doesn't list are
 * left as they are.
 */
#include "museum/data/content/Coordinates.h"
#include "museum/data/save/Progression.h"
#include "museum/world/characters/WorldCharacterManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kKeyPrefix[] = "char_state_";

// The saved positions and rotations of characters.
struct PersistedCharacters {
  struct SavedRotation {
    // The defaults form the identity rotation.
    float x = 0, y = 0, z = 0, w = 1;
    FIELDS(x, y, z, w)
  };
  struct PersistedCharacterState {
    Museum::CharacterId CharacterId;
    Xyz Position;
    SavedRotation Rotation;
    FIELDS(CharacterId, Position, Rotation)
  };
  std::vector<PersistedCharacterState> Characters;
  FIELDS(Characters)
};

// Reports a problem and returns nullopt if the text can't be read.
std::optional<PersistedCharacters> ParseSavedCharacters(const std::string& key, const std::string& text) {
  PersistedCharacters characters;
  JsonReader reader(key);
  try {
    reader.Read(ParseJson(text), characters);
  } catch (const JsonProblem& problem) {
    reader.ReportProblem(problem.what());
    return std::nullopt;
  }
  return characters;
}

}  // namespace

void WorldCharacterManager::SaveCharacterStates(const std::string& arrangementKey,
                                                const std::vector<CharacterId>& allowList) {
  PersistedCharacters charactersToSave;
  for (const CharacterId id : GetSpawnedCharacterIds()) {
    const bool isAllowed = allowList.empty() || std::ranges::count(allowList, id) > 0;
    if (!isAllowed) continue;
    const CharacterInstance& character = *GetCharacterVisuals(id);
    // Home() is saved here, not the position that the node has at this moment.
    const Vec3 home = character.Home();
    const Quat rotation = character.Self().WorldRotation();
    charactersToSave.Characters.push_back({id, home, {rotation.x, rotation.y, rotation.z, rotation.w}});
  }
  Progression::PersistString(kKeyPrefix + arrangementKey, ToJson(charactersToSave).dump());
}

void WorldCharacterManager::LoadCharacterStates(const std::string& arrangementKey) {
  const std::string* text = Progression::TryGetPersistedString(kKeyPrefix + arrangementKey);
  const auto saved = text ? ParseSavedCharacters(kKeyPrefix + arrangementKey, *text) : std::nullopt;
  // A key that was never saved and a text that can't be read both end here, before a character has
  // been touched.
  if (!saved) return;
  for (const auto& [id, position, rotation] : saved->Characters) {
    CharacterInstance* character = SpawnOrMoveTo(id, position);
    // The Quat constructor takes w first, although the saved order is x, y, z, w. Normalizing
    // restores the unit length that a rotation needs, which the numbers may have lost slightly as
    // text.
    if (character)
      character->SetRotation(glm::normalize(Quat(rotation.w, rotation.x, rotation.y, rotation.z)));
  }
}

}  // namespace Vantorel::Museum
