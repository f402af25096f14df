#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/tutorials/Tutorial.h"

namespace HiddenObject {

class SceneImgItem;

// Starts the tutorial that belongs to the current level of the main track, the series of normal levels. If
// the tutorial is still running when the level ends, this class ends it.
class LevelLesson : public Engine::Widget, public TutorialContext, protected LevelPart {
 public:
  FIELDS(bottomPanel, bonusBar, scene, tray, boosters)

  // In the level with the first tutorial, moves the items for the tutorial to the beginning of the list, so
  // that they are among the first items that the player has to find.
  void PutTutorialItemsFirst(std::vector<Engine::Ref<SceneImgItem>>& items);
  // Starts the tutorial of this level, which calls `startLevelClock` when the level's clock has to start.
  // Returns false if the level has no tutorial.
  bool TryStartTutorial(int level, const Action& startLevelClock);
  void OnItemFound(const std::string& name);
  void EndTutorial();

 private:
  void OnCreate() override;
  void OnDestroy() override;

  // Some tutorials end before the level's clock starts. Others introduce a booster while the clock is
  // running. Each function below starts one of these two kinds. It returns false if this level has no
  // tutorial of its kind.
  bool TryStartTutorialBeforeClock(const Action& startLevelClock);
  bool TryStartBoosterTutorialAndClock(const Action& startLevelClock);

  Tutorial& tutorial_ = Tutorial::Instance();
};

}  // namespace HiddenObject
