#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hunt/Hunt.h"

namespace HiddenObject {

class BonusBar;
class GuessItemsPanel;
class SceneView;

// Places coins in the picture of a level for the play mode HUNT, and adds points when the player finds one.
class HuntItems : public Engine::Component, protected LevelPart {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<GuessItemsPanel> tray;
  Engine::Ref<BonusBar> bonusBar;
  Engine::Ref<Engine::RectNode> topLevel;
  FIELDS(scene, tray, bonusBar, topLevel)

  using HiddenCoin = Hunt;

  Engine::Event<> onAllFound;

  // Places the coins, and sets how many things the player has to find. Call this when the picture of the
  // level is loaded.
  void addHuntItems(int pointsPerHiddenCoin);
  void DestroyAll();

  // The coins that haven't been found yet, in the order of their creation.
  Findables huntItems() const;
  // The first coin that hasn't been found yet, or null.
  HiddenCoin* getHuntSceneItem() const;
  void previewHuntItemsAlpha(int hiddenCoinsOpacityPercent);

 private:
  void AddCoin(Engine::Vec2 positionInScene);
  void CountFoundCoin(HiddenCoin& coin);

  std::vector<Engine::Ref<HiddenCoin>> coins_;
  int pointsPerCoin_ = 0;
};

}  // namespace HiddenObject
