/*
 * Runs the settings panel from its entrance to its removal. OnCreate() connects the switches and
 * closing controls, and OnStart() plays the entrance and locks what a tutorial forbids. The panel
 * goes away in one of two ways: AnimateOut() plays the entrance backwards, while Quit() leaves the
 * level and removes the panel at once. Both end in OnDestroy(), which withdraws the permission for
 * the screen to sleep.
 */
#include "hidden-object/level/hud/SettingsCoreGame.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/hud/PowerupPanel.h"
#include "hidden-object/level/rules/PlayContext.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "services/device/Device.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// The time challenge is tested before the quests, so a level that is both gets the challenge text.
// The callback receives the answer in all three cases, and must itself check whether it was OK.
void AskWhetherToLeaveLevel(const PopUpManager::OnConfirmed& onAnswer) {
  PopUpManager& popUps = *PopUpManager::Instance();
  const PlayContext level = PlayContext::Current();
  if (level.IsTimeChallenge()) {
    popUps.ShowConfirmQuit(
        Localisation::translate("Leaving Challenge Level"),
        Localisation::translate(
            "To return to challenges launch the challenges tab from the HomeScreen Tasks button!"),
        "Challenges", onAnswer);
  } else if (level.IsAnyKindOfQuest()) {
    popUps.ShowConfirmQuit(
        Localisation::translate("Leaving Quest Level"),
        Localisation::translate(
            "To return to Quests launch the quests tab from the Home-Screen tasks button!"),
        "Quests", onAnswer);
  } else {
    popUps.ShowConfirm(
        Localisation::translate("Please Confirm"),
        Localisation::translate(
            "Are you sure you want to return to Museum? You will lose your game score if you quit now!"),
        Localisation::translate("Quit"), onAnswer);
  }
}

}  // namespace

void SettingsCoreGame::OnCreate() {
  gameState.showingPopUp.SetFor(*this);
  soundBtn->isOn = audio->sfxVolume > 0;
  soundBtn->onToggle = [this](bool isOn) { toggleSFX(isOn); };
  musicBtn->isOn = music->musicOn;
  musicBtn->onToggle = [this](bool isOn) { ToggleMusic(isOn); };
  backdrop->onClick = closeButton->onClicked = [this] { AnimateOut(); };
}

void SettingsCoreGame::OnStart() {
  // Level 0 and a running tutorial have no way home, so the button is locked in both cases.
  homeBtn->SetInteractable(metagame::Api::GetLevel() != 0 && !tutorialState.tutorialOn);
  DisableStoreButtonsDuringTutorial();
  audio->playPanelSFX(AudioManager::PANELS::POPUP_APPEAR);
  // Until this callback runs, animatingIn_ stays true, and AnimateOut() removes the panel without
  // an animation.
  anim_ = SequenceAnimator(popsIns, 0, [this] { animatingIn_ = false; });
  Shared<Services::Device>().AllowScreenSleep(true);
}

void SettingsCoreGame::OnDestroy() {
  Shared<Services::Device>().AllowScreenSleep(false);
}

void SettingsCoreGame::DisableStoreButtonsDuringTutorial() {
  if (!tutorialState.tutorialOn) return;
  storeButtons->SetOpacity(0.4f);
  storeButtons->SetInteractable(false);
}

void SettingsCoreGame::AnimateOut() {
  // Only the first call gets past this line. A second click during the closing animation would
  // otherwise repeat the sounds and start the reversal again.
  if (std::exchange(closing_, true)) return;
  audio->playClick();
  audio->playPanelSFX(AudioManager::PANELS::POPUP_DISAPEAR);
  if (animatingIn_) return Self().Destroy();
  // The panel stays visible until the reversed animation ends, so its controls must stop reacting
  // now.
  Self().SetInteractable(false);
  closeButton->AnimateOut();
  backdrop->fadeOut(0, 0.5);
  anim_.Reverse(0, [this] { Self().Destroy(); });
}

void SettingsCoreGame::toggleSFX(bool isOn) {
  audio->ToggleSFX(isOn);
}

void SettingsCoreGame::ToggleMusic(bool isOn) {
  music->ToggleMusic(isOn);
}

void SettingsCoreGame::confirmQuit() {
  // The answer comes later, when this panel may be gone, so the callback is tied to the panel's
  // lifetime.
  AskWhetherToLeaveLevel(Guarded(*this, [this](ConfirmPanel::ConfEnum answer) {
    if (answer == ConfirmPanel::ConfEnum::OK) Quit();
  }));
}

void SettingsCoreGame::Quit() {
  // Quit() is public, so it checks the tutorial itself and doesn't rely on the locked home button.
  if (tutorialState.tutorialOn) return;
  HOGGame::Instance()->GoHomeBehindTransition();
  Self().Destroy();
}

void SettingsCoreGame::ShowBoosterStore() {
  AnimateOut();
  BoosterStoreManager::ShowBoosterStore(std::nullopt, {}, HOGGame::Instance()->boosterPanel->powerUpsDic());
}

void SettingsCoreGame::ShowOffersStore() {
  AnimateOut();
  BoosterStoreManager::ShowOffersStore(OffersStore::LOCATION::CORE_SETTINGS);
}

void SettingsCoreGame::ShowAdminPanel() {
#ifdef QUORVANE_DEVELOPMENT
  PopUpManager::Instance()->showAdmindebug(*this);
#endif
}

}  // namespace HiddenObject
