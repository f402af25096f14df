#pragma once

#ifdef QUORVANE_DEVELOPMENT

#include "hidden-object/core/text/Localisation.h"

// For the buttons of developers' panels.
namespace HiddenObject::DeveloperActions {

void SetCurrentLevel(int currLevel);
void RestartScene();
void CauseTimeOut();

void SaveAppLang(AvailLang lang);
void SetAppLang(AvailLang lang);
void DownloadTranslations(std::string address, std::filesystem::path contentFolder);

void refreshQuest();
// The next level is the last of the challenge.
void SetUpChallengeAwardsUserData();
void checkUserDataSwitches();
void ResetUnlimitedEnergy();

void EraseAllPreferences();
void ClearStorageDir();

}  // namespace HiddenObject::DeveloperActions

#endif
