#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/lessons/Tutorial.h"

namespace HiddenObject {

class SceneImgItem;

// The level's side of the tutorial: starts the lesson that belongs to this level of the main track, and sees
// to it that none outlives the search.
class LevelLesson : public Engine::Widget, public Linkages, protected LevelPart {
 public:
  FIELDS(bottomPanel, bonusBar, scene, tray, boosters)

  // With the items in the order in which they will enter the tray, which the first lesson changes.
  void Prepare(std::vector<Engine::Ref<SceneImgItem>>& items);
  // False when this level has no lesson. Otherwise the lesson says when the clock starts.
  bool Teach(int level, const Action& startClock);
  void OnItemFound(const std::string& name);
  void End();

 private:
  void OnCreate() override;
  void OnDestroy() override;

  Tutorial& tutorial_ = Tutorial::Instance();
};

}  // namespace HiddenObject
