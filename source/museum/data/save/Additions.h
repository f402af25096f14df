#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Furniture and rooms that the save doesn't know have joined the content since. They come to look as the
// tasks that it has completed leave them.
void FurnishAdditions(const SaveFile& save);

}  // namespace Vantorel::Museum
