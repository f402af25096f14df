/*
 * Registers the component classes of the dialogue, day end, video, tutorial and placement screens
 * in a single call.
 */
#include "museum/interface/story/StoryScreens.h"

#include "engine/scene/Template.h"
#include "museum/interface/placement/UiPlacementUpgradeCountdown.h"
#include "museum/interface/placement/UiPlacementUpgradeDialog.h"
#include "museum/interface/story/UiDayEnd.h"
#include "museum/interface/story/UiFullscreenImage.h"
#include "museum/interface/story/UiSequenceStory.h"
#include "museum/interface/story/UiTextTransition.h"
#include "museum/interface/story/UiTutorial.h"
#include "museum/interface/story/UiVideoPlayer.h"

namespace Vantorel::Museum {

using namespace Engine;

// Only component classes belong in these lists, so SlideActing, a plain class, isn't among them.
// PortraitSide, Spotlight and TutorialArrow are declared in headers that arrive here through the
// includes above.
void RegisterStoryScreenComponents() {
  REGISTER_COMPONENTS(PortraitSide, UiSequenceStory, UiSkipOverlay, UiDayEnd, UiVideoPlayer)
  REGISTER_COMPONENTS(UiFullscreenImage, UiNewspaperController, UiTextTransition)
  REGISTER_COMPONENTS(UiTutorial, Spotlight, TutorialArrow)
  REGISTER_COMPONENTS(UiObjectChoiceDialog, UiPlacementChoicePanelController, UiPlacementUpgradeDialog,
                      UiPlacementUpgradeCountdown)
}

}  // namespace Vantorel::Museum
