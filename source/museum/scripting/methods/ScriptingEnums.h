#pragma once

#include "engine/base/Fields.h"

// How the camera and the characters behave while the player chooses furniture.
namespace Vantorel::Museum {

enum class UpgradeZoomInType { Disabled, FitAllObjects, FocusFirstObject };
ENUM_NAMES(UpgradeZoomInType, Disabled, FitAllObjects, FocusFirstObject)

enum class UpgradeZoomOutType { Disabled, RestorePrevious, PanToCharacter, FitUpgradesAndCharacter };
ENUM_NAMES(UpgradeZoomOutType, Disabled, RestorePrevious, PanToCharacter, FitUpgradesAndCharacter)

enum class CharacterVisibility { MainCharacterOnly, AllVisible, AllHidden };
ENUM_NAMES(CharacterVisibility, MainCharacterOnly, AllVisible, AllHidden)

}  // namespace Vantorel::Museum
