#pragma once

#include "engine/routines/Routine.h"

// When the reward wheel is offered: once a day by itself, and by its button for as long as it was not spun.
namespace HiddenObject::DailyWheel {

inline constexpr char DAY_KEY[] = "WHEEL_REWARDED";  // the day of the month on which it was last shown
inline constexpr char DISMISSED_WITHOUT_PLAYING[] = "WHEEL_DISSMISED";

// For when the player enters the game. Ends when the wheel has gone, or at once if it is not due.
Engine::Routine Offer();

void ShowRewardWheel(std::function<void()> onGone = {});
void showWheelIcon();
void onWheelDissmised(bool withoutPlaying);

// For developers.
void setWheelViewToYesterday();
void ResetWheelSavedTime();

}  // namespace HiddenObject::DailyWheel
