#include "game-bridge/GameCharacterInfo.h"

#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::RenovationGame {

void GameCharacterInfo::ChangeName(const std::string& newName) const {
  // A copy, since the museum's answer may replace this very entry.
  RenovationGameApi::Metagame().RequestNameChange(std::string(characterId_), newName);
}

}  // namespace Vantorel::RenovationGame
