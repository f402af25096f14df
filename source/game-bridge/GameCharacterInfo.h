#pragma once

#include <string>

namespace Vantorel::RenovationGame {

// Information about a character of the story. The museum provides it to the hidden-object levels.
class GameCharacterInfo {
 public:
  static constexpr const char* kPlayerId = "__player";

  GameCharacterInfo(std::string characterId, std::string name, std::string bio)
      : characterId_(std::move(characterId)), name_(std::move(name)), bio_(std::move(bio)) {}

  const std::string& CharacterId() const { return characterId_; }
  const std::string& Name() const { return name_; }
  const std::string& Bio() const { return bio_; }
  bool IsVisible() const { return characterId_ != kPlayerId; }

  // Asks the museum, the part of the game that stores the names, to rename the character. The museum then
  // passes the new name to the hidden-object levels with MetagameApi::ExposeCharacterInfo.
  void ChangeName(const std::string& newName) const;

 private:
  std::string characterId_, name_, bio_;
};

}  // namespace Vantorel::RenovationGame
