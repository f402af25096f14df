#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Converts a save of an older version to the current one. FileVersion keeps its old value.
void UpgradeSave(SaveFile& save);

}  // namespace Vantorel::Museum
