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

// As part of the step that credits a spin's prize.
void NoteSpin();
// The museum's music is switched off while the wheel has its own. If the game is killed meanwhile, the next
// Offer switches it on again.
void SilenceMuseum();
void RestoreMuseumMusic();

// For developers.
void SkipToday();
void setWheelViewToYesterday();
void ResetWheelSavedTime();

}  // namespace HiddenObject::DailyWheel
