#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/level/hunt/Hunt.h"

namespace HiddenObject {

// The coins of a hunt: scatters them over the level's scene, scores them, and opens them for the keys
// booster. It tells the level when the last one is found.
class HuntItems : public Engine::Component, public Engine::Single<HuntItems> {
 public:
  // Once the scene has its size. Sets how many things the level has to find.
  void addHuntItems();
  void DestroyAll();

  // Those not yet found, in the order in which they were scattered.
  Findables huntItems() const;
  // The coin that a hint points at, if any is left.
  Hunt* getHuntSceneItem() const;
  void previewHuntItemsAlpha(int newAlpha);

  void showKeysPowerup();
  void StopKeysPowerup();

 private:
  void Score(Hunt& coin);
  Engine::Routine OpenWithKeys();

  std::vector<Engine::Ref<Hunt>> coins_;
  Engine::RoutineHandle keys_;
};

}  // namespace HiddenObject
