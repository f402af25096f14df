#pragma once

#include "engine/base/Event.h"
#include "game-bridge/RoomID.h"

namespace HiddenObject {

enum class UnlockFeatureType { DonationBox, Quest, Challenges, CustomFurniture };

// With these functions, the hidden-object levels open and close screens of the museum. In standalone mode,
// these screens don't exist, and nothing is opened.
namespace MuseumScreens {

// Hides the museum's button bars while a store is open. Called with true when the first store opens, and with
// false when the last one has closed. In spite of its name, this function doesn't lock the museum's camera.
// The player can't move the camera anyway while a store is open.
void LockMetagameCameraMovement(bool shouldLock);

// Raised when the buttons at the edge of the museum's screen have to update their state.
Engine::Event<>& MuseumButtonsChanged();
void RearrangeMetagameButtons();

// Shows the piece of furniture that is the reward of the quest that has just ended.
void ShowRewardFurniture(RoomID roomID, bool alsoUnlockFurniture);

// Does nothing if the room has no quest.
void OpenRoomFinishedPanel(RoomID roomID);
void PlayRoomQuest(RoomID roomID);

// Shows a panel about a feature that the last level has unlocked. If the player taps the panel's button, the
// feature's screen opens, if it has one.
void showPostTransitionMetagamePopUp(UnlockFeatureType unlockedFeature);

// Asks whether to quit the game, like the back key when no window is open.
void AskPlayerWhetherToQuit();

// Spare: not called in this repository, but code outside it may use these functions.
void showMetagameSettingPanel();
void ShowDailyRewards();
void OpenAssetsLoader();
// Shows the piece of furniture that is the reward of this room's quest. In spite of its name, the function
// shows no button.
void ShowRewardFurnitureButton(RoomID roomID, bool alsoUnlockFurniture);

}  // namespace MuseumScreens

}  // namespace HiddenObject
