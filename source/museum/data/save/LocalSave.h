#pragma once

#include "museum/data/save/SaveFile.h"

// The save on this device.
//
// What a level earns lies partly in the save and partly in the preferences, and a kill between two files must
// not part them. So a save's text is first written as one of the preferences, together with all the others;
// from that moment it counts. Then it goes to "progress.json", and the preference is dropped. If it is there
// at the next start, the newer of the two counts: the preferences may have had to fall back on an older copy.
namespace Vantorel::Museum::LocalSave {

// The newest save that is sound, else what could be rescued of a damaged one.
ReadSave Read();
[[nodiscard]] bool Write(const std::string& save);
void Delete();

}  // namespace Vantorel::Museum::LocalSave
