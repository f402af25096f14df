#pragma once

#include "museum/data/save/SaveFile.h"

// The save on this device.
//
// What a level earns lies partly in the save and partly in the preferences, and a kill between two files must
// not part them. So a save's text is first written as one of the preferences, together with all the others;
// from that moment it counts. Then it goes to "progress.json", and the preference is dropped. If it is still
// there at the next start, it is the newest save.
namespace Vantorel::Museum::LocalSave {

// The newest save that is sound, else what could be rescued of a damaged one.
ReadSave Read();
[[nodiscard]] bool Write(const std::string& text);
void Delete();

}  // namespace Vantorel::Museum::LocalSave
