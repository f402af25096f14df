#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// A star that is filled up to `progress`, a fraction from 0 to 1. If there is a text, it shows the
// percentage.
class ProgressStar : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> star;
  Engine::Ref<Engine::Text> txt;
  float progress = 0;
  FIELDS(star, txt, progress)

  void SetProgress(float fraction) {
    progress = fraction;
    star->SetFillAmount(std::min(fraction, 1.f));
    if (txt) txt->SetText(std::to_string(Engine::RoundToInt(fraction * 100)) + "%");
  }

 private:
  void OnStart() override { SetProgress(progress); }
};

}  // namespace HiddenObject
