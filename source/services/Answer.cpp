/*
 * Lets a coroutine wait for an answer without waiting forever.
 */
#include "services/Answer.h"

#include "engine/scene/World.h"

namespace Services {

using namespace Engine;

// `awaited` is passed by value, so the suspended coroutine keeps the object alive.
Routine WaitAtMost(double seconds, std::shared_ptr<Waitable> awaited) {
  const double end = GameClock().realNow + seconds;
  co_await Until([&] { return !awaited->Waiting() || GameClock().realNow >= end; });
}

}  // namespace Services
