#pragma once

#include "engine/canvas/KeepAspect.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/Answers.h"
#include "hidden-object/level/panels/start/DoubleRewardsBowl.h"
#include "hidden-object/level/panels/start/HardPlayModeSelector.h"
#include "hidden-object/level/panels/start/MaxBonusToggle.h"
#include "hidden-object/level/panels/widgets/ProgressStar.h"
#include "hidden-object/level/rules/PlayContext.h"
#include "hidden-object/level/tutorials/Tutorial.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// The start panel of a level. It shows the play mode and how much energy the level costs. It offers double
// rewards, and the booster Max Bonus, which keeps the score multiplier at its maximum. The player chooses
// between playing and returning to the museum.
class PlayModePanel : public ModalPanel, protected LevelPart {
 public:
  using closeAction = StartAction;

  Engine::Ref<Engine::Button> playButton, homeBtn;
  Engine::Ref<Engine::Text> titleTxt, descriptionTxt, energyCostTxt;
  Engine::Ref<Engine::RectNode> bolt_rt, NormalHeader;
  Engine::Ref<Engine::Image> preview, headerFillProgress_img, headerFillSolid_img;
  std::string normalLevelHeadingStyle, specialLevelHeadingStyle;
  Engine::Ref<ProgressStar> progressStar;
  Engine::Ref<MaxBonusToggle> maxBonus;
  Engine::Ref<DoubleRewardsBowl> doubleRewards;
  Engine::Ref<HardPlayModeSelector> hardModeSelector;
  FIELDS_OF(ModalPanel, playButton, homeBtn, titleTxt, descriptionTxt, energyCostTxt, bolt_rt, NormalHeader,
            preview, headerFillProgress_img, headerFillSolid_img, normalLevelHeadingStyle,
            specialLevelHeadingStyle, progressStar, maxBonus, doubleRewards, hardModeSelector)

  void play();
  void goHome();
  void GoBack();
  METHODS(play, goHome, GoBack)

  StartPanelCallbacks callbacks;

 private:
  void OnStart() override;
  void OnShown() override;
  void OnDestroy() override;
  // The energy that the level costs. It is 0 while the player has unlimited energy, which can begin or end
  // while the panel is open.
  int EnergyCost() const;
  void ShowEnergyCost();
  void PrepareDoubleRewardsTutorial();
  void DisableHomeButtonInFirstLevel();
  void ShowHeader();
  void ShowLevelPreview();
  void ShowHardModeSelector();
  void onModeSelectorBtnClicked(PlayMode selectedMode);
  void showTutorial();
  void ExplainMaxBonusBooster();
  void ExplainDoubleRewards();
  void ShowEnergyTutorial();
  void PayForLevel(int energy);
  void FlyEnergyIconToPanelThenStartLevel();
  void BlockInput();
  void Close(closeAction action);

  Tutorial& tutorial_ = Tutorial::Instance();
  Engine::Ref<HUDManager> hud_ = HUDManager::Instance();
  PlayContext context_;
  Engine::Subscription loadingScreenOpened_;
};

}  // namespace HiddenObject
