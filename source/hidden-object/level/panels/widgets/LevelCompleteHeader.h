#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "hidden-object/level/rules/LevelScore.h"

namespace HiddenObject {

class PlayContext;

// The ribbon at the top of the result panel. Its colour and text depend on the result.
class LevelCompleteHeader : public Engine::Widget {
 public:
  // The ribbon's picture is blue. These values change its hue, as fractions of the colour circle.
  static constexpr float green = 0.75f, yellow = 0.52f, red = 0.43f;

  Engine::Ref<Engine::HueSaturationBrightness> headerFill;
  Engine::Ref<Engine::Text> headingTxt;
  FIELDS(headerFill, headingTxt)

  void RenderState(LevelStatus levelStatus, const PlayContext& playedLevel);
  void SetGreen() { headerFill->hue = green; }
};

}  // namespace HiddenObject
