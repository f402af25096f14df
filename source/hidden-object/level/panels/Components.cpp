/*
 * Registers the component types of the level's panels with the engine, in groups that follow the
 * parts of the interface. RegisterLevelPanelComponents is the single entry point and runs the
 * groups one after another; the groups themselves are local to this source file. A new component
 * needs its header included above and a line of its own in one of the groups.
 */
#include "hidden-object/level/panels/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/panels/LevelFailedPanel.h"
#include "hidden-object/level/panels/PlayModeIntro.h"
#include "hidden-object/level/panels/TimeOutPanel.h"
#include "hidden-object/level/panels/UIManager.h"
#include "hidden-object/level/panels/complete/FeatureUnlock.h"
#include "hidden-object/level/panels/complete/LevelCompletePanel.h"
#include "hidden-object/level/panels/complete/ResultShow.h"
#include "hidden-object/level/panels/start/DoubleRewardsBowl.h"
#include "hidden-object/level/panels/start/HardPlayModeSelector.h"
#include "hidden-object/level/panels/start/MaxBonusToggle.h"
#include "hidden-object/level/panels/start/PlayModePanel.h"
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"
#include "hidden-object/level/panels/widgets/LevelCompleteButton.h"
#include "hidden-object/level/panels/widgets/LevelCompleteHeader.h"
#include "hidden-object/level/panels/widgets/LevelCompleteProgressStar.h"
#include "hidden-object/level/panels/widgets/LevelCompleteStar.h"
#include "hidden-object/level/panels/widgets/LevelLock.h"
#include "hidden-object/level/panels/widgets/ProgressStar.h"
#include "hidden-object/level/panels/widgets/ProgressStarWidget.h"
#include "hidden-object/level/spare/PlayModeSelectorButton.h"
#include "hidden-object/level/spare/ThreeStarProgress.h"

namespace HiddenObject {

namespace {

// One component per line, so that two branches can add components without a merge conflict.
// clang-format off
void RegisterPanelsDuringLevel() {
  // These belong to the running level: the introduction to a play mode, and the panels for time
  // that has run out.
  REGISTER_COMPONENTS(LevelFailedPanel)
  REGISTER_COMPONENTS(PlayModeIntro)
  REGISTER_COMPONENTS(TimeOutPanel)
  REGISTER_COMPONENTS(UIManager)
}

// The completion panel together with the two components that share its folder, so that they are
// added and removed as one.
void RegisterLevelCompletePanel() {
  REGISTER_COMPONENTS(FeatureUnlock)
  REGISTER_COMPONENTS(LevelCompletePanel)
  REGISTER_COMPONENTS(ResultShow)
}

// The panel before a level, with the selector, toggle and bowl from the same folder.
void RegisterStartPanel() {
  REGISTER_COMPONENTS(DoubleRewardsBowl)
  REGISTER_COMPONENTS(HardPlayModeSelector)
  REGISTER_COMPONENTS(MaxBonusToggle)
  REGISTER_COMPONENTS(PlayModePanel)
}

// Small parts that sit on panels rather than being panels. PlayModeSelectorButton comes from the
// spare folder but is registered like the others, so deleting that folder means changing this
// group too.
void RegisterButtonsAndHeaders() {
  REGISTER_COMPONENTS(BtnActivatorToggle)
  REGISTER_COMPONENTS(LevelCompleteButton)
  REGISTER_COMPONENTS(LevelCompleteHeader)
  REGISTER_COMPONENTS(LevelLock)
  REGISTER_COMPONENTS(PlayModeSelectorButton)
}

// The star displays. ThreeStarProgress is the one taken from the spare folder, so the same care
// applies to it.
void RegisterProgressStars() {
  REGISTER_COMPONENTS(LevelCompleteProgressStar)
  REGISTER_COMPONENTS(LevelCompleteStar)
  REGISTER_COMPONENTS(ProgressStar)
  REGISTER_COMPONENTS(ProgressStarWidget)
  REGISTER_COMPONENTS(ThreeStarProgress)
}
// clang-format on

}  // namespace

// A group takes effect only through its call here, since nothing outside this source file can
// reach it. When adding a group, add its call as well.
void RegisterLevelPanelComponents() {
  RegisterPanelsDuringLevel();
  RegisterLevelCompletePanel();
  RegisterStartPanel();
  RegisterButtonsAndHeaders();
  RegisterProgressStars();
}

}  // namespace HiddenObject
