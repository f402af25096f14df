#pragma once

#include "engine/routines/Pending.h"
#include "museum/data/save/SaveFile.h"

// The save on this device.
//
// What a level earns lies partly in the save and partly in the preferences, and a kill between two files must
// not part them. So a save's text is first written as one of the preferences, together with all the others;
// from that moment it counts. Then another thread takes it to "progress.json", and the preference is dropped.
// If it is there at the next start, the newer of the two counts: the preferences may have had to fall back on
// an older copy.
namespace Vantorel::Museum::LocalSave {

// The newest save that is sound, else what could be rescued of a damaged one.
ReadSave Read();
// True when the save counts.
[[nodiscard]] bool Write(const std::string& save);
// Leaves all of it to another thread, and tells later whether the save counts.
std::shared_ptr<Engine::Pending<bool>> WriteSoon(const std::string& save);
// Waits until the newest save is in its file, for when the player leaves.
void Finish();
void Delete();

}  // namespace Vantorel::Museum::LocalSave
