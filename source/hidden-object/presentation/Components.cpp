/*
 * Registers the components of the presentation module with the engine, so that templates can refer
 * to them. There is no other logic here: one function hands lists of types to REGISTER_COMPONENTS.
 * The long list of includes belongs to it, because the types have to be declared where they are
 * registered. Some types have no header of their own name in that list, for example AnimatedArrow
 * and DialogBox, and come in through one of the other headers.
 */
#include "hidden-object/presentation/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "hidden-object/presentation/flights/ImpactSFX.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/host/Armature.h"
#include "hidden-object/presentation/kit/FrameBasedAnimSprite.h"
#include "hidden-object/presentation/kit/Ornaments.h"
#include "hidden-object/presentation/kit/PanGizmo.h"
#include "hidden-object/presentation/kit/ToggleButton.h"
#include "hidden-object/presentation/kit/WhiteFlashFullScreen.h"
#include "hidden-object/presentation/panels/BackButton.h"
#include "hidden-object/presentation/panels/BackKey.h"
#include "hidden-object/presentation/panels/CloseButton.h"
#include "hidden-object/presentation/panels/ConfettiExplosionsClone.h"
#include "hidden-object/presentation/panels/DisabledClone.h"
#include "hidden-object/presentation/panels/DisabledCloneBlurredCam.h"
#include "hidden-object/presentation/panels/IconJumper.h"
#include "hidden-object/presentation/panels/ModalPanel.h"
#include "hidden-object/presentation/popups/AlertPanel.h"
#include "hidden-object/presentation/popups/BonusPopOver.h"
#include "hidden-object/presentation/popups/ConfirmPanel.h"
#include "hidden-object/presentation/popups/ConfirmPanelQuit.h"
#include "hidden-object/presentation/popups/FeedbackPanel.h"
#include "hidden-object/presentation/popups/GreatJob.h"
#include "hidden-object/presentation/popups/NoInternetPopUp.h"
#include "hidden-object/presentation/popups/OutOfStars.h"
#include "hidden-object/presentation/popups/PopOversOverlay.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/popups/RateUsPanel.h"
#include "hidden-object/presentation/popups/Tip.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"
#include "hidden-object/presentation/spare/AlphaFader.h"
#include "hidden-object/presentation/spare/BlurredBG.h"
#include "hidden-object/presentation/spare/MetagameUIManager.h"
#include "hidden-object/presentation/spare/QuickAlphaFader.h"
#include "hidden-object/presentation/spare/SliderExt.h"
#include "hidden-object/presentation/transition/CurtainAnim.h"
#include "hidden-object/presentation/transition/GlyphAnimator.h"
#include "hidden-object/presentation/transition/Loader.h"
#include "hidden-object/presentation/transition/LoaderComponentWrapper.h"
#include "hidden-object/presentation/transition/LoaderSlidingDoors.h"
#include "hidden-object/presentation/transition/LoadingIcons.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlayPanel.h"
#include "hidden-object/presentation/tutorial/BubblePlace.h"
#include "hidden-object/presentation/tutorial/TutorialHelper.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace HiddenObject {

// Call this before loading templates that contain these components. It creates no component
// itself. A new component of this module needs an entry here and an include above, if its header
// is not included yet. The names within a group are in alphabetical order, so a new one has an
// obvious place. The groups do not follow the folders strictly: AlphaFader, for example, stands
// next to FrameBasedAnimSprite, although their headers are in different folders. Templates use the
// names, so renaming a class concerns the templates as well as this list.
void RegisterPresentationComponents() {
  // One component per line, to avoid merge conflicts.
  // clang-format off
  REGISTER_COMPONENTS(
      AudioManager,
      MusicPlayer)
  REGISTER_COMPONENTS(
      AlphaFader,
      FrameBasedAnimSprite,
      QuickAlphaFader,
      WhiteFlashMono)
  REGISTER_COMPONENTS(
      BackButton,
      BackKey,
      BlurredBG,
      CloseButton,
      ConfettiExplosionsClone,
      DisabledClone,
      DisabledCloneBlurredCam,
      IconJumper,
      ModalPanel)
  REGISTER_COMPONENTS(
      AlertPanel,
      BonusPopOver,
      ConfirmPanel,
      ConfirmPanelQuit,
      FeedbackPanel,
      GreatJob,
      NoInternetPopUp,
      OutOfStars,
      PopOversOverlay,
      PopUpManager,
      RateUsPanel,
      Tip)
  REGISTER_COMPONENTS(
      GlyphAnimator,
      GlyphsDoorGlassAnimator,
      Loader,
      LoaderSlidingDoors,
      MetagameTransitionOverlay,
      MetagameTransitionOverlayPanel,
      MetagameUIManager)
  REGISTER_COMPONENTS(
      ImpactSFX,
      PathItemAnimator)
  REGISTER_COMPONENTS(
      PanGizmo,
      ToggleButton)
  REGISTER_COMPONENTS(
      PointingArrow,
      Rotate,
      RotatingShineAndStars,
      RotatingSparklyShineEnergy,
      Rotator,
      SliderExt)
  REGISTER_COMPONENTS(
      CurtainAnim,
      LoaderAnimatedSquare,
      LoaderComponentWrapper,
      LoadingIconAnimation,
      SquareLoadingAnim)
  REGISTER_COMPONENTS(
      AnimatedArrow,
      Armature,
      BubblePlace,
      DialogBox,
      LessonBackdrop,
      PinchGFX,
      TutorialHelper,
      TutorialStage)
  // clang-format on
}

}  // namespace HiddenObject
