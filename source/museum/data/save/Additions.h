#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Updates the furniture and rooms that were added to the content after the save was made. They get the
// designs that the completed tasks of the save would have given them.
void UpdateContentAddedAfterSave(const SaveFile& save);

}  // namespace Vantorel::Museum
