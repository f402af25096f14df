#pragma once

#ifdef QUORVANE_DEVELOPMENT

#include "hidden-object/core/text/Localisation.h"

// Spare: functions for debug panels. Nothing calls them at present.
namespace HiddenObject::DeveloperActions {

void SetCurrentLevel(int currLevel);
void RestartScene();
void CauseTimeOut();

void SaveAppLang(AvailLang language);
void SetAppLang(AvailLang language);
void DownloadTranslations(std::string address, std::filesystem::path contentFolder);

void refreshQuest();
// Moves the player to the final level of the daily challenge.
void SetUpChallengeAwardsUserData();
void checkUserDataSwitches();
void ResetUnlimitedEnergy();

void EraseAllPreferences();
void ClearStorageDir();

}  // namespace HiddenObject::DeveloperActions

#endif
