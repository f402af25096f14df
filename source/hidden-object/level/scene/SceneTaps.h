#pragma once

#include <map>

#include "engine/input/Input.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/rules/TapRules.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/level/scene/IncorrectGuessCross.h"
#include "hidden-object/level/scene/MultiTouchScrollRect.h"

namespace HiddenObject {

class PlayModeDirector;
class TimeDisplay;

// Decides for each tap on the picture whether it finds something, is a mistake, or has no effect. The wall
// panels around the picture don't react to taps, so a tap there is never a mistake.
class SceneTaps : public Engine::Widget, public Engine::PressListener, protected LevelPart {
 public:
  Engine::Ref<IncorrectGuessCross> cross;
  Engine::Ref<PlayModeDirector> director;
  Engine::Ref<TimeDisplay> clock;
  FIELDS(cross, director, clock)

  TapRules tapRules;
  Engine::Event<> onQuickSolve;  // for developers: raised by each tap while GameSO::quickSolveOn is set

 private:
  void OnCreate() override;
  void OnPress(const Engine::Pointer& pointer) override;
  void OnTap(const Engine::Pointer& pointer) override;
  void ZoomIfTutorialAsksForIt(Engine::Vec2 position);
  void TreatShortDragAsTap(const Engine::Pointer& pointer);

  bool AcceptsTaps() const;
  bool IsWrongTap(Engine::Vec2 position) const;
  bool IsPartOfTwoFingerGesture() const;
  void HandleTapOnItem(Findable& item);
  void showPenaltyCross(Engine::Vec2 position);
  TapRules::Penalty CountWrongTap(Engine::Vec2 position);
  void ApplyPenalty(TapRules::Penalty penalty, Engine::Vec2 position);

  Engine::Ref<MultiTouchScrollRect> pan_;
  // The item under each finger when it was put down. When the finger is lifted, the picture may have moved.
  std::map<int, Engine::Ref<Findable>> pressedItems_;
  bool usesSeveralFingers_ = false;  // true if several fingers have touched the screen in this gesture
  Engine::Rect lastFoundArea_;
  Engine::Motion doubleTapTimer_;
};

}  // namespace HiddenObject
