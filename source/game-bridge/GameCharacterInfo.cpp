#include "game-bridge/GameCharacterInfo.h"

#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::RenovationGame {

void GameCharacterInfo::ChangeName(const std::string& newName) const {
  // Copy the id, because the museum may replace this object while it changes the name.
  RenovationGameApi::Metagame().RequestNameChange(std::string(characterId_), newName);
}

}  // namespace Vantorel::RenovationGame
