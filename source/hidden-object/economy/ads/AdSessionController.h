#pragma once

#include <chrono>

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"
#include "services/Uuid.h"

namespace HiddenObject {

// Provides a random id for the current run of the game, and the time since the game was started. Reports
// about advertising revenue contain the id and the time.
class AdSessionController : public Engine::Component, public Engine::Single<AdSessionController> {
 public:
  const std::string& SessionId() const { return sessionId_; }
  // Returns the milliseconds since the start of the game.
  int64_t SessionUptime() const {
    return (std::chrono::steady_clock::now() - started_) / std::chrono::milliseconds(1);
  }

 private:
  std::string sessionId_ = Services::NewUuid();
  std::chrono::steady_clock::time_point started_ = std::chrono::steady_clock::now();
};

}  // namespace HiddenObject
