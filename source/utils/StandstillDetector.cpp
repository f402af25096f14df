/*
 * Watches for long gaps between frames by comparing UTC times in a routine that runs from
 * construction on and never ends by itself.
 */
#include "utils/StandstillDetector.h"

#include "engine/scene/World.h"

namespace Zelbrook::Utils {

using namespace Engine;

StandstillDetector::StandstillDetector() {
  World::Current().routines.Start(DetectStandstills(), this);
}

Routine StandstillDetector::DetectStandstills() {
  // Gives the first frame a time to compare with.
  DateTime lastFrameTime = UtcNow();
  while (true) {
    co_await NextFrame{};
    const DateTime now = UtcNow();
    const auto durationOfFrame = now - lastFrameTime;
    lastFrameTime = now;
    if (durationOfFrame > std::chrono::minutes(1)) StandstillEnded.Raise(durationOfFrame);
  }
}

}  // namespace Zelbrook::Utils
