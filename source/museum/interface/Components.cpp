/*
 * Names the component classes of the whole museum interface in a single registration call, from
 * dialogs and the quest panels to the loading screens, story and tasks. There is no other logic:
 * the includes supply the class definitions and the list passes them to REGISTER_COMPONENTS. The
 * two belong together, so a new component needs its entry in the list and, if no included header
 * declares it yet, an include as well.
 */
#include "museum/interface/Components.h"

#include "engine/scene/Template.h"
#include "museum/interface/dialogs/MuseumSettings.h"
#include "museum/interface/dialogs/NameDialogs.h"
#include "museum/interface/dialogs/SmallDialogs.h"
#include "museum/interface/dialogs/UiExclusiveToggle.h"
#include "museum/interface/dialogs/UiFeedbackForm.h"
#include "museum/interface/dialogs/UiRewards.h"
#include "museum/interface/hub/UIChallengesPanel.h"
#include "museum/interface/hub/UIQuestPanel.h"
#include "museum/interface/launch/UiAssetPackLoadingController.h"
#include "museum/interface/launch/UiLoadingProcessController.h"
#include "museum/interface/launch/UiLoadingScreenController.h"
#include "museum/interface/launch/UiPreGameMenu.h"
#include "museum/interface/placement/UiPlacementUpgradeCountdown.h"
#include "museum/interface/placement/UiPlacementUpgradeDialog.h"
#include "museum/interface/side/DonationBoxOverlay.h"
#include "museum/interface/side/UiDailyCoinReward.h"
#include "museum/interface/side/UiDailyReward.h"
#include "museum/interface/side/UiDailyRewardsController.h"
#include "museum/interface/side/UiDonationBox.h"
#include "museum/interface/side/UiRoomFinishedOverlay.h"
#include "museum/interface/story/UiDayEnd.h"
#include "museum/interface/story/UiFullscreenImage.h"
#include "museum/interface/story/UiSequenceStory.h"
#include "museum/interface/story/UiTextTransition.h"
#include "museum/interface/story/UiTutorial.h"
#include "museum/interface/story/UiVideoPlayer.h"
#include "museum/interface/tasks/LevelOffers.h"
#include "museum/interface/tasks/TaskListButton.h"
#include "museum/interface/tasks/UITaskTabForIPad.h"
#include "museum/interface/tasks/UiSingleTaskPanel.h"
#include "museum/interface/tasks/UiTaskAvailablePopup.h"
#include "museum/interface/tasks/UiTasksIpad.h"

namespace Vantorel::Museum {

// Call this before creating a template that uses one of these components. The list is in
// alphabetical order without regard to case, with UI_ names ahead of the other Ui names; keep to
// it when adding one, so that a duplicate is easy to see. The last name has no comma and carries
// the closing parenthesis. The names in RegisterDialogComponents are in this list too, so renaming
// or removing one of those classes means editing both functions.
void RegisterUserInterfaceComponents() {
  // One component per line, so that two branches that add components rarely cause a merge conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      CatNameSetting,
      DailyChallengeTask,
      DonationBoxOverlay,
      IntroAnimationController,
      LoadingBar,
      PackDownloadSetting,
      PortraitPicture,
      PortraitSide,
      RewardIcon,
      ScenePreview,
      Spotlight,
      TutorialArrow,
      UI_ChallengesUnavailable,
      UI_QuestDebugPanel,
      UI_QuestDetailView,
      UI_QuestThumb,
      UI_RaysGFX,
      UiAssetPackLoadingController,
      UiAssetPackQuitDialog,
      UiBalanceText,
      UiCatName,
      UIChallengesPanel,
      UiDailyCoinReward,
      UiDailyReward,
      UiDailyRewardsController,
      UiDayEnd,
      UiDonationBox,
      UiDonationBoxButton,
      UiExclusiveToggle,
      UiFeedbackForm,
      UiFullscreenImage,
      UiGameComplete,
      UiGdprDialog,
      UiImageTextPair,
      UiIpadTab,
      UiLoadingProcessController,
      UiLoadingScreenController,
      UiMessageBox,
      UiNameEntry,
      UiNewspaperController,
      UiNotEnoughCurrencyPanel,
      UiObjectChoiceDialog,
      UiPlacementChoicePanelController,
      UiPlacementUpgradeCountdown,
      UiPlacementUpgradeDialog,
      UiPreGameMenu,
      UIQuestPanel,
      UiQuitDialog,
      UiRewards,
      UiRoomFinishedOverlay,
      UiScreenButton,
      UiSequenceStory,
      UiSingleTaskPanel,
      UiSkipOverlay,
      UiStartLevelPanel,
      UiTaskAvailablePopup,
      UiTaskListPrompt,
      UiTaskNotificationIcon,
      UiTasksIpad,
      UITaskTabForIPad,
      UiTextTransition,
      UiTutorial,
      UiVideoPlayer,
      UiWaitingController)
  // clang-format on
}

}  // namespace Vantorel::Museum
