#pragma once

#include "engine/base/Event.h"
#include "game-bridge/RoomID.h"

namespace HiddenObject {

enum class UnlockFeatureType { DonationBox, Quest, Challenges, CustomFurniture };

// What the hidden-object half opens and closes in the museum. Without a museum nothing happens.
namespace MuseumScreens {

// While a store is open, an empty screen keeps touches from the museum's camera.
void LockMetagameCameraMovement(bool lockCameraMovement);

// The buttons at the museum's side listen to this.
Engine::Event<>& ButtonsChanged();
void RearrangeMetagameButtons();

// Brings the prize of the quest just ended into view.
void ShowRewardFurniture(RoomID roomID, bool autoUnlock);

// Only for a room that has a quest.
void OpenRoomFinishedPanel(RoomID roomID);
void PlayRoomQuest(RoomID roomID);

// Explains what a level has just unlocked, and then leads there.
void showPostTransitionMetagamePopUp(UnlockFeatureType type);

// What the back key does where nothing else is left.
void AskToQuit();

// Spare: nothing calls these at present.
void showMetagameSettingPanel();
void ShowDailyRewards();
void OpenAssetsLoader();
// The same for the prize of that room's quest.
void ShowRewardFurnitureButton(RoomID roomID, bool autoUnlock);

}  // namespace MuseumScreens

}  // namespace HiddenObject
