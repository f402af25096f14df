#pragma once

#include "engine/input/Input.h"
#include "hidden-object/level/rules/TapJudge.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/level/scene/IncorrectGuessCross.h"

namespace HiddenObject {

// Judges each tap on the scene once: it finds something, misses, or is nothing. The wall beside the scene
// takes no touches, so nothing is missed there.
class SceneTaps : public Engine::Widget, public Engine::PressListener {
 public:
  Engine::Ref<IncorrectGuessCross> cross;
  FIELDS(cross)

  TapJudge judge;

 private:
  void OnPress(const Engine::Pointer& pointer) override;
  void OnTap(const Engine::Pointer& pointer) override;

  bool IsPartOfPinch() const;
  void showPenaltyCross(Engine::Vec2 place);

  bool severalFingers_ = false;  // since the screen was last free
};

}  // namespace HiddenObject
