/*
 * Shortcuts for debugging, compiled only if QUORVANE_DEVELOPMENT is defined. They keep no state of
 * their own but act directly on the shared player record, the preferences, the data folder, the
 * running world or the museum part's API, so their effects outlast the call.
 */
#include "hidden-object/core/levels/DeveloperActions.h"

#ifdef QUORVANE_DEVELOPMENT

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/FirstRun.h"
#include "hidden-object/core/state/Consts.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject::DeveloperActions {

using namespace Engine;

void SetCurrentLevel(int currLevel) {
  metagame::Api::SetLevel(currLevel);
}
void RestartScene() {
  World::Current().LoadScene(Consts::HOG_GAME_SCENE);
}
void CauseTimeOut() {
  Shared<GameSO>().SetElapsedSeconds(280);
}

void SaveAppLang(AvailLang language) {
  Localisation::SaveLang(language);
}

// Stores the choice and also switches the running game to it, whereas SaveAppLang alone leaves the
// current language as it is.
void SetAppLang(AvailLang language) {
  SaveAppLang(language);
  Localisation::SetLang(Localisation::AvailLang2Str(language));
}

void DownloadTranslations(std::string address, std::filesystem::path contentFolder) {
  World::Current().routines.Start(
      Localisation::LoadFromGoogleDocs(std::move(address), std::move(contentFolder)));
}

// Saves the record unchanged, then requests completion of the quest level for the current
// `q_Level`, without advancing that number here.
void refreshQuest() {
  PlayerRecord& player = PlayerRecord::Instance();
  player.Save(player.Get());
  Vantorel::RenovationGame::RenovationGameApi::Gameplay().RequestQuestLevelCompleted(player.Get().q_Level);
}

void SetUpChallengeAwardsUserData() {
  PlayerRecord::Instance().Change([](UserDataVO& record) {
    record.ch_IsOn = true;
    // Levels count from 0: with 5 scenes, the final level is 4.
    record.ch_Level = record.ch_NumScenes - 1;
  });
}

void checkUserDataSwitches() {
  // Because of `|=`, this can unlock the box but never lock it again. A `q_Idx` of 0 leaves the
  // flag as it was.
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.DonationBoxUnlocked |= record.q_Idx > 0; });
}

void ResetUnlimitedEnergy() {
  metagame::Api::ResetUnlimitedEnergy();
}

void EraseAllPreferences() {
  Preferences::DeleteAll();
  FirstRun::ResetLevelAndTutorialState();
}

void ClearStorageDir() {
  Report(Severity::Information, DataFolder().string());
  for (const auto& path : ListFolder(DataFolder())) Delete(path);
}

}  // namespace HiddenObject::DeveloperActions

#endif
