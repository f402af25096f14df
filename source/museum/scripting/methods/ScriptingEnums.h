#pragma once

#include "engine/base/Fields.h"

// Options for a dialog in which the player chooses the design of furniture: the camera movements before and
// after the choice, and the characters that are visible during the choice.
namespace Vantorel::Museum {

enum class UpgradeZoomInType { Disabled, FitAllObjects, FocusFirstObject };
ENUM_NAMES(UpgradeZoomInType, Disabled, FitAllObjects, FocusFirstObject)

enum class UpgradeZoomOutType { Disabled, RestorePrevious, PanToCharacter, FitUpgradesAndCharacter };
ENUM_NAMES(UpgradeZoomOutType, Disabled, RestorePrevious, PanToCharacter, FitUpgradesAndCharacter)

enum class CharacterVisibility { MainCharacterOnly, AllVisible, AllHidden };
ENUM_NAMES(CharacterVisibility, MainCharacterOnly, AllVisible, AllHidden)

}  // namespace Vantorel::Museum
