/*
 * Runs a tween as a coroutine that measures its progress on the game clock.
 */
#include "utils/Tween.h"

#include "engine/scene/World.h"

namespace Zelbrook::Utils {

using namespace Engine;

Routine Tween::Start(double duration, Update onUpdate, Complete onComplete, Curve ease) {
  const Clock& clock = GameClock();
  const double start = clock.now, end = start + duration;
  while (clock.IsInFuture(end)) {
    onUpdate(ease(static_cast<float>(std::min((clock.now - start) / duration, 1.))));
    co_await NextFrame{};
  }
  // The loop stops once the end time is reached, so the final value needs a call of its own.
  onUpdate(1);
  if (onComplete) onComplete();
}

}  // namespace Zelbrook::Utils
