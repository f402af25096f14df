/*
 * Registers the component types used in a level with the engine, all from one function. The
 * includes bring in the types folder by folder: ambience, boosters, HUD, hunt, scene, tray,
 * tutorials and spare parts. The types of the panels folder are left to
 * RegisterLevelPanelComponents, which the function calls at its end, so that a single call from
 * outside covers both sets. To add a component of one of the other folders, include its header
 * here and name its type in the function.
 */
#include "hidden-object/level/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "hidden-object/level/DeveloperKeys.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/ambience/RayLight.h"
#include "hidden-object/level/ambience/SFXFitting.h"
#include "hidden-object/level/ambience/SFXRays.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/boosters/FlashLightPowerUp.h"
#include "hidden-object/level/boosters/MoveFlashlight.h"
#include "hidden-object/level/boosters/OverTheDark.h"
#include "hidden-object/level/boosters/PinballPowerUp.h"
#include "hidden-object/level/boosters/ScannerParticlesWapper.h"
#include "hidden-object/level/boosters/ScannerPowerUp.h"
#include "hidden-object/level/boosters/TapCatcher.h"
#include "hidden-object/level/boosters/XrayPowerUp.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/hud/PowerUpButton.h"
#include "hidden-object/level/hud/PowerupPanel.h"
#include "hidden-object/level/hud/ScoreFlyUp.h"
#include "hidden-object/level/hud/SettingsButton.h"
#include "hidden-object/level/hud/SettingsCoreGame.h"
#include "hidden-object/level/hud/SpamClickingOverlay.h"
#include "hidden-object/level/hud/SparkleRing.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hud/TimeFlyUp.h"
#include "hidden-object/level/hud/TotalAndFoundCounter.h"
#include "hidden-object/level/hunt/Hunt.h"
#include "hidden-object/level/hunt/HuntItems.h"
#include "hidden-object/level/panels/Components.h"
#include "hidden-object/level/panels/UIManager.h"
#include "hidden-object/level/scene/IncorrectGuessCross.h"
#include "hidden-object/level/scene/MultiTouchScrollRect.h"
#include "hidden-object/level/scene/NightModeMask.h"
#include "hidden-object/level/scene/PlayModeDirector.h"
#include "hidden-object/level/scene/SceneTaps.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/scene/SceneWall.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/spare/ClickDetector.h"
#include "hidden-object/level/spare/CobwebOld.h"
#include "hidden-object/level/spare/HOGVideoPlayer.h"
#include "hidden-object/level/spare/ScoreDisplayOLD.h"
#include "hidden-object/level/tray/GuessItemContainer.h"
#include "hidden-object/level/tray/GuessItemPreview.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/level/tray/GuessPanelSlotItem.h"
#include "hidden-object/level/tray/HintGuide.h"
#include "hidden-object/level/tray/HintReminder.h"
#include "hidden-object/level/tutorials/FakeEnergyHUDButton.h"
#include "hidden-object/level/tutorials/LevelLesson.h"

namespace HiddenObject {

// REGISTER_COMPONENTS takes one type or several, so a new component can get a call of its own or a
// place in the long list. Within that list, a name inserted before the last one changes a single
// line, while a name added after SFXRays also has to move the closing parenthesis. DeveloperKeys
// needs no condition around it, because its class exists in every build and just its OnFrame
// depends on QUORVANE_DEVELOPMENT. The using directive lets types from the `sfx` namespace stand
// in the list without a qualifier, like the others.
void RegisterLevelComponents() {
  using namespace sfx;
  // One component per line, so that two branches can add components without a merge conflict.
  // clang-format off
  REGISTER_COMPONENTS(DeveloperKeys)
  REGISTER_COMPONENTS(HOGGame)
  REGISTER_COMPONENTS(FakeEnergyHUDButton)
  REGISTER_COMPONENTS(LevelLesson)
  REGISTER_COMPONENTS(HOGVideoPlayer)
  REGISTER_COMPONENTS(CobwebOld)
  REGISTER_COMPONENTS(ClickDetector)
  REGISTER_COMPONENTS(IncorrectGuessCross)
  REGISTER_COMPONENTS(MultiTouchScrollRect)
  REGISTER_COMPONENTS(NightModeMask)
  REGISTER_COMPONENTS(PlayModeDirector)
  REGISTER_COMPONENTS(SceneTaps)
  REGISTER_COMPONENTS(SceneView)
  REGISTER_COMPONENTS(SceneWall)
  REGISTER_COMPONENTS(SceneZoomView)
  REGISTER_COMPONENTS(GuessItemContainer)
  REGISTER_COMPONENTS(GuessItemPreview)
  REGISTER_COMPONENTS(GuessItemsPanel)
  REGISTER_COMPONENTS(GuessPanelSlotItem)
  REGISTER_COMPONENTS(HintGuide)
  REGISTER_COMPONENTS(HintReminder)
  REGISTER_COMPONENTS(
      BonusBar,
      BoosterTooltip,
      PowerUpButton,
      PowerupPanel,
      ScoreDisplayOLD,
      ScoreFlyUp,
      SettingsButton,
      SettingsCoreGame,
      SpamClickingOverlay,
      SparkleRing,
      TimeDisplay,
      TimeFlyUp,
      TotalAndFoundCounter,
      Boosters,
      FlashLightPowerUp,
      MoveFlashlight,
      OverTheDark,
      PinballPowerUp,
      ScannerParticlesWapper,
      ScannerPowerUp,
      TapCatcher,
      XrayPowerUp,
      Hunt,
      HuntItems,
      RayLight,
      SFXFitting,
      SFXRays)
  // clang-format on
  RegisterLevelPanelComponents();
}

}  // namespace HiddenObject
