#pragma once

#include "engine/canvas/Image.h"
#include "game-bridge/RoomID.h"
#include "museum/interface/side/RewardScreen.h"
#include "museum/scripting/StoryFocus.h"

namespace Vantorel::Museum {

// Announces that a room of the museum is finished, and offers the room's quest. The story waits until the
// player has declined, or has closed the screen with the quest.
class UiRoomFinishedOverlay : public RewardScreen {
 public:
  Engine::Ref<Engine::Text> roomName_txt;
  Engine::Ref<Engine::Image> furnitureImage;
  FIELDS_OF(RewardScreen, roomName_txt, furnitureImage)

  void Play();
  METHODS_OF(RewardScreen, Play)

 private:
  void OnCreate() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnCloseAnimationComplete() override;
  void PlayRoomQuest();

  std::optional<RoomID> roomID_;
  bool playButtonPressed_ = false;
  std::shared_ptr<StoryFocus::Lock> focus_;
};

}  // namespace Vantorel::Museum
