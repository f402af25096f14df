#pragma once

#include <vector>

#include "engine/scene/Shared.h"
#include "hidden-object/level/hunt/Hunt.h"

namespace HiddenObject {

// The coins of a hunt: scatters them over the scene, scores them, and opens them for the keys booster.
class HuntItems : public Engine::Component, public Engine::Single<HuntItems> {
 public:
  // A coin was taken by a tap, which is therefore no miss.
  Engine::Event<> OnHuntItemClicked;
  // The last coin has been scored.
  Engine::Event<> AllFound;

  // The background must have the scene's size. Scores rise on the layer; scoreIncrement is what one coin is worth
  // before multipliers. Sets the level's total.
  void addHuntItems(Engine::RectNode& background, Engine::RectNode& flyUpLayer, int scoreIncrement);
  void DestroyAll();

  // Those not yet found, in the order of their index.
  std::vector<Hunt*> huntItems() const;
  // The coin that a hint points at, if any is left.
  Hunt* getHuntSceneItem() const;
  void previewHuntItemsAlpha(int newAlpha);

  void showKeysPowerup();
  void StopKeysPowerup();

 private:
  void Take(Hunt& coin);
  void ShowHuntScoreFlyUp(Hunt& coin);
  Engine::Routine OpenWithKeys();

  std::vector<Engine::Ref<Hunt>> coins_;
  Engine::Ref<Engine::RectNode> flyUpLayer_;
  int scoreIncrement_ = 0;
  Engine::RoutineHandle keys_;
};

}  // namespace HiddenObject
