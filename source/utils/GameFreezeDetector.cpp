/*
 * The constructor starts an endless routine that compares the UTC times of consecutive frames and
 * raises an event after a long gap.
 */
#include "utils/GameFreezeDetector.h"

#include "engine/scene/World.h"

namespace Zelbrook::Utils {

using namespace Engine;

GameFreezeDetector::GameFreezeDetector() {
  World::Current().routines.Start(DetectFreezes(), this);
}

Routine GameFreezeDetector::DetectFreezes() {
  DateTime lastFrameTime = UtcNow();
  while (true) {
    co_await NextFrame{};
    const DateTime now = UtcNow();
    const auto durationOfFrame = now - lastFrameTime;
    lastFrameTime = now;
    // A gap of exactly one minute raises nothing.
    if (durationOfFrame > std::chrono::minutes(1)) FreezeEnded.Raise(durationOfFrame);
  }
}

}  // namespace Zelbrook::Utils
