/*
 * Turns requests from the hidden-object levels into calls on the museum's side of the game.
 * Screens are opened by name through RenovationGameApi::Metagame(), mostly with an intent that
 * carries what the screen needs to know. Furniture isn't opened as a screen: the museum is asked
 * to go to a model, whose ID comes from the QuestManager. OpenRoomFinishedPanel stores that ID in
 * CurrentFurnitureModelID, and ShowRewardFurniture reads it from there later.
 */
#include "hidden-object/presentation/museum-side/MuseumScreens.h"

#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/UiRoomFinishedIntent.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"
#include "ui/PlayerActivityStack.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace HiddenObject::MuseumScreens {

using namespace Engine;
using namespace Zelbrook::Vtui;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

constexpr char kCameraBlocker[] = "CameraBlocker";
constexpr char kTaskScreen[] = "iPad";

// Kept as one shared instance, so whoever raises the event and whoever subscribes to it get the
// same object from MuseumButtonsChanged().
struct MuseumButtonEvents {
  Event<> changed;
};

void Open(std::string_view address, UiIntentRef intent = std::make_shared<UiEmptyIntent>()) {
  RenovationGameApi::Metagame().OpenUiElement(address, std::move(intent));
}

void ShowFurniture(int model, bool alsoUnlockFurniture) {
  ReportInformation("CoreGameManager | ShowRewardFurniture: {}", model);
  if (alsoUnlockFurniture)
    RenovationGameApi::Metagame().SetRewardFurnitureUnlocked(Vantorel::Museum::ModelId(model));
  RenovationGameApi::Metagame().RequestGotoRewardFurniture(Vantorel::Museum::ModelId(model));
}

void OnFeatureInfoPanelClosed(UnlockFeatureType type) {
  const UiIntentRef noArguments;
  // There is no default case, so a compiler can warn when a new feature type isn't handled here.
  switch (type) {
    case UnlockFeatureType::DonationBox:
      return RenovationGameApi::Metagame().OpenUiElement("DonationBox", noArguments);
    // Quests and challenges open the same screen. Only the text argument tells it which of the two
    // was meant.
    case UnlockFeatureType::Quest:
      return RenovationGameApi::Metagame().OpenUiElement(kTaskScreen, "quests");
    case UnlockFeatureType::Challenges:
      return RenovationGameApi::Metagame().OpenUiElement(kTaskScreen, "dailyChallenges");
    case UnlockFeatureType::CustomFurniture:
      return;
  }
}

// Waits until the activity stack allows news. It doesn't wait for the panel to close: `news` ends
// with this routine, right after the panel has been requested, and the callback handles the rest.
Routine ShowFeatureInfo(UnlockFeatureType type) {
  ScopedActivity news;
  co_await news.BeginWhenAllowed(PlayerActivity::News);
  PopUpManager::Instance()->ShowFeatureUnlockInfo([type] { OnFeatureInfoPanelClosed(type); },
                                                  static_cast<int>(type));
}

}  // namespace

// Keeps no count of its calls. A single call with false closes the blocker, however many calls
// with true came before.
void LockMetagameCameraMovement(bool shouldLock) {
  if (shouldLock) return Open(kCameraBlocker);
  RenovationGameApi::Metagame().CloseUiElement(kCameraBlocker);
}

Event<>& MuseumButtonsChanged() {
  return Shared<MuseumButtonEvents>().changed;
}
void RearrangeMetagameButtons() {
  MuseumButtonsChanged().Raise();
}

// Ignores the room and relies on CurrentFurnitureModelID being up to date.
// ShowRewardFurnitureButton looks the model up by room instead, and leaves that field alone.
void ShowRewardFurniture(RoomID, bool alsoUnlockFurniture) {
  ShowFurniture(QuestManager::Instance().CurrentFurnitureModelID, alsoUnlockFurniture);
}

void OpenRoomFinishedPanel(RoomID roomID) {
  ReportInformation("CoreGameManager | OpenRoomFinishedPanel: {}", EnumText(roomID));
  QuestManager& quests = QuestManager::Instance();
  // For a room without a quest, CurrentFurnitureModelID also keeps its old value.
  if (std::ranges::count(quests.producedRoomIDs, roomID) == 0) return;
  // Must be set before the panel opens, so that ShowRewardFurniture finds the furniture of this
  // room and not of an earlier one.
  quests.CurrentFurnitureModelID = quests.GetRoomQuestFurnitureModelID(roomID);
  Open("RoomFinishedOverlay", std::make_shared<UiRoomFinishedIntent>(roomID));
}

void PlayRoomQuest(RoomID roomID) {
  ReportInformation("CoreGameManager | PlayRoomQuest: {}", EnumText(roomID));
  // Uses the intent of the room-finished panel to carry the room. Unlike OpenRoomFinishedPanel, it
  // doesn't check whether the room has a quest.
  Open(kTaskScreen, std::make_shared<UiRoomFinishedIntent>(roomID));
}

void showPostTransitionMetagamePopUp(UnlockFeatureType unlockedFeature) {
  Zelbrook::Utils::CoroutineDirector::StartCoroutine(ShowFeatureInfo(unlockedFeature));
  // If the callback stayed set, it could run again after a later transition.
  MetagameTransitionOverlay::Instance()->onOutAnimFinishedCallback = nullptr;
}

void AskPlayerWhetherToQuit() {
  // The question itself is asked by whoever listens to this event. Without a user interface,
  // nothing happens.
  if (VtUserInterface* screens = VtUserInterface::Instance()) screens->OnUnhandledBackButton.Raise();
}

void showMetagameSettingPanel() {
  Open("MetagameSettings");
}
void ShowDailyRewards() {
  Open("DailyRewardsOverlay");
}
void OpenAssetsLoader() {
  RenovationGameApi::Metagame().OpenUiElement("AssetPackLoader", "intent:/AssetPack");
}
void ShowRewardFurnitureButton(RoomID roomID, bool alsoUnlockFurniture) {
  ShowFurniture(QuestManager::Instance().GetRoomQuestFurnitureModelID(roomID), alsoUnlockFurniture);
}

}  // namespace HiddenObject::MuseumScreens
