#pragma once

#include "engine/routines/Routine.h"

// Decides when to offer the reward wheel, on which the player can win a prize. It opens by itself once a day.
// If the player closes it without a spin, a button in the museum opens it again.
namespace HiddenObject::DailyWheel {

// Preferences key: the day of the month when the player last closed or used the wheel.
inline constexpr char DAY_KEY[] = "WHEEL_REWARDED";
inline constexpr char DISMISSED_WITHOUT_PLAYING[] = "WHEEL_DISSMISED";

// Call this when the player enters the game. It opens the wheel if it is due today, and waits until it is
// closed.
Engine::Routine OfferDailyPrizeWheel();

void ShowRewardWheel(std::function<void()> onClosed = {});
void showWheelIcon();
void onWheelDissmised(bool withoutPlaying);

// Records that the player has used today's wheel. Call Api::CommitSave() afterwards, which saves this
// together with the prize.
void RecordPrizeWheelSpin();
// Switches off the museum's music while the wheel plays its own. If the game is terminated meanwhile, the
// next call of OfferDailyPrizeWheel switches the music on again.
void MuteMuseumMusic();
void RestoreMuseumMusic();

// For tests and development.
void SkipPrizeWheelToday();
void setWheelViewToYesterday();
void ResetWheelSavedTime();

}  // namespace HiddenObject::DailyWheel
