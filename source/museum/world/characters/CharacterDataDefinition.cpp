/*
 * Finds a character's numeric id by comparing its EngineId with the definitions in the database; 0
 * means that none matched.
 */
#include "museum/world/characters/CharacterDataDefinition.h"

#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

CharacterId CharacterDataDefinition::NumericId() const {
  for (const CharacterId id : RenoDatabase::AllCharacterDefinitionKeys()) {
    if (RenoDatabase::CharacterDefinition(id)->EngineId == EngineId) return id;
  }
  return 0;
}

}  // namespace Vantorel::Museum
