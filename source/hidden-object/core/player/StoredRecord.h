#pragma once

#include <span>

#include "engine/base/Json.h"
#include "game-bridge/UserDataVO.h"

namespace HiddenObject {

// The player's record as it lies in the save, which may be damaged or come from another version of the game.
// Saving over it loses nothing that this version can't read.
class StoredRecord {
 public:
  using UserDataVO = Vantorel::RenovationGame::UserDataVO;

  explicit StoredRecord(std::span<const uint8_t> blob);

  bool IsMissing() const { return text_.empty(); }
  bool IsReadable() const { return members_.is_object(); }

  // Of a readable one; members that make no sense have their defaults.
  const UserDataVO& Read() const { return record_; }
  // Of an unreadable one: puts what can still be made out into `record`.
  void Salvage(UserDataVO& record) const;
  // Leaves a copy in the data folder, as "userdata-....damaged", unless all of it can be read.
  void KeepAsideIfDamaged() const;

  // The text to save for `record`. Unknown members stay, and so do unreadable ones that the game has not set.
  std::string Updated(const UserDataVO& record) const;

 private:
  std::string text_;
  Engine::Json members_;
  UserDataVO record_;
  std::vector<std::string> unreadable_;
};

}  // namespace HiddenObject
