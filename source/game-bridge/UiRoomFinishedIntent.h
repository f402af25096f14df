#pragma once

#include "game-bridge/RoomID.h"
#include "ui/UiIntent.h"

namespace Zelbrook::Vtui::inline Intents {

// The argument of screens that are about one room. It is created only in C++ and never from a text, so Setup
// has nothing to read.
class UiRoomFinishedIntent : public UiIntent {
 public:
  explicit UiRoomFinishedIntent(RoomID roomId) : RoomId(roomId) {}
  void Setup(const Utils::QueryArguments&) override {}

  RoomID RoomId;
};

}  // namespace Zelbrook::Vtui::inline Intents
