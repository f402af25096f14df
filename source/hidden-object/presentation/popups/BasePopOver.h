#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A short text that appears in front of the running level for a moment, without pausing the level. A new text
// replaces the old one at once.
class BasePopOver : public Engine::Widget {
 public:
  static constexpr double waitTime = 1.2, efxDuration = 0.3;

  Engine::Ref<Engine::Text> txt, txtInner;  // `txtInner` is optional
  FIELDS(txt, txtInner)

 protected:
  void ShowText(const std::string& text);
  virtual void OnFadeOut() {}

 private:
  void OnCreate() override { Self().SetActive(false); }
  static void SetTextAndUndoFadeOut(Engine::Text& textLayer, const std::string& text);
  Engine::Routine HideAfterDelay();

  Engine::RoutineHandle hideRoutine_;
  std::vector<Engine::Motion> motions_;
};

}  // namespace HiddenObject
