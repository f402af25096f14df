#pragma once

#include "engine/routines/Pending.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// The save on this device. It is written in two steps:
//
// 1. The save is stored as one of the preferences, and all preferences are written to the disk together.
// 2. A background thread writes the save to "progress.json". Then it is deleted from the preferences.
//
// Step 1 is necessary because the result of a level is stored partly in the save and partly in other
// preferences. The two parts must not contradict each other if the game is killed.
//
// If the preferences still contain a save at the next start, the newer of the two saves is loaded. The file
// can be the newer one if the preferences were restored from a backup.
class LocalSave {
 public:
  // Returns the newest valid save. If there is none, returns the data that could be recovered from a damaged
  // one.
  static ParsedSave ReadNewestSave();
  // Returns whether the save is safely on the disk.
  [[nodiscard]] static bool Write(const std::string& textOfSave);
  // Writes the save in a background thread. The result is true if the save is safely on the disk.
  static std::shared_ptr<Engine::Pending<bool>> WriteInBackground(const std::string& textOfSave);
  // Writes the newest save to "progress.json" if it isn't there yet. Called when the player leaves the game.
  static void FinishWritingSave();
  static void Delete();
};

}  // namespace Vantorel::Museum
