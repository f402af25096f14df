#pragma once

#include <span>

#include "engine/base/Json.h"
#include "game-bridge/UserDataVO.h"

namespace HiddenObject {

// The player's data as they are in the save. They can be damaged or come from another version of the game.
// Parts that this version can't read are kept when new data are saved.
class StoredRecord {
 public:
  using UserDataVO = Vantorel::RenovationGame::UserDataVO;

  explicit StoredRecord(std::span<const uint8_t> savedData);

  bool IsEmpty() const { return text_.empty(); }
  bool IsReadable() const { return members_.is_object(); }

  // Returns the data if IsReadable() is true. Members with invalid values have their defaults.
  const UserDataVO& Read() const { return record_; }
  // Call this if IsReadable() is false. Searches the damaged text for members that can still be read, and
  // copies them to `playerData`.
  void RecoverReadableFields(UserDataVO& playerData) const;
  // Saves a copy as "userdata-....damaged" in the data folder if a part of the data can't be read.
  void SaveBackupCopyIfDamaged() const;

  // Returns `record` as text for the save. Members of the loaded data that this version of the game doesn't
  // know are kept. Unreadable members are kept, too, unless the game has set them to a new value.
  std::string TextToSave(const UserDataVO& record) const;

 private:
  std::string DamagedPartsAsText() const;

  std::string text_;
  Engine::Json members_;
  UserDataVO record_;
  std::vector<std::string> unreadableMembers_;
};

}  // namespace HiddenObject
