#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Shows how many seconds a wrong tap costs. The text appears at the position of the tap, rises and fades out.
class TimeFlyUp : public Engine::Widget, public Engine::Single<TimeFlyUp> {
 public:
  static constexpr double DURATION = 1.4;

  Engine::Ref<Engine::Text> penaltyVal_txt;
  FIELDS(penaltyVal_txt)

  // Shows how many seconds this wrong tap costs, such as "+5". Call this before
  // LevelClock::StartAddingPenaltySeconds(), because that function already selects the penalty for the next
  // wrong tap.
  void Show(Engine::Vec2 screenPositionOfWrongTap);

 private:
  void OnCreate() override { Self().SetActive(false); }

  Engine::Motion fade_, move_;
};

}  // namespace HiddenObject
