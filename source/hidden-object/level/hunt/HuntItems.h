#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hunt/Hunt.h"

namespace HiddenObject {

class BonusBar;
class GuessItemsPanel;
class SceneView;

// The coins of a hunt: scatters them over the level's scene, and scores them.
class HuntItems : public Engine::Component, protected LevelPart {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<GuessItemsPanel> tray;
  Engine::Ref<BonusBar> bonusBar;
  Engine::Ref<Engine::RectNode> topLevel;
  FIELDS(scene, tray, bonusBar, topLevel)

  Engine::Event<> onAllFound;

  // Once the scene has its size. Sets how many things the level has to find.
  void addHuntItems(int scoreIncrement);
  void DestroyAll();

  // Those not yet found, in the order in which they were scattered.
  Findables huntItems() const;
  // The first of them, if any is left.
  Hunt* getHuntSceneItem() const;
  void previewHuntItemsAlpha(int newAlpha);

 private:
  void Score(Hunt& coin);

  std::vector<Engine::Ref<Hunt>> coins_;
  int scoreIncrement_ = 0;
};

}  // namespace HiddenObject
