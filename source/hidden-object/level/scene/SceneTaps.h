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

// Decides for each tap on the picture whether it finds something, is a mistake, or has no effect. Taps beside
// the picture, which doesn't fill every screen, are ignored.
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
  bool IsDuringOrAfterMultiFingerDrag() const;
  void HandleTapOnItem(Findable& item);
  void showPenaltyCross(Engine::Vec2 position);
  TapRules::Penalty CountWrongTap(Engine::Vec2 position);
  void ApplyPenalty(TapRules::Penalty penalty, Engine::Vec2 position);

  Engine::Ref<MultiTouchScrollRect> pan_;
  // For each finger, the item on which the finger was put down. The item is stored, because the picture may
  // have moved when the finger is lifted.
  std::map<int, Engine::Ref<Findable>> pressedItems_;
  bool usesSeveralFingers_ = false;  // true if several fingers have touched the screen in this gesture
  Engine::Rect lastFoundArea_;
  Engine::Motion doubleTapTimer_;
};

}  // namespace HiddenObject
