#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Gives a save of an older version the meaning of the present one. Its FileVersion stays, for the reports.
void UpgradeSave(SaveFile& save);

}  // namespace Vantorel::Museum
