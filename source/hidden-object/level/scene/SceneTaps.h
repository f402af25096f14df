#pragma once

#include <map>

#include "engine/input/Input.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/TapJudge.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/level/scene/IncorrectGuessCross.h"
#include "hidden-object/level/scene/MultiTouchScrollRect.h"

namespace HiddenObject {

class PlayModeDirector;
class TimeDisplay;

// Judges each tap on the scene once: it finds something, misses, or is nothing. The wall beside the scene
// takes no touches, so nothing is missed there.
class SceneTaps : public Engine::Widget, public Engine::PressListener, protected LevelPart {
 public:
  Engine::Ref<IncorrectGuessCross> cross;
  Engine::Ref<PlayModeDirector> director;
  Engine::Ref<TimeDisplay> clock;
  FIELDS(cross, director, clock)

  TapJudge judge;
  Engine::Event<> onQuickSolve;  // for developers: any tap, while that is switched on

 private:
  void OnCreate() override;
  void OnPress(const Engine::Pointer& pointer) override;
  void OnTap(const Engine::Pointer& pointer) override;
  void ZoomForLesson(Engine::Vec2 place);
  void OnLetGoOfPan(const Engine::Pointer& pointer);

  bool TakesTaps() const;
  bool IsPartOfPinch() const;
  void Find(Findable& thing);
  void showPenaltyCross(Engine::Vec2 place);

  Engine::Ref<MultiTouchScrollRect> pan_;
  // What each finger came down on; the scene may have moved on when it lets go.
  std::map<int, Engine::Ref<Findable>> pressed_;
  bool severalFingers_ = false;  // since the screen was last free
  Engine::Rect lastFind_;
  Engine::Motion afterFind_;
};

}  // namespace HiddenObject
