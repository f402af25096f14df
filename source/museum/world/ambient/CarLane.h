#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// After the game has started, sends cars from its node to the destination at random intervals.
class CarLane : public Engine::SpaceComponent {
 public:
  std::vector<Engine::Ref<Engine::SpaceNode>> ObjectPool;  // the cars that aren't driving at the moment
  float MinimumDelayBetweenSpawns = 5, MaximumDelayBetweenSpawns = 35;
  Engine::Vec3 DestinationPosition{0};
  float TravelTime = 30, TravelTimeFuzz = 2.5f;
  FIELDS(ObjectPool, MinimumDelayBetweenSpawns, MaximumDelayBetweenSpawns, DestinationPosition, TravelTime,
         TravelTimeFuzz)

 private:
  void OnCreate() override;
  void OnFrame() override;
  void PlanNextSpawn();
  void Drive(Engine::Ref<Engine::SpaceNode> car);

  double nextSpawn_ = std::numeric_limits<double>::infinity();
};

}  // namespace Vantorel::Museum
