#pragma once

#include "game-bridge/RoomID.h"
#include "ui/UiIntent.h"

namespace Zelbrook::Vtui::inline Intents {

// Tells a screen which room it is about. Only code makes it.
class UiRoomFinishedIntent : public UiIntent {
 public:
  explicit UiRoomFinishedIntent(RoomID roomId) : RoomId(roomId) {}
  void Setup(const Utils::QueryArguments&) override {}

  RoomID RoomId;
};

}  // namespace Zelbrook::Vtui::inline Intents
