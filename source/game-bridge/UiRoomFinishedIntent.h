#pragma once

#include "game-bridge/RoomID.h"
#include "ui/UiIntent.h"

namespace Zelbrook::Vtui::inline Intents {

// The argument of screens that are about one room. Other classes of arguments can also be created from a
// text, which Setup reads. This class is created only in C++, so its Setup does nothing.
class UiRoomFinishedIntent : public UiIntent {
 public:
  explicit UiRoomFinishedIntent(RoomID roomId) : RoomId(roomId) {}
  void Setup(const Utils::QueryArguments&) override {}

  RoomID RoomId;
};

}  // namespace Zelbrook::Vtui::inline Intents
