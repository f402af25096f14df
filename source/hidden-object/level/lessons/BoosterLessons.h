#pragma once

#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/level/lessons/Linkages.h"
#include "hidden-object/presentation/kit/Action.h"

// The first use of each booster, and the way to others.
namespace HiddenObject::BoosterLessons {

// Hint, keys, flashlight or scanner, which is free this once.
void ShowPowerUpHelp(PowerUpType type, const Linkages& level);
void Praise(double delay);
void CancelPraise();

// Waits for the long press that opens the picker, and goes on with the second part when that is there.
void ShowBoosterPickerTutorial(const Linkages& level, Action onFinished);
void ShowBoosterPickerTutorial2(Engine::RectNode& panel);

}  // namespace HiddenObject::BoosterLessons
