/*
 * Runs the slot machine for play modes as three states: Waiting, Spinning and Stopped. Toggle()
 * moves through them, and SetSlotMachineState() adapts the buttons and texts to each state.
 * OnFrame() scrolls the machine while it spins, and the text lines copy its modes and positions.
 * The used free spin and the selected mode are saved per level, so reopening the panel brings back
 * the earlier result. A mode is passed on through OnPlayModeSelected only when the player confirms
 * it.
 */
#include "hidden-object/level/panels/start/HardPlayModeSelector.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/ads/RewardedOffer.h"

namespace HiddenObject {

using namespace Engine;

void HardPlayModeSelector::OnStart() {
  // Comes first, because both preference keys and the slot machine depend on this number.
  hardLevelID_ = metagame::Api::GetLevel();
  CreateSlotMachineOfPlayModes();
  SetSlotMachineState(State::Waiting);
  const bool hasUsedFreeSpin = Preferences::Has(PreferenceKeyOfUsedFreeSpin());
  if (hasUsedFreeSpin) ShowEarlierSelectedMode();
  UpdateModeNamesInSlotMachine();
}

void HardPlayModeSelector::CreateSlotMachineOfPlayModes() {
  slotMachine_.emplace(hardLevelID_, viewport->Size().y, Shared<Random>());
  for (int i = 0; i < PlayModeSlotMachine::kLines; ++i) {
    // Line i of the texts shows line i of the slot machine, so both need the same number of lines.
    Text& line = scrollLinePrefab->Copy<Text>(*viewport);
    line.Self().SetSize({viewport->Size().x, slotMachine_->LineHeight()});
    lines_.emplace_back(line);
  }
}

void HardPlayModeSelector::OnFrame() {
  if (state_ != State::Spinning) return;
  slotMachine_->Scroll(static_cast<float>(GameClock().delta));
  UpdateModeNamesInSlotMachine();
}

// Shows the result of an earlier spin in this level. If the slot machine has never been stopped in this
// level, the mode is NORMAL.
void HardPlayModeSelector::ShowEarlierSelectedMode() {
  // Starting in Stopped means that another spin costs an advertisement and that the restored mode
  // still has to be confirmed.
  SetSlotMachineState(State::Stopped);
  const auto stored = static_cast<PlayMode>(Preferences::GetInt(PreferenceKeyOfSelectedMode()));
  selectedPlayMode_ = IsPlayable(stored) ? stored : PlayMode::NORMAL;
  slotMachine_->ReplaceModeInMiddleLine(selectedPlayMode_);
  ShowSelectedMode();
}

void HardPlayModeSelector::Toggle() {
  switch (state_) {
    case State::Waiting:
      return StartScrolling();
    case State::Spinning:
      return StopScrolling();
    case State::Stopped:
      return ConfirmSelectedMode();
  }
}

void HardPlayModeSelector::WatchAd() {
  // Keeps a second tap from requesting another offer. If the offer fails, the button comes back at
  // once. If it succeeds, it comes back when the new spin stops.
  watchBtn->Deactivate();
  const auto letPlayerTryAgain = Guarded(*this, [this] { watchBtn->Activate(); });
  RewardedOffer{.location = "Hard_mode_selector",
                .onGranted = Guarded(*this, [this] { StartScrolling(); }),
                .onDeclined = letPlayerTryAgain,
                .onUnavailable = letPlayerTryAgain}
      .Show();
}

void HardPlayModeSelector::StartScrolling() {
  SetSlotMachineState(State::Spinning);
  // Ends a fade that may still be running, so that two fades don't compete for the same display.
  fade_.Kill();
  fade_ = FadeTo(*selectedModeDisplay, 0, 0.45);
  audio->playSFX2(AudioManager::SFX2::WHEEL);
  music->turnDown(true);
  // Saved at the start of the spin, so leaving the panel before stopping still uses up the free
  // spin. The next visit then shows the mode stored last, or NORMAL.
  Preferences::SetInt(PreferenceKeyOfUsedFreeSpin(), 1);
  Preferences::SaveNow();
}

void HardPlayModeSelector::StopScrolling() {
  SetSlotMachineState(State::Stopped);
  selectedPlayMode_ = slotMachine_->StopAtNearestPlayMode();
  Preferences::SetInt(PreferenceKeyOfSelectedMode(), static_cast<int>(selectedPlayMode_));
  Preferences::SaveNow();
  // OnFrame() no longer updates the lines once the state is Stopped, so the final position is
  // copied here.
  UpdateModeNamesInSlotMachine();
  ShowSelectedMode();
  audio->stopSFXLoop();
  music->turnUp(true);
}

void HardPlayModeSelector::ConfirmSelectedMode() {
  // The state stays Stopped, which hides this button, so it has to be shown explicitly.
  playButton->SetActive(true);
  OnPlayModeSelected.Raise(selectedPlayMode_);
  audio->playPanelSFX(AudioManager::PANELS::POPUP_DISAPEAR);
}

void HardPlayModeSelector::SetSlotMachineState(State newState) {
  state_ = newState;
  UpdateSlotMachineButtons();
  UpdateSlotMachineTexts();
}

void HardPlayModeSelector::UpdateSlotMachineButtons() {
  const bool hasResult = state_ == State::Stopped;
  resultButtons->SetActive(hasResult);
  toggleBtn->SetActive(!hasResult);
  playButton->SetActive(!hasResult);
  if (hasResult) {
    watchBtn->Activate();
  } else {
    watchBtn->Deactivate();
  }
}

void HardPlayModeSelector::UpdateSlotMachineTexts() {
  switch (state_) {
    case State::Waiting:
      toggleBtnTxt->SetText(Localisation::translate("Start"));
      return instructions_txt->SetText(Localisation::translate("Tap Start to begin"));
    case State::Spinning:
      toggleBtnTxt->SetText(Localisation::translate("Stop"));
      return instructions_txt->SetText(Localisation::translate("Tap Stop to select"));
    case State::Stopped:
      return instructions_txt->SetText(Localisation::translate("Watch Ad to Re-Roll"));
  }
}

void HardPlayModeSelector::UpdateModeNamesInSlotMachine() {
  for (size_t i = 0; i < lines_.size(); ++i) {
    const PlayModeSlotMachine::Line& line = slotMachine_->LinesWithPlayModes()[i];
    lines_[i]->SetText(Localisation::translate(DisplayName(line.playMode)));
    lines_[i]->Self().SetPosition({0, line.y});
  }
}

void HardPlayModeSelector::ShowSelectedMode() {
  selectedModeDisplayTxt->SetText(Localisation::translate(DisplayName(selectedPlayMode_)));
  fade_.Kill();
  fade_ = FadeTo(*selectedModeDisplay, 1, 0.45);
  audio->playReward(AudioManager::REWARD::WHEEL);
}

}  // namespace HiddenObject
