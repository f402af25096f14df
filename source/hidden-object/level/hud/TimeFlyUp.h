#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// The seconds that a wrong tap costs, rising from where it landed. It is hidden until then.
class TimeFlyUp : public Engine::Widget, public Engine::Single<TimeFlyUp> {
 public:
  static constexpr double DURATION = 1.4;

  Engine::Ref<Engine::Text> penaltyVal_txt;
  FIELDS(penaltyVal_txt)

  // Shows the clock's penalty in force, so call it before that is applied. In screen pixels.
  void Show(Engine::Vec2 place);

 private:
  void OnCreate() override { Self().SetActive(false); }

  Engine::Motion fade_, move_;
};

}  // namespace HiddenObject
