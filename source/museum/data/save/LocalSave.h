#pragma once

#include "engine/routines/Pending.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// The save on this device.
//
// The result of a level is stored partly in the save and partly in the preferences. If the game is killed,
// the two must not contradict each other. Therefore a new save is first written to the disk as one of the
// preferences, together with all others. From that moment on it is valid. Then a background thread writes it
// to "progress.json" and the preference is deleted.
//
// If the preference still exists at the next start, the newer of the two saves is loaded. The preference can
// be the older one, because the preferences may have been restored from their backup.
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
