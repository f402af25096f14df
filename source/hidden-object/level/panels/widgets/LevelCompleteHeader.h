#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "hidden-object/level/rules/LevelScore.h"

namespace HiddenObject {

class PlayContext;

// The ribbon over a level's result: its colour and words tell how it went.
class LevelCompleteHeader : public Engine::Widget {
 public:
  // Turns of the blue cloth's hue.
  static constexpr float green = 0.75f, yellow = 0.52f, red = 0.43f;

  Engine::Ref<Engine::HueSaturationBrightness> headerFill;
  Engine::Ref<Engine::Text> headingTxt;
  FIELDS(headerFill, headingTxt)

  void RenderState(LevelStatus levelStatus, const PlayContext& played);
  void SetGreen() { headerFill->hue = green; }
};

}  // namespace HiddenObject
