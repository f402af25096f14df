/*
 * Sends cars from this node to DestinationPosition and reuses them. The GameStarting event plans
 * the first departure; until then nextSpawn_ is infinite and OnFrame does nothing. A car is out of
 * ObjectPool while it drives, so it can't be picked twice, and its animation's end puts it back.
 */
#include "museum/world/ambient/CarLane.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::Museum {

using namespace Engine;

void CarLane::OnCreate() {
  std::erase(ObjectPool, nullptr);
  for (const auto& car : ObjectPool) car->SetActive(false);
  RenovationGame::RenovationGameApi::Metagame().GameStarting.Subscribe(*this,
                                                                       [this](bool) { PlanNextSpawn(); });
}

void CarLane::OnFrame() {
  // If all cars are driving, the planned time simply passes, and the first car to return departs
  // at the next check.
  if (GameClock().now <= nextSpawn_ || ObjectPool.empty()) return;
  const Ref<SpaceNode> car = Shared<Random>().Pick(ObjectPool);
  std::erase(ObjectPool, car);
  PlanNextSpawn();
  Drive(car);
}

void CarLane::PlanNextSpawn() {
  nextSpawn_ =
      GameClock().now + Shared<Random>().Between(MinimumDelayBetweenSpawns, MaximumDelayBetweenSpawns);
}

void CarLane::Drive(Ref<SpaceNode> car) {
  car->SetActive(true);
  if (auto* engine = car->GetInChildren<AudioSource>()) {
    // Silent until the volume has been computed from the car's position on the screen.
    constexpr float kVolumeBeforeFirstUpdate = 0;
    engine->SetVolume(kVolumeBeforeFirstUpdate);
    engine->Play();
  }
  const Vec3 start = Self().WorldPosition();
  // With the default values, a trip takes between 27.5 and 32.5 seconds.
  const float seconds = TravelTime + Shared<Random>().Between(-TravelTimeFuzz, TravelTimeFuzz);
  const auto moveCar = [car](Vec3 position) { car->SetWorldPosition(position); };
  Animate(*this, start, DestinationPosition, seconds, moveCar).Eased(Ease::Linear).OnEnd([this, car, start] {
    ObjectPool.push_back(car);
    car->SetActive(false);
    car->SetWorldPosition(start);
  });
}

}  // namespace Vantorel::Museum
