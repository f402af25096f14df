#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A few words that flash over the running level without stopping it. Showing it again starts it anew.
class BasePopOver : public Engine::Widget {
 public:
  static constexpr double waitTime = 1.2, efxDuration = 0.3;

  Engine::Ref<Engine::Text> txt, txtInner;  // the inner one is optional
  FIELDS(txt, txtInner)

 protected:
  void Flash(const std::string& words);
  virtual void OnFading() {}

 private:
  void OnCreate() override { Self().SetActive(false); }
  Engine::Routine Hide();

  Engine::RoutineHandle hideCo_;
  std::vector<Engine::Motion> motions_;
};

}  // namespace HiddenObject
