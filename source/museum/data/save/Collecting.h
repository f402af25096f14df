#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// The game as it stands, from all who keep a part of it.
SaveFile CollectSave();

}  // namespace Vantorel::Museum
