#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"
#include "hidden-object/level/rules/PlayModeSlotMachine.h"

namespace HiddenObject {

// A slot machine that selects the play mode of a hard level. The first spin is free. For each further one,
// the player watches an advertisement.
class HardPlayModeSelector : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> viewport, selectedModeDisplay;
  std::shared_ptr<const Engine::Template> scrollLinePrefab;
  Engine::Ref<Engine::Text> toggleBtnTxt, instructions_txt, selectedModeDisplayTxt;
  Engine::Ref<BtnActivatorToggle> watchBtn;
  // `toggleBtn` starts and stops the slot machine. When the machine has stopped, `resultButtons` replace
  // `toggleBtn`. `playButton` belongs to the start panel and starts the level. It is hidden when the machine
  // stops, and appears again when the player confirms the selected mode or starts another spin.
  Engine::Ref<Engine::RectNode> toggleBtn, resultButtons, playButton;
  FIELDS(toggleBtn, resultButtons, playButton, viewport, selectedModeDisplay, scrollLinePrefab, toggleBtnTxt,
         instructions_txt, selectedModeDisplayTxt, watchBtn)

  // Starts the slot machine, stops it, or confirms the selected mode, depending on the state.
  void Toggle();
  void WatchAd();
  METHODS(Toggle, WatchAd)

  Engine::Event<PlayMode> OnPlayModeSelected;

 private:
  enum class State { Waiting, Spinning, Stopped };

  void OnStart() override;
  void OnFrame() override;
  void CreateSlotMachineOfPlayModes();
  void ShowEarlierSelectedMode();
  void StartScrolling();
  void StopScrolling();
  void ConfirmSelectedMode();
  void SetSlotMachineState(State newState);
  void UpdateSlotMachineButtons();
  void UpdateSlotMachineTexts();
  void UpdateModeNamesInSlotMachine();
  void ShowSelectedMode();
  std::string PreferenceKeyOfUsedFreeSpin() const {
    return "HasHadFreeSelection_Level_" + std::to_string(hardLevelID_);
  }
  std::string PreferenceKeyOfSelectedMode() const {
    return "SelectedPlayMode_Level_" + std::to_string(hardLevelID_);
  }

  int hardLevelID_ = 0;
  State state_ = State::Waiting;
  std::optional<PlayModeSlotMachine> slotMachine_;
  PlayMode selectedPlayMode_ = PlayMode::NORMAL;
  std::vector<Engine::Ref<Engine::Text>> lines_;
  Engine::Motion fade_;
};

}  // namespace HiddenObject
