#pragma once

#include "engine/base/Fields.h"

// What the camera and the characters do while the player chooses the design of furniture.
namespace Vantorel::Museum {

enum class UpgradeZoomInType { Disabled, FitAllObjects, FocusFirstObject };
ENUM_NAMES(UpgradeZoomInType, Disabled, FitAllObjects, FocusFirstObject)

enum class UpgradeZoomOutType { Disabled, RestorePrevious, PanToCharacter, FitUpgradesAndCharacter };
ENUM_NAMES(UpgradeZoomOutType, Disabled, RestorePrevious, PanToCharacter, FitUpgradesAndCharacter)

enum class CharacterVisibility { MainCharacterOnly, AllVisible, AllHidden };
ENUM_NAMES(CharacterVisibility, MainCharacterOnly, AllVisible, AllHidden)

}  // namespace Vantorel::Museum
